import { HOST_NAVIGATION_MODULE } from '#app/host';
import { startSurface } from '../../surface';
import { answerWithEvent, emitHostEvent, playHostModule } from '../registry';
import { ACTIVITY } from './screens';

let isVisible = false;

export function reportActivityVisible(visible: boolean): void {
  if (visible === isVisible) return;
  isVisible = visible;
  emitHostEvent('activityState', { visible });
}

/** The Activity tab. `shell.css` draws the host's panels. */
export const mountActivity = (layer: HTMLElement): void => void startSurface(ACTIVITY, {}, layer);

export function playActivity(): void {
  playHostModule(HOST_NAVIGATION_MODULE, {
    requestActivityState: () => answerWithEvent('activityState', { visible: isVisible }),
  });
}
