import { useControllerState } from '../hooks/controller-state';
import { accessibility } from '../ports';

const isReduceMotionOn = () => accessibility().get().isReduceMotionOn;
const isScreenReaderOn = () => accessibility().get().isScreenReaderOn;

/** Whether the system asks for reduced motion; false until the device has told. */
export const useReduceMotion = (): boolean => useControllerState(accessibility(), isReduceMotionOn);

/** Whether the viewer listens to the screen; false until the device has told. */
export const useScreenReaderEnabled = (): boolean => useControllerState(accessibility(), isScreenReaderOn);

export const __resetReduceMotionStore = accessibility.__resetForTests;
