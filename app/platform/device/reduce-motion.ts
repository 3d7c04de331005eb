import { useSyncExternalStore } from 'react';
import { accessibility } from '../ports';

const isReduceMotionOn = () => accessibility().get().isReduceMotionOn;

function subscribe(listener: () => void): () => void {
  const subscription = accessibility().subscribe(listener);
  return () => subscription.remove();
}

/** Whether the system asks for reduced motion; false until the device has told. */
export const useReduceMotion = (): boolean =>
  useSyncExternalStore(subscribe, isReduceMotionOn, isReduceMotionOn);

export const __resetReduceMotionStore = accessibility.__resetForTests;
