import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  IconButton,
  IconClose,
  IconWarning,
  StatusText,
  spacing,
  ThemeRegion,
  useTheme,
} from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { PlaybackNotice, usePlaybackStop } from '../../video';
import { useSubOnlyDismissed, useSubOnlySessionStore } from './session';

const messages = defineMessages({
  expired: { id: 'aYvg4M', defaultMessage: '{channelDisplayName} is live streaming for subscribers' },
  expiredUnnamed: { id: 'whrDV9', defaultMessage: 'This channel is live streaming for subscribers' },
  title: { id: 'm87VfD', defaultMessage: '{channelDisplayName} is streaming for subscribers' },
  titleUnnamed: { id: 'mCen6F', defaultMessage: 'This channel is streaming for subscribers' },
  preview: { id: 'ahj2tP', defaultMessage: 'You are watching a free preview' },
  dismiss: { id: 'GpIRxf', defaultMessage: 'Dismiss' },
});

interface SubOnlyProps {
  channelLogin: string;
  channelDisplayName: string;
  /** Whether the stream is for subscribers, and the viewer is none. */
  active: boolean;
  expired: boolean;
}

/** The props of the free preview's notice and of the overlay that follows it. Both end with the broadcast. */
function useSubOnlyProps(): SubOnlyProps {
  const { login, displayName } = useChannel();
  const { isSubOnlyActive, isSubOnlyPreviewExpired } = useLiveTheatre('viewer');
  const isOffline = usePlaybackStop() === 'offline';
  return {
    channelLogin: login,
    channelDisplayName: displayName,
    active: isSubOnlyActive && !isOffline,
    expired: isSubOnlyPreviewExpired && !isOffline,
  };
}

/** Says over the video why it isn't playing: the free preview has ended, the broadcast is over, or an error. */
export function VideoNotice({ below }: { below?: ReactNode }) {
  const subOnly = useSubOnlyProps();
  if (!subOnly.expired) return <PlaybackNotice below={below} />;
  return (
    <ThemeRegion theme="dark" style={styles.clearFill} pointerEvents="none">
      <SubOnlyExpiredOverlay {...subOnly} />
    </ThemeRegion>
  );
}

/** Whether `VideoNotice` has buttons in the middle of the video. That of an ended preview has none. */
export function useHasNoticeButtons(): boolean {
  const { expired } = useSubOnlyProps();
  return usePlaybackStop() !== null && !expired;
}

/** Covers the player once the free preview has ended. Touches pass through, so that the controls can be called up. */
const SubOnlyExpiredOverlay = (props: SubOnlyProps) => (
  <ErrorBoundary name="SubOnlyExpiredOverlay" resetKeys={[props.channelLogin]}>
    <ExpiredOverlay {...props} />
  </ErrorBoundary>
);

function ExpiredOverlay({ channelLogin, channelDisplayName, active, expired }: SubOnlyProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  if (!active || !expired) return null;
  const name = channelDisplayName || channelLogin;
  return (
    <View
      style={[styles.overlay, { backgroundColor: colors.backgroundOverlay }]}
      pointerEvents="none"
      testID="sub-only-expired-overlay"
    >
      <View testID="sub-only-expired-icon">
        <IconWarning size={24} fillColor="textBase" />
      </View>
      <StatusText bold textAlign="center" testID="sub-only-expired-title">
        {formatMessage(name ? messages.expired : messages.expiredUnnamed, { channelDisplayName: name })}
      </StatusText>
    </View>
  );
}

/** Says that a free preview is playing, until the viewer dismisses it. */
export const SubOnlyInfoSheet = () => (
  <ErrorBoundary name="SubOnlyInfoSheet" resetKeys={[useChannel().login]}>
    <InfoSheet />
  </ErrorBoundary>
);

function InfoSheet() {
  const { channelLogin, channelDisplayName, active, expired } = useSubOnlyProps();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const isDismissed = useSubOnlyDismissed(channelLogin);
  if (!active || expired || isDismissed) return null;
  const name = channelDisplayName || channelLogin;
  return (
    <View
      style={[styles.sheet, { backgroundColor: colors.backgroundElevation1 }]}
      testID="sub-only-info-sheet"
    >
      <View style={styles.texts}>
        <CoreText bold testID="sub-only-info-title">
          {formatMessage(name ? messages.title : messages.titleUnnamed, { channelDisplayName: name })}
        </CoreText>
        <CoreText color="alt-2" testID="sub-only-info-subtitle">
          {formatMessage(messages.preview)}
        </CoreText>
      </View>
      <IconButton
        size="small"
        variant="secondary"
        icon={<IconClose size={20} fillColor="textBase" />}
        accessibilityLabel={formatMessage(messages.dismiss)}
        onPress={() => useSubOnlySessionStore.getState().dismiss(channelLogin)}
        testID="sub-only-info-dismiss"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  clearFill: { ...StyleSheet.absoluteFill, backgroundColor: 'transparent' },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: 24,
  },
  sheet: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0100,
  },
  texts: { flex: 1, gap: spacing.s0050 },
});
