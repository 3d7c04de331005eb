import { lazyComponent } from '#app/components';
import { type HostViewImplementation, registerHostView } from '#app/host';
import { WEB_VIEW } from '#app/host/web-view';

/** Plays the phone's web view with an iframe. */
export function installBrowserWebView(): void {
  const Frame = lazyComponent(async () => (await import('./frame')).WebViewFrame);
  registerHostView(WEB_VIEW, Frame as unknown as HostViewImplementation);
}
