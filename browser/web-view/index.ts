import { type HostViewImplementation, registerHostView } from '#app/host';
import { WEB_VIEW } from '#app/host/web-view';
import { WebViewFrame } from './frame';

/** Plays the phone's web view with an iframe. */
export function installBrowserWebView(): void {
  registerHostView(WEB_VIEW, WebViewFrame as unknown as HostViewImplementation);
}
