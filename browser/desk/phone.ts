import { DESK_PHONE_ID, type Device, followDevice, getDevice } from '../device';
import { element } from '../element';

const SIZES: Record<Device['size'], [short: number, long: number]> = {
  small: [320, 568],
  phone: [390, 844],
  tablet: [768, 1024],
};

/** Room for the phone's bezel and some air. */
const MARGIN = 48;

/** The app in a frame of a phone's size, so that its window, media queries and overlays are a phone's. */
export function createPhone() {
  const body = element('div', { className: 'desk-phone' });
  const table = element('main', { className: 'desk-table' }, body);

  function fit(): void {
    const { size, isLandscape } = getDevice();
    const [short, long] = SIZES[size];
    const [width, height] = isLandscape ? [long, short] : [short, long];
    const scale = Math.min(1, (table.clientWidth - MARGIN) / width, (table.clientHeight - MARGIN) / height);
    Object.assign(body.style, { width: `${width}px`, height: `${height}px`, scale: String(scale) });
  }
  followDevice(fit);
  new ResizeObserver(fit).observe(table);

  const getWindow = () => body.querySelector('iframe')?.contentWindow;

  return {
    view: table,
    /** Starts the app again at an address. A new frame, so that nothing of the last run's history is restored. */
    open(src: string): void {
      const frame = element('iframe', {
        id: DESK_PHONE_ID,
        title: 'The phone',
        src,
        allow: 'autoplay; fullscreen',
      });
      // Keys go to the app at once, Escape among them.
      frame.addEventListener('load', () => frame.focus());
      body.replaceChildren(frame);
    },
    /** Ends the app, so that it doesn't see the service restart. */
    close: () => body.replaceChildren(),
    getWindow,
    reload: () => getWindow()?.location.reload(),
    focus: () => body.querySelector('iframe')?.focus(),
  };
}

export type Phone = ReturnType<typeof createPhone>;
