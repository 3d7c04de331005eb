import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreImage,
  commonColors,
  defineMessages,
  LoadingSpinner,
  loadFailureMessages,
  StatusText,
  spacing,
} from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';

const messages = defineMessages({
  failed: { id: 'VodStatus.failed', defaultMessage: 'This video can’t be played right now.' },
  loading: { id: 'VodStatus.loading', defaultMessage: 'Loading' },
});

/** Covers the player with the video's still until playback has reached its start. */
export function VodPoster({ url }: { url: string | null }) {
  const hasStarted = useTheatreSelector((state) => state.videoFirstFrame);
  if (hasStarted) return null;
  return (
    <View style={styles.poster} pointerEvents="none">
      {url && <CoreImage src={url} alt="" style={styles.still} />}
    </View>
  );
}

/** A spinner while the video loads, or the notice that it can't play. */
export function VodStatus({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  const hasFailed = useTheatreSelector((state) => state.playerError !== null);
  const isLoading = useTheatreSelector(
    ({ isPlaying, videoFirstFrame, playbackState }) =>
      isPlaying && (!videoFirstFrame || playbackState === 'buffering' || playbackState === 'loading'),
  );
  if (hasFailed) {
    return (
      <View style={styles.centre} pointerEvents="box-none" testID="corvale-vod-error">
        <StatusText bold textAlign="center" overMediaShadow>
          {formatMessage(messages.failed)}
        </StatusText>
        <Button onPress={onRetry} testID="corvale-vod-retry">
          {formatMessage(loadFailureMessages.retry)}
        </Button>
      </View>
    );
  }
  return (
    isLoading && (
      <View style={styles.centre} pointerEvents="none" testID="corvale-vod-loading">
        <LoadingSpinner color={commonColors.white} accessibilityLabel={formatMessage(messages.loading)} />
      </View>
    )
  );
}

const styles = StyleSheet.create({
  poster: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
  still: { width: '100%', height: '100%', opacity: 0.5 },
  centre: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    padding: spacing.s0200,
  },
});
