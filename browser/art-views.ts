import { type HostViewImplementation, registerHostView } from '#app/host';
import { BrowserLottieView } from './lottie/view';
import { BrowserTransparentVideoView } from './transparent-video';

/** Registers the browser's side of the views that play animated art. */
export function installBrowserArtViews(): void {
  registerHostView('LottieAnimationView', BrowserLottieView as unknown as HostViewImplementation);
  registerHostView(
    'VexoraTransparentVideoView',
    BrowserTransparentVideoView as unknown as HostViewImplementation,
  );
}
