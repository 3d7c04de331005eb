import { useEffect } from 'react';
import { useControllerState } from '../hooks/controller-state';
import { accessibility, clock, createManualAccessibility } from '../ports';

const isReduceMotionOn = () => accessibility().get().isReduceMotionOn;
const isScreenReaderOn = () => accessibility().get().isScreenReaderOn;

/** Whether the system asks for reduced motion; false until the device reports. */
export const useReduceMotion = (): boolean => useControllerState(accessibility(), isReduceMotionOn);

/** Whether a screen reader is on; false until the device reports. */
export const useScreenReaderEnabled = (): boolean => useControllerState(accessibility(), isScreenReaderOn);

/**
 * Makes a screen reader say the text when the component mounts, and again when the text changes. With a delay, it says
 * only a text that has stayed the same for so long.
 */
export function useAnnouncement(text: string | null | undefined | false, delayMs = 0): void {
  useEffect(() => {
    if (!text) return;
    if (delayMs === 0) return accessibility().announce(text);
    const timer = clock().setTimeout(() => accessibility().announce(text), delayMs);
    return () => clock().clearTimeout(timer);
  }, [text, delayMs]);
}

export const __resetReduceMotionStore = (): void => accessibility.install(createManualAccessibility());
