import {
  accessibility,
  alerts,
  backButton,
  clipboard,
  createManualAccessibility,
  createManualBackButton,
  createManualLifecycle,
  createManualNetwork,
  deviceConstants,
  deviceLocale,
  endpoints,
  endpointsAt,
  haptics,
  isRightToLeft,
  type KeyStore,
  type KeyValueStore,
  keyboard,
  keyStore,
  keyValueStore,
  lifecycle,
  links,
  network,
  webCookies,
} from '#app/platform';
import { browserAlerts } from './alerts';
import { browserWebCookies, tellChosenLanguage } from './cookies';
import {
  browserLocale,
  deviceDirection,
  followDevice,
  getDevice,
  isInDeskPhone,
  KEY_STORE_PREFIX,
} from './device';
import { createBrowserKeyboard } from './keyboard';
import { createBrowserLinks } from './links';

function browserStorage(storage: Storage, prefix: string): KeyValueStore {
  return {
    getItem: async (name) => storage.getItem(prefix + name),
    setItem: async (name, value) => storage.setItem(prefix + name, value),
    removeItem: async (name) => storage.removeItem(prefix + name),
  };
}

/** A key store in local storage, which is no safe place for secrets. It serves development only. */
function browserKeyStore(): KeyStore {
  const entries = browserStorage(localStorage, KEY_STORE_PREFIX);
  return {
    read: entries.getItem,
    write: (service, _account, value) => entries.setItem(service, value),
    delete: entries.removeItem,
  };
}

function browserLifecycle() {
  const stateOf = () =>
    document.visibilityState === 'visible' && !getDevice().isAway ? 'active' : 'background';
  const port = createManualLifecycle(stateOf());
  document.addEventListener('visibilitychange', () => port.moveTo(stateOf()));
  // Comes before the browser cuts the page's requests, whose errors would pass for failures.
  addEventListener('pagehide', () => port.moveTo('background'));
  followDevice(() => port.moveTo(stateOf()));
  return port;
}

// react-native-web always reports a screen reader as on, which would change how chat scrolls.
function browserAccessibility() {
  const port = createManualAccessibility();
  const reduceMotion = matchMedia('(prefers-reduced-motion: reduce)');
  const tell = () =>
    port.set({
      isReduceMotionOn: reduceMotion.matches || getDevice().isReduceMotionOn,
      isScreenReaderOn: getDevice().isScreenReaderOn,
    });
  reduceMotion.addEventListener('change', tell);
  followDevice(tell);
  const voice = document.createElement('div');
  voice.setAttribute('aria-live', 'polite');
  voice.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(voice);
  const announce = (text: string) => {
    voice.textContent = text;
  };
  return { ...port, announce };
}

function browserNetwork() {
  const port = createManualNetwork();
  // Only browsers on phones name the kind of connection.
  const { connection } = navigator as { connection?: EventTarget & { type?: string } };
  const kind = () => (connection?.type === 'cellular' ? 'cellular' : 'wifi');
  const tell = () => port.report(navigator.onLine ? kind() : 'none');
  connection?.addEventListener('change', tell);
  addEventListener('online', tell);
  addEventListener('offline', tell);
  return {
    subscribe(listener: Parameters<typeof port.subscribe>[0]) {
      // Send the initial report unprompted, as phones do.
      setTimeout(tell, 0);
      return port.subscribe(listener);
    },
  };
}

function browserBackButton() {
  const port = createManualBackButton();
  addEventListener('keydown', (event) => {
    if (event.key === 'Escape' && port.press()) event.preventDefault();
  });
  return port;
}

/** The browser's side of every facility of the device. */
export function installBrowserPorts(): void {
  endpoints.install(endpointsAt(location.origin));
  deviceConstants.install({
    maker: 'Vexora',
    model: 'Browser',
    osRelease: '15',
    apiLevel: 35,
    /** Whether the phone on the desk is a tablet. By itself the app would go by the monitor's size. */
    get isTablet() {
      return isInDeskPhone() ? getDevice().size === 'tablet' : undefined;
    },
  });
  keyStore.install(browserKeyStore());
  keyValueStore.install(browserStorage(localStorage, 'values/'));
  lifecycle.install(browserLifecycle());
  accessibility.install(browserAccessibility());
  network.install(browserNetwork());
  backButton.install(browserBackButton());
  keyboard.install(createBrowserKeyboard());
  deviceLocale.install(browserLocale());
  document.dir ||= deviceDirection();
  isRightToLeft.install(document.dir === 'rtl');
  // Does nothing without a user gesture, or on desktops.
  haptics.install({
    play: () => Promise.reject(Object.assign(new Error('No haptics'), { code: 'ERR_UNAVAILABLE' })),
    vibrate: (ms) => void navigator.vibrate?.(ms),
  });
  alerts.install(browserAlerts);
  clipboard.install({ setString: (text) => navigator.clipboard.writeText(text) });
  webCookies.install(browserWebCookies);
  tellChosenLanguage();
  links.install(createBrowserLinks());
}
