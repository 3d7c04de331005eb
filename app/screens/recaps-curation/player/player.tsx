import { type ReactNode, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { createStore } from 'zustand';
import {
  Button,
  CoreImage,
  CoreText,
  IconMiniPlayerPause,
  IconPlay,
  IconVolumeMax,
  IconVolumeOff,
  OverlayIconButton,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { useKeyedState, useRepeat } from '#app/platform';
import type { PlayerAPI } from '#app/player';
import type { CurationClip } from '../data';
import { ClipVideo } from './clip-video';
import { messages } from './messages';
import { RecapsCurationPlayerScrim } from './overlay';
import { type ClipProgress, RecapsCurationPlayerSeekbar, SEEKBAR_HEIGHT } from './seekbar';

interface RecapsCurationPlayerProps {
  clip: CurationClip;
  /** Whether this is the active player. Only that one mounts a video; the others show their thumbnail. */
  isActive: boolean;
  isPaused: boolean;
  isMuted: boolean;
  onTogglePause(): void;
  onToggleMute(): void;
  onFailed(): void;
  overlay: ReactNode;
}

export function RecapsCurationPlayer({
  clip,
  isActive,
  isPaused,
  isMuted,
  onTogglePause,
  onToggleMute,
  onFailed,
  overlay,
}: RecapsCurationPlayerProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { sourceURL, thumbnailURL } = clip;
  const api = useRef<PlayerAPI>(null);
  const [progress] = useState(() =>
    createStore<ClipProgress>(() => ({ position: 0, duration: clip.durationSeconds })),
  );
  const [isSeeking, setSeeking] = useState(false);
  const [hasFailed, setFailed] = useKeyedState(isActive, false);
  useRepeat(hasFailed, () => setFailed(false));
  // Every response signs the URL again. A new token must not restart the clip; a new rendition must.
  const [url] = useKeyedState([isActive, hasFailed, sourceURL?.split(/[?&]token=/)[0]], sourceURL);
  const isPlayable = isActive && url !== null && !hasFailed;

  function seek(position: number): void {
    progress.setState({ position });
    api.current?.seek(position);
  }

  return (
    <View style={styles.card}>
      {thumbnailURL ? (
        <CoreImage src={thumbnailURL} alt="" resizeMode="contain" style={StyleSheet.absoluteFill} />
      ) : null}
      {isPlayable && (
        <ClipVideo
          key={url}
          url={url}
          isPaused={isPaused || isSeeking}
          isMuted={isMuted}
          progress={progress}
          onInit={(player) => {
            api.current = player;
          }}
          onFailed={() => {
            setFailed(true);
            onFailed();
          }}
        />
      )}
      <View style={styles.middle}>
        {isPlayable && (
          <View style={styles.buttons}>
            <OverlayIconButton
              icon={isPaused ? IconPlay : IconMiniPlayerPause}
              label={formatMessage(isPaused ? messages.play : messages.pause)}
              onPress={onTogglePause}
              testID="recaps-curation-pause"
            />
            <OverlayIconButton
              icon={isMuted ? IconVolumeOff : IconVolumeMax}
              label={formatMessage(isMuted ? messages.unmute : messages.mute)}
              onPress={onToggleMute}
              testID="recaps-curation-mute"
            />
          </View>
        )}
        {(!url || hasFailed) && (
          <View
            style={[styles.notice, { backgroundColor: colors.backgroundOverlay }]}
            testID="recaps-curation-unplayable"
          >
            <CoreText color="overlay" textAlign="center">
              {formatMessage(hasFailed ? messages.playbackFailed : messages.noAddress)}
            </CoreText>
            {hasFailed && <Button onPress={() => setFailed(false)}>{formatMessage(messages.retry)}</Button>}
          </View>
        )}
      </View>
      <View>
        <RecapsCurationPlayerScrim />
        {overlay}
        <View style={styles.seekbar}>
          {isPlayable && (
            <RecapsCurationPlayerSeekbar
              progress={progress}
              onSeekStart={() => setSeeking(true)}
              onSeek={seek}
              onSeekEnd={() => setSeeking(false)}
            />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, backgroundColor: '#000000' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.s0200 },
  buttons: {
    position: 'absolute',
    top: spacing.s0100,
    start: spacing.s0100,
    end: spacing.s0100,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  notice: { gap: spacing.s0100, padding: spacing.s0150, borderRadius: radii.medium },
  seekbar: { minHeight: SEEKBAR_HEIGHT, marginHorizontal: spacing.s0200, marginVertical: spacing.s0100 },
});
