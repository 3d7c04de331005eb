import { createFact, useFact } from '../fact';

const isStaff = createFact(false);

export const getViewerIsStaff = isStaff.get;
export const setViewerIsStaff = isStaff.set;
export const subscribeViewerIsStaff = isStaff.subscribe;
export const useViewerIsStaff = (): boolean => useFact(isStaff);

export const __resetViewerRoles = (): void => isStaff.set(false);
