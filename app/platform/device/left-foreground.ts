import { useControllerState } from '../hooks/controller-state';
import { lifecycle } from '../ports';

const isInForeground = () => lifecycle().getState() !== 'background';
const hasLeftForeground = () => lifecycle().getState() !== 'active';

/** Whether the app is in the foreground, also while a system dialog covers it. */
export const useIsInForeground = (): boolean => useControllerState(lifecycle(), isInForeground);

/** True while the app is in the background, and also while a system dialog covers it. */
export const useAppLeftForeground = (): boolean => useControllerState(lifecycle(), hasLeftForeground);
