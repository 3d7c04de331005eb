import { getUniqueID } from '#app/platform';
import { attempt, pageLogger } from '../core';

const POLL_MS = 500;

const PAGE_LOAD_ID = getUniqueID();

const isClosed = (popup: Window) => attempt(() => popup.closed) === true;

/** Calls `onClose` once the popup is closed. Returns the polling timer, for `clearInterval`. */
export function onPopupClose(popup: Window | null | undefined, onClose: () => void): number | null {
  if (!popup) {
    pageLogger.warn('[onPopupClose] Attempted to observe a window that failed to open.');
    return null;
  }
  const timer = window.setInterval(() => {
    if (!isClosed(popup)) return;
    clearInterval(timer);
    try {
      onClose();
    } catch (error) {
      pageLogger.errorAndReport(error, 'Exception inside onPopupClose callback');
    }
    attempt(() => popup.close());
  }, POLL_MS);
  return timer;
}

/**
 * Pings the popup until it answers "<anything>:<result>" from one of `origins`, then closes it. `onResult` receives
 * true for the result "success", and false for any other or when the popup is closed first. Returns a stop function.
 */
export function startPostingMessagesToPopup(
  origins: string | readonly string[],
  popup: Window,
  onResult: (isSuccess: boolean) => void,
): (() => void) | null {
  if (isClosed(popup)) {
    pageLogger.warn('[startPostingMessagesToPopup] Attempted to postMessage to a popup that failed to open.');
    return null;
  }
  const allowed = [origins].flat();

  const timer = setInterval(() => {
    if (isClosed(popup)) {
      stop();
      onResult(false);
      return;
    }
    for (const origin of allowed) attempt(() => popup.postMessage('ping', origin));
  }, POLL_MS);

  function onMessage({ origin, source, data }: MessageEvent): void {
    if (source !== popup || !allowed.includes(origin)) return;
    attempt(() => popup.close());
    stop();
    onResult(typeof data === 'string' && data.split(':')[1] === 'success');
  }

  function stop(): void {
    clearInterval(timer);
    removeEventListener('message', onMessage);
  }

  addEventListener('message', onMessage);
  return stop;
}

/** Unique to this page load, so that two tabs never share a popup. */
export const popupWindowName = (name: string): string => `${name} ${PAGE_LOAD_ID}`;

function openCentered(url: string, name: string, width: number, height: number): Window | null {
  const left = window.screenX + (window.outerWidth - width) / 2;
  const top = window.screenY + (window.outerHeight - height) / 2;
  const features = `width=${width},height=${height},left=${left},top=${top},resizable=yes,scrollbars=yes`;
  return window.open(url, popupWindowName(name), features);
}

export function openCenteredPopup(url: string, name: string, onBlocked?: () => void): Window | null {
  const popup = openCentered(url, name, 768, 640);
  if (!popup) onBlocked?.();
  return popup;
}

/** Opens an empty popup for an address that is known only later: browsers allow a popup only during the click. */
export const openBlankPopup = (name: string): Window | null => openCentered('', name, 500, 800);
