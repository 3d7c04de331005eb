import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { CoreText, defineMessages } from '#app/components';
import { EASE_OUT, useRunProgress } from '../../motion';

const ROLL_MS = 600;
const ROLL_PX = 20;

const messages = defineMessages({ level: { id: 'ZelvaneBaseline.level', defaultMessage: 'Level {level}' } });

/** The level. A new one rolls in from below and pushes the old one out. */
export function ZelvaneLevelReel({ level }: { level: number }) {
  const { formatMessage } = useIntl();
  const [reel, setReel] = useState<{ level: number; previous?: number }>({ level });
  if (!Object.is(reel.level, level)) setReel({ level, previous: reel.level });
  const { previous } = reel;
  const progress = useRunProgress(
    { durationMs: previous === undefined ? 0 : ROLL_MS, curve: EASE_OUT },
    level,
  );
  const entering = useAnimatedStyle(() => ({ transform: [{ translateY: ROLL_PX * (1 - progress.get()) }] }));
  const leaving = useAnimatedStyle(() => ({
    opacity: 1 - progress.get(),
    transform: [{ translateY: -ROLL_PX * progress.get() }],
  }));
  const label = (value: number) => (
    <CoreText bold numberOfLines={1}>
      {formatMessage(messages.level, { level: value })}
    </CoreText>
  );
  return (
    <View style={styles.window} testID="highlight-zelvane-level">
      <Animated.View style={entering}>{label(level)}</Animated.View>
      {previous !== undefined && (
        <Animated.View style={[StyleSheet.absoluteFill, leaving]} aria-hidden>
          {label(previous)}
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ window: { overflow: 'hidden' } });
