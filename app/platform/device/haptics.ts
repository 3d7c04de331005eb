import { type HapticFeedback, haptics } from '../ports';

const VIBRATION_MS = 15;

let isUnavailable = false;

/** A short vibration, for a touch that moves something. */
export function hapticImpact(): void {
  try {
    haptics().vibrate?.(VIBRATION_MS);
  } catch {
    // Haptics are best effort.
  }
}

/** Plays haptic feedback. After the first "unavailable" error, falls back to vibration. */
async function play(feedback: HapticFeedback): Promise<void> {
  if (isUnavailable) return hapticImpact();
  try {
    await haptics().play(feedback);
  } catch (error) {
    if ((error as { code?: unknown } | null)?.code !== 'ERR_UNAVAILABLE') return;
    isUnavailable = true;
    hapticImpact();
  }
}

export const hapticSelection = (): void => void play('lightImpact');
export const hapticSuccess = (): void => void play('success');
export const hapticError = (): void => void play('error');
/** The tick of a wheel that passes a choice. */
export const selectionTick = (): void => void play('selection');

export function __resetHapticsAvailabilityForTests(): void {
  isUnavailable = false;
}
