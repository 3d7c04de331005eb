import type { LinkOpener } from '#app/platform';
import { addHostSwitches } from './host/registry';

declare global {
  interface VexoraHost {
    /** Makes `links.openURL` reject, as on a phone without a browser. */
    setLinksFail(fails: boolean): void;
  }
}

/** Opens addresses in a new tab. */
export function createBrowserLinks(): LinkOpener {
  let isFailing = false;
  addHostSwitches({
    setLinksFail(fails) {
      isFailing = fails;
    },
  });
  return {
    async openURL(url) {
      if (isFailing) throw new Error('No app can open this address');
      window.open(url, '_blank', 'noopener');
    },
  };
}
