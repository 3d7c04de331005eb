/*
 * Connects the names under which the app asks for animated art to the browser's components.
 */
import { type HostViewImplementation, LOOPING_VIDEO_VIEW, registerHostView } from '#app/host';
import { BrowserLoopingVideoView } from './looping-video';
import { BrowserLottieView } from './lottie/view';
import { BrowserTransparentVideoView } from './transparent-video';

/** Registers the browser's side of the views that play animated art. */
export function installBrowserArtViews(): void {
  // The casts through `unknown` switch off the check of the props, so a component that doesn't fit
  // its view shows only at run time.
  registerHostView(LOOPING_VIDEO_VIEW, BrowserLoopingVideoView as unknown as HostViewImplementation);
  registerHostView('LottieAnimationView', BrowserLottieView as unknown as HostViewImplementation);
  registerHostView(
    'VexoraTransparentVideoView',
    BrowserTransparentVideoView as unknown as HostViewImplementation,
  );
}
