import { type HostViewImplementation, registerHostView } from '#app/host';
import { playHostModule } from '../host';
import { cancelPreload, preloadSource } from './preloader';
import { loadLibrary } from './stream';
import { BrowserPlayerView } from './view';

function createKeepAwake() {
  let holders = 0;
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  return {
    acquire() {
      // Refused on a page that isn't seen, where nothing needs it.
      if (++holders === 1) lock = navigator.wakeLock?.request('screen').catch(() => undefined);
    },
    release() {
      if (--holders > 0) return;
      void lock?.then((held) => held?.release());
    },
  };
}

/** Plays the phone's video player with the browser's own. */
export function installBrowserPlayer(): void {
  registerHostView('VexoraPrennicPlayerView', BrowserPlayerView as unknown as HostViewImplementation);
  playHostModule('VexoraPlaylistPreloader', { preloadSource, cancelPreload });
  playHostModule('VexoraKeepAwake', createKeepAwake());
  // The first player finds it there.
  (globalThis.requestIdleCallback ?? setTimeout)(() => void loadLibrary());
}
