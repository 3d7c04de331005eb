import { Animated, type EasingFunction, Platform } from 'react-native';

export const timing = (value: Animated.Value, toValue: number, duration: number, easing?: EasingFunction) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver: Platform.OS !== 'web' });
