import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { CoreText, commonColors, defineMessages, IconCrystalBall, spacing } from '#app/components';
import { clock, useKeyedState, useLatestRef, useReduceMotion } from '#app/platform';
import { type getPredictionProgress, isPredictionOpen } from '#app/pubsub';
import { getOutcomeColorCode } from '../../predictions';
import { useSkipHighlightAnimations } from '../card';

const INTRO_MS = 2200;
/** A prediction that is older than this isn't news. */
const FRESH_SECONDS = 10;
/** The shares of the intro at which the halves have met, and at which they part again. */
const STEPS = [0, 0.18, 0.82, 1];

const messages = defineMessages({ intro: { id: 'PredictionCard.intro', defaultMessage: 'New prediction' } });

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  half: { position: 'absolute', top: 0, bottom: 0, width: '50%' },
  blue: { left: 0, backgroundColor: getOutcomeColorCode('BLUE', false) },
  pink: { right: 0, backgroundColor: getOutcomeColorCode('PINK', false) },
  label: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
  },
});

type Progress = ReturnType<typeof getPredictionProgress>;

const shouldPlayPredictionIntro = (status: string, progress: Progress): boolean =>
  isPredictionOpen(status) &&
  progress !== null &&
  progress.durationSeconds - progress.remainingSeconds < FRESH_SECONDS;

interface PredictionIntroOptions {
  status: string;
  progress: Progress;
  /** Whether the intro plays is decided once for each key. */
  introKey: string;
  playedKey: string | undefined;
  onPlayed(key: string): void;
}

export function usePredictionIntro({
  status,
  progress,
  introKey,
  playedKey,
  onPlayed,
}: PredictionIntroOptions) {
  const [isDue, setDue] = useKeyedState(introKey, shouldPlayPredictionIntro(status, progress));
  const skipsAnimations = useSkipHighlightAnimations();
  const reduceMotion = useReduceMotion();
  return {
    showIntro: isDue && playedKey !== introKey && !skipsAnimations && !reduceMotion,
    onIntroComplete() {
      setDue(false);
      onPlayed(introKey);
    },
  };
}

/** The two outcome colours close over the card, announce the prediction and part again. */
export function PredictionIntro({ onComplete }: { onComplete(): void }) {
  const { formatMessage } = useIntl();
  const latestOnComplete = useLatestRef(onComplete);
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration: INTRO_MS, easing: Easing.linear }));
    const timer = clock().setTimeout(() => latestOnComplete.current(), INTRO_MS);
    return () => clock().clearTimeout(timer);
  }, [progress, latestOnComplete]);

  const blue = useAnimatedStyle(() => ({
    transform: [{ translateX: `${interpolate(progress.get(), STEPS, [-100, 0, 0, -100])}%` }],
  }));
  const pink = useAnimatedStyle(() => ({
    transform: [{ translateX: `${interpolate(progress.get(), STEPS, [100, 0, 0, 100])}%` }],
  }));
  const label = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0.14, 0.26, 0.76, 0.84], [0, 1, 1, 0], 'clamp'),
    transform: [{ scale: interpolate(progress.get(), [0.14, 0.26, 0.32], [0.7, 1.08, 1], 'clamp') }],
  }));
  return (
    <View style={styles.cover} aria-hidden testID="highlight-community-prediction-intro">
      <Animated.View style={[styles.half, styles.blue, blue]} />
      <Animated.View style={[styles.half, styles.pink, pink]} />
      <Animated.View style={[styles.label, label]}>
        <IconCrystalBall size={24} fillColor={commonColors.white} />
        <CoreText type="title" color="overlay" bold>
          {formatMessage(messages.intro)}
        </CoreText>
      </Animated.View>
    </View>
  );
}
