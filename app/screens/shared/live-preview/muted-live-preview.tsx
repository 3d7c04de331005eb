import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FEED_PLAYER_TYPE, type LiveContent, TrackedVideoPlayer } from '#app/player';
import { useAuthOptional } from '#app/session';

interface MutedLivePreviewProps {
  login: string;
  latencyName: string;
  resizeMode?: 'cover' | 'contain';
  testID?: string;
}

/**
 * Plays a channel without sound for as long as it is mounted. It fills its parent, and is transparent while it has no
 * picture, so that a thumbnail beneath shows through.
 */
export const MutedLivePreview = memo(function MutedLivePreview({
  login,
  latencyName,
  resizeMode = 'contain',
  testID,
}: MutedLivePreviewProps) {
  const getAuthToken = useAuthOptional()?.getToken;
  const [hasPicture, setHasPicture] = useState(false);
  const content = useMemo<LiveContent>(
    () => ({ type: 'live', channelLogin: login, getAuthToken, playerType: FEED_PLAYER_TYPE }),
    [login, getAuthToken],
  );
  const behaviors = useMemo(
    () => ({ muted: true, autoplay: true, resizeMode, multiformat: true }),
    [resizeMode],
  );
  return (
    <View pointerEvents="none" style={[StyleSheet.absoluteFill, !hasPicture && styles.hidden]}>
      <TrackedVideoPlayer
        latencyName={latencyName}
        isNonCritical
        content={content}
        behaviors={behaviors}
        onFirstFrame={() => setHasPicture(true)}
        onStreamOffline={() => setHasPicture(false)}
        style={StyleSheet.absoluteFill}
        testID={testID}
      />
    </View>
  );
});

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
