/*
 * Holds one flag, false until it is set, that tells whether the viewer is staff; components read
 * it through a hook, other code directly.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const isStaff = createStore(() => false);

export const getViewerIsStaff = isStaff.getState;
export const setViewerIsStaff = (value: boolean): void => isStaff.setState(value);
export const subscribeViewerIsStaff = isStaff.subscribe;
export const useViewerIsStaff = (): boolean => useStore(isStaff);

export const __resetViewerRoles = (): void => isStaff.setState(false);
