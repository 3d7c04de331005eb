import { hapticImpact } from '#app/platform';

/** The haptic feedback for a long press that opens something. */
export const playPressHaptic = (): void => hapticImpact();
