import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, commonColors, spacing, ThemeRegion } from '#app/components';
import { type TheatreState, useTheatreSelector } from '#app/theatre-session';
import type { TheatreControlsProps } from '../contracts';
import { messages } from './messages';

interface Notice {
  message: MessageDescriptor;
  /** A retry may succeed. */
  canRetry?: boolean;
}

const NOTICES: Readonly<Record<string, Notice>> = {
  network: { message: messages.network, canRetry: true },
  unauthorized: { message: messages.refused, canRetry: true },
  geo_blocked: { message: messages.elsewhere },
};
const FAILED: Notice = { message: messages.failed, canRetry: true };

type PlaybackNoticeProps = Pick<
  TheatreControlsProps,
  | 'channel'
  | 'channelLogin'
  | 'isLive'
  | 'activeGate'
  | 'playerErrorReason'
  | 'isSubOnlyPreviewExpired'
  | 'onPlayerErrorReset'
  | 'onPlayerErrorGoHome'
>;

/**
 * The player lags behind the broadcast, so it keeps playing after the end is announced. An archive keeps
 * playing anyway.
 */
const selectPlayingOn = ({ playbackState, dvrContent }: TheatreState): boolean =>
  playbackState === 'playing' || dvrContent !== null;

/** Why there is nothing to play or pause: the broadcast is over, or the viewer can't watch it. */
export function usePlaybackStop({
  channel,
  isLive,
  playerErrorReason,
  isSubOnlyPreviewExpired,
}: Pick<PlaybackNoticeProps, 'channel' | 'isLive' | 'playerErrorReason' | 'isSubOnlyPreviewExpired'>):
  | 'offline'
  | 'error'
  | null {
  const isPlayingOn = useTheatreSelector(selectPlayingOn);
  // The channel decides what is offline: a live one whose stream is missing has failed, and can be retried.
  if (channel !== null && !isPlayingOn && !isLive) return 'offline';
  return playerErrorReason || isSubOnlyPreviewExpired ? 'error' : null;
}

/**
 * Explains over the video why it isn't playing, and offers an action. Renders nothing while it plays or a
 * gate is shown. Touches outside its buttons pass through.
 */
export function PlaybackNotice(props: PlaybackNoticeProps) {
  const { channel, channelLogin, activeGate, playerErrorReason: reason } = props;
  const hasPlayed = useTheatreSelector((state) => state.videoLoadingContext.hasPlayed);
  const stop = usePlaybackStop(props);
  const { formatMessage } = useIntl();
  if (activeGate || !stop) return null;
  const isOffline = stop === 'offline';

  const notice = Object.hasOwn(NOTICES, reason ?? '') ? NOTICES[reason ?? ''] : FAILED;
  const { message, canRetry } = isOffline
    ? { message: hasPlayed ? messages.ended : messages.offline, canRetry: false }
    : (notice ?? FAILED);
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none" testID="playback-notice">
      <View style={[StyleSheet.absoluteFill, styles.scrim]} pointerEvents="none" aria-hidden />
      <ThemeRegion theme="dark" style={styles.content} pointerEvents="box-none">
        <View accessibilityLiveRegion="polite">
          <CoreText bold colorOverride="white" textAlign="center" accessibilityRole="header">
            {formatMessage(message, { channel: channel?.displayName || channelLogin })}
          </CoreText>
        </View>
        <View style={styles.actions}>
          {canRetry && (
            <Button onPress={props.onPlayerErrorReset} testID="playback-notice-retry">
              {formatMessage(messages.retry)}
            </Button>
          )}
          <Button
            variant={canRetry ? 'secondary' : 'primary'}
            onPress={props.onPlayerErrorGoHome}
            testID="playback-notice-go-back"
          >
            {formatMessage(isOffline ? messages.returnHome : messages.goBack)}
          </Button>
        </View>
      </ThemeRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  scrim: { backgroundColor: commonColors.black, opacity: 0.7 },
  content: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    paddingHorizontal: spacing.s0200,
    backgroundColor: 'transparent',
  },
  actions: {
    flexDirection: 'row-reverse',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: spacing.s0100,
  },
});
