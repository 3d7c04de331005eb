/*
 * Shows that a train is about to start: its name, a line of text, the countdown and, when the
 * number of missing contributions is known, a row of pips. The panel takes its data from the
 * payload and the seconds from its parent, so it runs no timer itself. A change in the remaining
 * count redraws the pips and replays the pulse.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { CoreText, defineMessages, useTheme } from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { CheckPip, CirclePip, MYTHIC_ICON_URI } from '../art';
import { zelvaneTypeName } from '../model';
import { useRunProgress } from '../motion';
import { Picture, ZelvaneBannerTitle, ZelvaneCountdown } from '../pieces';
import { resolveZelvaneVariant } from '../variants';

const MAX_PIPS = 5;
/**
 * Three pulses of 1.5 s each, 4.5 s in all, after which the pip rests.
 */
const PULSE = { durationMs: 1500, cycles: 3 };

const messages = defineMessages({
  remaining: {
    id: 'ZelvaneApproaching.remaining',
    defaultMessage: 'Incoming! {remaining, number} more to start',
  },
  close: { id: 'ZelvaneApproaching.close', defaultMessage: 'Incoming! Sub, gift or use Zibs' },
});

/** One pip for each contribution that a start needs. The next open one pulses after every step. */
function Pips({ remaining, total }: { remaining: number; total: number }) {
  const { colors } = useTheme();
  // With 3 remaining of 5, the count is 5 and 2 are checked, so the pip at position 2 pulses and
  // the last two stay open. With 7 remaining of 8, the cap gives 5 pips and none is checked, as 5
  // - 7 is raised to 0.
  const count = Math.min(MAX_PIPS, Math.max(total, remaining));
  const checked = Math.max(0, count - remaining);
  // The remaining count is the replay key, so each step starts the pulse again although the timing
  // is the same.
  const progress = useRunProgress(PULSE, remaining);
  // The scale is 1 at both ends, so repeated cycles join without a jump, and reduced motion, which
  // holds the progress at 1, shows the normal size.
  const pulse = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(progress.get(), [0, 0.5, 1], [1, 1.3, 1]) }],
  }));
  const pips = Array.from({ length: count }, (_, position) => position).map((position) => {
    if (position < checked) return <CheckPip key={position} color={colors.textBase} />;
    if (position > checked) return <CirclePip key={position} color={colors.textAlt2} />;
    return (
      <Animated.View key={position} style={pulse}>
        <CirclePip color={colors.textBase} />
      </Animated.View>
    );
  });
  return (
    <View
      style={[styles.pill, { backgroundColor: colors.backgroundInteractableActive }]}
      aria-hidden
      testID="highlight-zelvane-approaching-pips"
    >
      {pips}
    </View>
  );
}

export function ZelvaneApproachingPanel(props: {
  payload: ZelvanePayload;
  secondsRemaining: number | undefined;
}) {
  const { payload, secondsRemaining } = props;
  const intl = useIntl();
  const { sharedStyling, iconType } = resolveZelvaneVariant(payload);
  // A remaining count of 0 or a missing one gives null, which hides the pips and switches to the
  // text without a number.
  const events = payload.approachingEvents?.remaining ? payload.approachingEvents : null;
  return (
    <View style={styles.header} testID="highlight-zelvane-approaching">
      <View style={styles.leading}>
        {iconType === 'mythic' && <Picture uri={MYTHIC_ICON_URI} size={32} />}
        <View style={styles.lines}>
          <ZelvaneBannerTitle title={zelvaneTypeName(intl, payload)} sharedStyling={sharedStyling} />
          <CoreText type="caption" numberOfLines={2}>
            {intl.formatMessage(events ? messages.remaining : messages.close, {
              remaining: events?.remaining,
            })}
          </CoreText>
        </View>
      </View>
      <View style={styles.status}>
        {events && <Pips {...events} />}
        <ZelvaneCountdown seconds={secondsRemaining} />
      </View>
    </View>
  );
}

/**
 * React Native does not shrink flex items by default, so `leading` and `lines` both need
 * `flexShrink` for a long title or caption to wrap instead of pushing out the countdown.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  leading: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
  lines: { flexShrink: 1, gap: 2 },
  status: { alignItems: 'flex-end', gap: 4 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 4,
    borderRadius: 999,
  },
});
