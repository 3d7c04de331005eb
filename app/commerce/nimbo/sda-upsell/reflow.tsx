import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useCollapsableChurnyWrapper } from '#app/components';
import { useReduceMotion } from '#app/platform';

const REFLOW_MS = 250;

const styles = StyleSheet.create({
  unmeasured: { opacity: 0 },
  clipped: { overflow: 'hidden' },
  // Out of the flow, so that the container's height never squeezes the content.
  content: { position: 'absolute', top: 0, left: 0, right: 0 },
});

/** Expands to its content's height while `active`, and collapses to zero height otherwise. */
export function SDAUpsellReflow({
  active,
  children,
  testID,
}: {
  active: boolean;
  children: ReactNode;
  testID?: string;
}) {
  const [contentHeight, setContentHeight] = useState(0);
  const [height] = useState(() => new Animated.Value(0));
  const duration = useReduceMotion() ? 0 : REFLOW_MS;
  useEffect(() => {
    if (contentHeight === 0) return;
    const reflow = Animated.timing(height, {
      toValue: active ? contentHeight : 0,
      duration,
      useNativeDriver: false,
    });
    reflow.start();
    return () => reflow.stop();
  }, [active, contentHeight, height, duration]);
  const isMeasured = contentHeight > 0;
  return (
    <Animated.View
      collapsable={useCollapsableChurnyWrapper()}
      pointerEvents={isMeasured ? 'auto' : 'none'}
      aria-hidden={!active}
      style={isMeasured ? [styles.clipped, { height }] : styles.unmeasured}
      testID={testID}
    >
      <View
        style={styles.content}
        onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setContentHeight(layout.height)}
        testID={testID && `${testID}-content`}
      >
        {children}
      </View>
    </Animated.View>
  );
}
