import { isRightToLeft } from '#app/platform';

export const RLM = '\u200f';
export const LRM = '\u200e';
/** Around a name in a sentence: it is laid out by itself and can't turn the rest around. */
export const FSI = '\u2068';
export const PDI = '\u2069';

export const pinToLayoutDirection = (text: string): string => (isRightToLeft() ? RLM : LRM) + text;

const MIRRORED = { transform: [{ scaleX: -1 }] };

export const rtlMirrorStyle = () => (isRightToLeft() ? MIRRORED : undefined);
