import { Platform, type ViewStyle } from 'react-native';
import { isRightToLeft } from '#app/platform';

export const RLM = '\u200f';
export const LRM = '\u200e';
/** Bidi isolates: wrap a name in them so that its direction can't reorder the sentence. */
export const FSI = '\u2068';
export const PDI = '\u2069';
/** Like `FSI`, for text that always runs left to right. */
export const LRI = '\u2066';

export const pinToLayoutDirection = (text: string): string => (isRightToLeft() ? RLM : LRM) + text;

const MIRRORED = { transform: [{ scaleX: -1 }] };

export const rtlMirrorStyle = () => (isRightToLeft() ? MIRRORED : undefined);

/** Keeps a timeline or a clock running from left to right in right-to-left languages. */
export const TIMELINE_DIRECTION = (
  Platform.OS === 'web' ? { writingDirection: 'ltr' } : { direction: 'ltr' }
) as ViewStyle;
