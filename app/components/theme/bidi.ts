import { Platform, type ViewStyle } from 'react-native';
import { isRightToLeft, LRM, RLM } from '#app/platform';

export { FSI, LRI, LRM, PDI, RLM } from '#app/platform';

export const pinToLayoutDirection = (text: string): string => (isRightToLeft() ? RLM : LRM) + text;

const STARTS_RIGHT_TO_LEFT =
  /^[^A-Za-z\u00c0-\u058f\u0900-\u1fff\u2c00-\ufaff]*[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/** Whether a text's own direction is right to left, which its first letter decides. */
export const isRightToLeftText = (text: string): boolean => STARTS_RIGHT_TO_LEFT.test(text);

const MIRRORED = { transform: [{ scaleX: -1 }] };

/** The side where lines begin, as the origin of what grows and drains along them. */
export const startSide = () => (isRightToLeft() ? 'right' : 'left');

export const rtlMirrorStyle = () => (isRightToLeft() ? MIRRORED : undefined);

/** Keeps a timeline or a clock running from left to right in right-to-left languages. */
export const TIMELINE_DIRECTION = (
  Platform.OS === 'web' ? { writingDirection: 'ltr' } : { direction: 'ltr' }
) as ViewStyle;
