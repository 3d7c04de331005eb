import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  ModalWindow,
  SafeAreaView,
  spacing,
  useStatusBarOver,
  useTheme,
} from '#app/components';
import { endpoints, useTrack } from '#app/platform';
import { useCastBlock } from '#app/player';
import { useSafetyNotices } from './feed';
import { messages } from './messages';
import { acquireUsageLimitGate, useUsageLimitGateActive } from './usage-limit-gate';

const styles = StyleSheet.create({
  takeover: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { alignItems: 'center', maxWidth: 360, padding: spacing.s0400 },
  icon: { width: 100, height: 100 },
  spaced: { marginVertical: spacing.s0200 },
  title: { marginTop: spacing.s0200, marginBottom: spacing.s0300 },
});

interface UsageLimitNotice {
  title: string;
  subtitle: string;
}

/** The notice of the viewer's daily screen time limit, while the limit applies. */
export const useSafetyUsageLimit = (userId: string): UsageLimitNotice | null =>
  useSafetyNotices(userId, 'usage_limit')[0] ?? null;

export function SiteUsageRestrictedModal({ title, subtitle }: UsageLimitNotice) {
  const { formatMessage } = useIntl();
  const track = useTrack();
  useEffect(() => {
    track('app_usage_restriction_notification', {
      location: 'site_usage_restricted',
      restriction_type: 'time_limit',
      reason: 'parental_controls_limit_reached',
    });
  }, [track]);

  return (
    <View style={styles.panel} testID="site-usage-restricted-modal">
      <View aria-hidden style={styles.spaced}>
        <CoreImage
          src={`${endpoints().staticAssets}/dravenne-static-assets/ice-cream.png`}
          alt={formatMessage(messages.genericTitle)}
          resizeMode="contain"
          style={styles.icon}
          testID="site-usage-restricted-icon"
        />
      </View>
      <View style={styles.title}>
        <CoreText
          type="title"
          bold
          accessibilityRole="header"
          textAlign="center"
          testID="site-usage-restricted-title"
        >
          {title || formatMessage(messages.genericTitle)}
        </CoreText>
      </View>
      <View style={styles.spaced}>
        <CoreText textAlign="center" testID="site-usage-restricted-subtitle">
          {subtitle || formatMessage(messages.genericSubtitle)}
        </CoreText>
      </View>
    </View>
  );
}

/** Hides the whole app. It has no close handler, so the back action is swallowed. */
function UsageLimitTakeover({ title, subtitle }: UsageLimitNotice) {
  const { formatMessage } = useIntl();
  const { appearance, colors } = useTheme();
  useStatusBarOver(appearance);
  return (
    <ModalWindow
      opensByItself
      animation="fade"
      accessibilityLabel={title || formatMessage(messages.genericTitle)}
    >
      <SafeAreaView
        accessibilityViewIsModal
        style={[styles.takeover, { backgroundColor: colors.backgroundBody }]}
        testID="safety-notification-takeover"
      >
        <SiteUsageRestrictedModal title={title} subtitle={subtitle} />
      </SafeAreaView>
    </ModalWindow>
  );
}

export function SafetyUsageLimitGate({ userId, isTopSurface }: { userId: string; isTopSurface: boolean }) {
  const notice = useSafetyUsageLimit(userId);
  const isEngaged = notice !== null;
  useEffect(() => (isEngaged ? acquireUsageLimitGate() : undefined), [isEngaged]);
  // The takeover opens once the screens have gone, whose windows would take it along, and stays until they return. Each surface
  // has its own list of notices, and the limit in any of them hides the screens of all.
  const isShown = useUsageLimitGateActive() && isTopSurface;
  useCastBlock(isShown);
  return isShown && <UsageLimitTakeover title={notice?.title ?? ''} subtitle={notice?.subtitle ?? ''} />;
}
