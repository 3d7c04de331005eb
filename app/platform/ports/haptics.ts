import { createPort } from '../port';

export type HapticFeedback = 'lightImpact' | 'success' | 'error' | 'selection';

export interface Haptics {
  /** Rejects with the code "ERR_UNAVAILABLE" on a device that has no haptics. */
  play(feedback: HapticFeedback): Promise<void>;
  /** Absent on a device that can't vibrate. */
  vibrate?(ms: number): void;
}

export const haptics = createPort<Haptics>(() => ({ play: async () => {} }));
