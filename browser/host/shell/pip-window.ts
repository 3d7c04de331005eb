import { HOST_EVENTS } from '#app/host';
import { followDevice, setDevice } from '../../device';
import { button, element } from '../../element';
import { setPictureInPicture } from '../picture-in-picture';
import { emitHostEvent, playHostModule } from '../registry';

const LONG_SIDE = 260;

interface PipWindowOptions {
  /** The theatre's layer, if the viewer sees it. */
  findLayer(): HTMLElement | undefined;
  onChange(): void;
}

/** Plays the system's floating window: leaving the app shrinks the theatre's layer over the home screen. */
export function createPipWindow(container: HTMLElement, { findLayer, onChange }: PipWindowOptions) {
  let layer: HTMLElement | undefined;
  let isPrimed = false;
  let isPlaying = false;

  const setPlaying = (playing: boolean) => emitHostEvent(HOST_EVENTS.theatrePlayIntent, { playing });

  const playPause = button(() => setPlaying(!isPlaying), 'Pause');
  const controls = element(
    'div',
    { className: 'shell-pip-controls', role: 'group', ariaLabel: 'Picture-in-picture' },
    playPause,
    button(() => {
      show(undefined);
      setDevice({ isAway: false });
    }, 'Open'),
    button(() => {
      const video = layer?.querySelector('video');
      if (!video || video.paused) return show(undefined);
      // As on a phone, the player stops before the window has gone.
      video.addEventListener('pause', () => show(undefined), { once: true });
      video.pause();
    }, 'Close'),
  );

  function show(next: HTMLElement | undefined): void {
    if (next === layer) return;
    layer?.classList.remove('shell-pip');
    layer = next;
    layer?.classList.add('shell-pip');
    if (layer) container.append(controls);
    else controls.remove();
    setPictureInPicture(layer ? 'active' : 'inactive');
    onChange();
  }

  playHostModule('VexoraPictureInPicture', {
    prime() {
      isPrimed = true;
    },
    disableAutoEnter() {
      isPrimed = false;
    },
    setPaused: async (isPaused: boolean) => setPlaying(!isPaused),
  });
  followDevice(({ isAway }, previous) => {
    if (isAway !== previous.isAway) show(isAway && isPrimed ? findLayer() : undefined);
  });

  return {
    isActive: () => layer !== undefined,
    showPlayback(isActive: boolean): void {
      isPlaying = isActive;
      playPause.textContent = isPlaying ? 'Pause' : 'Play';
    },
    /** Gives the window the stream's shape. */
    setAspectRatio(ratio: number): void {
      container.style.setProperty('--pip-width', `${LONG_SIDE * Math.min(1, ratio)}px`);
      container.style.setProperty('--pip-height', `${LONG_SIDE / Math.max(1, ratio)}px`);
    },
    close: () => show(undefined),
  };
}
