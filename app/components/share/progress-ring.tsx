import { type RefObject, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useTheme } from '../theme';

export const ACTION_SIZE = 48;
const CENTER = ACTION_SIZE / 2;
const STROKE_WIDTH = 3;
const RADIUS = CENTER - STROKE_WIDTH / 2;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;

/** One action's view of a progress stream that several actions share. */
export interface ShareActionProgress {
  /** Reports the fraction done, from 0 to 1. */
  subscribe?(listener: (fraction: number) => void): { remove(): void };
  /** Holds the `owner` of the action that is running. */
  ownerRef: RefObject<unknown>;
  owner: unknown;
  /** Raise it for each run, so that the ring starts empty. */
  epoch: number;
  testID: string;
}

/** The ring around a running action. It subscribes by itself, so that progress doesn't re-render the sheet. */
export function ShareActionProgressRing({
  subscribe,
  ownerRef,
  owner,
  epoch,
  testID,
  accessibilityLabel,
}: ShareActionProgress & { accessibilityLabel: string }) {
  const { colors } = useTheme();
  const [reported, setReported] = useState({ epoch: -1, value: 0 });
  useEffect(() => {
    const subscription = subscribe?.((fraction) => {
      const value = ownerRef.current === owner ? fraction : 0;
      setReported((before) => (before.epoch === epoch && before.value === value ? before : { epoch, value }));
    });
    return () => subscription?.remove();
  }, [subscribe, ownerRef, owner, epoch]);

  const value = reported.epoch === epoch ? Math.min(reported.value, 1) : 0;
  if (!(value > 0)) return null;
  return (
    <View
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(value * 100)}
      testID={testID}
    >
      <Svg width={ACTION_SIZE} height={ACTION_SIZE}>
        <Circle
          cx={CENTER}
          cy={CENTER}
          r={RADIUS}
          fill="none"
          stroke={colors.fillBrand}
          strokeWidth={STROKE_WIDTH}
          strokeLinecap="round"
          strokeDasharray={CIRCUMFERENCE}
          strokeDashoffset={CIRCUMFERENCE * (1 - value)}
          transform={`rotate(-90 ${CENTER} ${CENTER})`}
        />
      </Svg>
    </View>
  );
}
