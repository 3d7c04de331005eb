import { createPort } from '../port';

export type HapticFeedback = 'lightImpact' | 'success' | 'error' | 'selection';

export interface Haptics {
  /** Plays haptic feedback. Rejects with the code "ERR_UNAVAILABLE" on a device that has no haptics. */
  play(feedback: HapticFeedback): Promise<void>;
  /** Vibrates; absent on a device that can't. */
  vibrate?(ms: number): void;
}

export const haptics = createPort<Haptics>({ play: async () => {} });
