import { useControllerState } from '../hooks/controller-state';
import { lifecycle } from '../ports';

const hasLeftForeground = () => lifecycle().getState() !== 'active';

/** True while the app is in the background, and also while a system dialog covers it. */
export const useAppLeftForeground = (): boolean => useControllerState(lifecycle(), hasLeftForeground);
