import { Dimensions } from 'react-native';
import { createManualKeyboard, type Keyboard } from '#app/platform';
import { followDevice, getDevice } from './device';

const HEIGHTS = { portrait: 280, landscape: 180 };
/** Simulates a phone keyboard's delay, so that hand-offs can be seen waiting for it. */
const DELAY_MS = 120;

/** A switch is an input, too. */
const isTextField = (element: Element | null) =>
  element instanceof HTMLTextAreaElement ||
  (element instanceof HTMLInputElement && !['button', 'checkbox'].includes(element.type));

/**
 * A desk has no keyboard on its screen. With the device's switch, or ?keyboard in the address, the page shows the room
 * that one would take while a text field has the focus; a click on it puts it away.
 */
export function createBrowserKeyboard(): Keyboard {
  const port = createManualKeyboard();
  const isInAddress = new URLSearchParams(location.search).has('keyboard');
  const isEnabled = () => isInAddress || getDevice().hasKeyboard;

  const keys = document.createElement('div');
  keys.textContent = 'Keyboard';
  keys.style.cssText =
    'position:fixed;inset:auto 0 0;display:none;place-items:center;background:#2b2833;color:#a09aad;font:14px system-ui';
  document.body.append(keys);

  // Like a phone, the page gets smaller by what the keyboard covers.
  function place(isShown: boolean): void {
    const height = innerWidth > innerHeight ? HEIGHTS.landscape : HEIGHTS.portrait;
    keys.style.height = `${height}px`;
    keys.style.display = isShown ? 'grid' : 'none';
    document
      .getElementById('root')
      ?.style.setProperty('height', isShown ? `calc(100% - ${height}px)` : '100%');
    if (isShown) port.show(height, DELAY_MS);
    else port.hide();
  }

  let timer: ReturnType<typeof setTimeout> | undefined;
  const follow = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      const isNeeded = isEnabled() && isTextField(document.activeElement);
      if (isNeeded !== port.isVisible()) place(isNeeded);
    }, DELAY_MS);
  };
  followDevice(follow);
  addEventListener('focusin', follow);
  addEventListener('focusout', follow);
  // As on a phone, the app knows the window's new size before the keyboard's.
  Dimensions.addEventListener('change', () => port.isVisible() && place(true));
  keys.addEventListener('mousedown', (event) => {
    event.preventDefault();
    place(false);
  });
  return {
    ...port,
    dismiss() {
      if (isEnabled() && document.activeElement instanceof HTMLElement) document.activeElement.blur();
    },
  };
}
