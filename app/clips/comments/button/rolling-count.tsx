import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { CoreText } from '#app/components';
import { useReduceMotion } from '#app/platform';

const ROLL_MS = 400;
const ROLL_DISTANCE = 14;

const styles = StyleSheet.create({
  frame: { alignSelf: 'stretch', overflow: 'hidden' },
});

const Count = ({ text }: { text: string }) => (
  <CoreText
    type="caption"
    color="overlay"
    bold
    overMediaShadow
    tabularNums
    textAlign="center"
    numberOfLines={1}
  >
    {text}
  </CoreText>
);

/** A count that rolls up from `fromText` when it mounts. Give it a new key to roll again. */
export function RollingCount({ text, fromText }: { text: string; fromText?: string }) {
  const rolls = !useReduceMotion() && fromText !== undefined && fromText !== text;
  const progress = useSharedValue(rolls ? 0 : 1);
  useEffect(() => {
    if (progress.get() < 1) progress.set(withTiming(1, { duration: ROLL_MS }));
  }, [progress]);
  const entering = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * ROLL_DISTANCE }],
  }));
  const leaving = useAnimatedStyle(() => ({
    opacity: 1 - progress.get(),
    transform: [{ translateY: -progress.get() * ROLL_DISTANCE }],
  }));
  return (
    <View style={styles.frame}>
      <Animated.View style={entering}>
        <Count text={text} />
      </Animated.View>
      {rolls && (
        <Animated.View aria-hidden style={[StyleSheet.absoluteFill, leaving]}>
          <Count text={fromText} />
        </Animated.View>
      )}
    </View>
  );
}
