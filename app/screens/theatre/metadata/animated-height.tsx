import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduceMotion } from '#app/platform';

/** A container that animates to its content's height. */
export function AnimatedHeight({ children }: { children?: ReactNode }) {
  const reduceMotion = useReduceMotion();
  const [height, setHeight] = useState<number>();
  return (
    <Animated.View
      style={[
        styles.frame,
        height !== undefined && { height },
        { transitionDuration: reduceMotion ? 0 : 180 },
      ]}
    >
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={height !== undefined && styles.measured}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', transitionProperty: 'height', transitionTimingFunction: 'ease-out' } as object,
  measured: { position: 'absolute', top: 0, left: 0, right: 0 },
});
