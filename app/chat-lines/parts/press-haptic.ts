import { hapticImpact } from '#app/platform';

/** Felt when a long press has opened something. */
export const playPressHaptic = (): void => hapticImpact();
