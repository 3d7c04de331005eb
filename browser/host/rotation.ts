import { HOST_EVENTS, type ScreenOrientation } from '#app/host';
import { getDevice, isInDeskPhone, setDevice } from '../device';
import { emitHostEvent, playHostModule } from './registry';

type Lockable = { lock?(orientation: ScreenOrientation): Promise<void>; unlock?(): void };

const readOrientation = (): ScreenOrientation => (innerWidth > innerHeight ? 'landscape' : 'portrait');

async function turn(to: ScreenOrientation): Promise<void> {
  if (isInDeskPhone()) setDevice({ isLandscape: to === 'landscape' });
  // Browsers lock the orientation only on a phone and in full screen.
  else await (screen.orientation as Lockable).lock?.(to).catch(() => {});
}

/** Plays the phone's rotation. The screen is the window, so the window's shape is the orientation. */
export function playRotation(): void {
  let orientation = readOrientation();
  let isLocked = false;
  addEventListener('resize', () => {
    if (readOrientation() === orientation) return;
    orientation = readOrientation();
    emitHostEvent(HOST_EVENTS.orientationChanged, { orientation });
  });

  playHostModule('VexoraScreenOrientation', {
    getOrientation: () => orientation,
    getLandscapeCutoutSide: () => (orientation === 'landscape' && getDevice().hasNotch ? 'left' : 'none'),
    isLocked: () => isLocked,
    toggle: () => turn(orientation === 'portrait' ? 'landscape' : 'portrait'),
    lock(to: ScreenOrientation) {
      isLocked = true;
      return turn(to);
    },
    async unlock() {
      isLocked = false;
      if (!isInDeskPhone()) (screen.orientation as Lockable).unlock?.();
    },
  });
}
