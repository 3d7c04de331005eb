import { memo } from 'react';
import Animated, { type CSSAnimationKeyframes } from 'react-native-reanimated';
import { IconCrownFilled, IconStar } from '#app/components';
import { useReduceMotion } from '#app/platform';

const SIZE = 16;
const HALF_PULSE_MS = { 2: 900, 3: 550 } as const;

const pulse: CSSAnimationKeyframes = { from: { opacity: 1 }, to: { opacity: 0.55 } };
const still = { opacity: 1 };
const pulsing = (ms: number) =>
  ({
    animationName: pulse,
    animationDuration: ms,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  }) as const;
const PULSES = { 2: pulsing(HALF_PULSE_MS[2]), 3: pulsing(HALF_PULSE_MS[3]) };

export interface AnimatedTierStarProps {
  tier: 2 | 3;
  size?: number;
}

/** A star that pulses faster for higher tiers. */
export const AnimatedTierStar = memo(function AnimatedTierStar({ tier, size = SIZE }: AnimatedTierStarProps) {
  const style = useReduceMotion() ? still : PULSES[tier];
  return (
    <Animated.View style={style} testID={`sub-tier-star-${tier}`}>
      <IconStar size={size} fillColor="fillBrand" />
    </Animated.View>
  );
});

export const SubNoticeBaseIcon = ({ isAurix }: { isAurix: boolean }) =>
  isAurix ? (
    <IconCrownFilled size={SIZE} fillColor="fillBrand" />
  ) : (
    <IconStar size={SIZE} fillColor="textAlt2" />
  );

/** The icon of a subscription's plan. */
export function SubNoticeIcon({ isAurix, plan }: { isAurix: boolean; plan: string }) {
  if (plan === '2000') return <AnimatedTierStar tier={2} />;
  if (plan === '3000') return <AnimatedTierStar tier={3} />;
  return <SubNoticeBaseIcon isAurix={isAurix} />;
}
