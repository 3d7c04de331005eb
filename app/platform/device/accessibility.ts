import { useControllerState } from '../hooks/controller-state';
import { accessibility } from '../ports';

const isReduceMotionOn = () => accessibility().get().isReduceMotionOn;
const isScreenReaderOn = () => accessibility().get().isScreenReaderOn;

/** Whether the system asks for reduced motion; false until the device reports. */
export const useReduceMotion = (): boolean => useControllerState(accessibility(), isReduceMotionOn);

/** Whether a screen reader is on; false until the device reports. */
export const useScreenReaderEnabled = (): boolean => useControllerState(accessibility(), isScreenReaderOn);

export const __resetReduceMotionStore = accessibility.__resetForTests;
