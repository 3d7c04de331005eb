/*
 * Defines shared easing curves; `bezierFn` yields a plain function, which `Easing.inOut` can wrap.
 */
import { Easing } from 'react-native-reanimated';

export const EASE = Easing.bezierFn(0.42, 0, 1, 1);
export const EASE_OUT = Easing.bezierFn(0, 0, 0.58, 1);
export const EASE_IN_OUT = Easing.inOut(EASE);
export const QUAD_EASE_OUT = Easing.out(Easing.quad);
