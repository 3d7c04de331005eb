import { type HostViewImplementation, registerHostView } from '#app/host';
import { noop } from '#app/platform';
import { playHostModule } from '../host';
import { cancelPreload, preloadSource } from './preloader';
import { loadLibrary } from './stream';
import { BrowserPlayerView } from './view';

function createKeepAwake() {
  let holders = 0;
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  return {
    acquire() {
      // Browsers refuse the lock on a hidden page, where it isn't needed.
      if (++holders === 1) lock = navigator.wakeLock?.request('screen').catch(() => undefined);
    },
    release() {
      if (--holders > 0) return;
      void lock?.then((held) => held?.release());
    },
  };
}

/** Implements the phone's video player with the browser's video element. */
export function installBrowserPlayer(): void {
  registerHostView('VexoraPrennicPlayerView', BrowserPlayerView as unknown as HostViewImplementation);
  playHostModule('VexoraPlaylistPreloader', { preloadSource, cancelPreload });
  playHostModule('VexoraKeepAwake', createKeepAwake());
  // Preload the library when idle, ahead of the first player. A page that is left meanwhile cancels this.
  (globalThis.requestIdleCallback ?? setTimeout)(() => void loadLibrary().catch(noop));
}
