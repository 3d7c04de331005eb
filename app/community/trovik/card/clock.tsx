import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { CoreText, createThemeStyles, IconHourGlass, spacing, ThemeRegion, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { countdownText } from '../../zelvane/texts';
import { useTrovikCountdown } from './countdown';

const TROVIK_COUNTDOWN_PULSE_WINDOW_SECONDS = 10;

/** The strip's countdown, a component of its own so that the card around it doesn't re-render each second. */
export function TrovikStripClock({ expiresAt, frozen }: { expiresAt: string | undefined; frozen: boolean }) {
  const secondsRemaining = useTrovikCountdown(expiresAt, frozen);
  if (secondsRemaining === undefined) return null;
  return (
    <ThemeRegion theme="dark" pointerEvents="none" style={region.clear}>
      <TrovikCountdownPill secondsRemaining={secondsRemaining} />
    </ThemeRegion>
  );
}

/** Hidden from screen readers: the card's accessible name carries the time. */
function TrovikCountdownPill({ secondsRemaining }: { secondsRemaining: number }) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const isUrgent = secondsRemaining > 0 && secondsRemaining <= TROVIK_COUNTDOWN_PULSE_WINDOW_SECONDS;
  const pulses = !useReduceMotion() && isUrgent;
  return (
    <Animated.View
      style={[styles.pill, pulses && motion.pulse]}
      aria-hidden
      testID="highlight-trovik-countdown"
    >
      <IconHourGlass size={16} fillColor="textBase" />
      <CoreText type="caption" tabularNums testID="highlight-trovik-countdown-text">
        {countdownText(intl, secondsRemaining)}
      </CoreText>
    </Animated.View>
  );
}

const motion = css.create({
  pulse: {
    animationName: {
      from: { transform: [{ scale: 1 }] },
      '50%': { transform: [{ scale: 1.12 }] },
      to: { transform: [{ scale: 1 }] },
    },
    animationDuration: 1000,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  },
});

const region = StyleSheet.create({ clear: { backgroundColor: 'transparent' } });

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 20,
      gap: spacing.s0050,
      paddingHorizontal: spacing.s0075,
      borderRadius: radii.medium,
      backgroundColor: colors.backgroundAlt,
    },
  }),
);
