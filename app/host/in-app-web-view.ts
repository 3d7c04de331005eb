import { links, noop } from '#app/platform';
import { bindHostModule } from './binding';

/** The host's browser inside the app. It must keep these pages out of the cookie jar of the application's web views. */
const host = bindHostModule({
  name: 'VexoraRNInAppWebView',
  methods: { openInAppWebView: 'boolean' },
  substitute: {
    /** Returns whether the page opened. If not, it opens in the system's browser. */
    openInAppWebView: (_page: { url: string; toolbarTitle: string }): boolean => false,
  },
});

/** Opens pages in the host's browser. */
export const inAppWebView = {
  get isAvailable(): boolean {
    return !host.isStub;
  },
  /** Returns whether the host opened the page. */
  openInAppWebView: host.openInAppWebView,
};

/** Opens a legal or help page in the app, else outside it. */
export function openLegalLink(
  url: string,
  toolbarTitle: string,
  openExternally: (url: string) => Promise<unknown> = (address) => links().openURL(address),
): void {
  if (inAppWebView.isAvailable && inAppWebView.openInAppWebView({ url, toolbarTitle }) === true) return;
  openExternally(url).catch(noop);
}
