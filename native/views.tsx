import { UIManager } from 'react-native';
import { type HostViewImplementation, installHostViewFinder, registerHostView } from '#app/host';
import { WEB_VIEW } from '#app/host/web-view';
import { findNativeView } from './host-views';
import { NativeLottieView } from './lottie';
import { NativeWebView } from './web-view';

/** The host's own views are found by name. Only a view that a library provides is registered here. */
export function installNativeViews(): void {
  installHostViewFinder(findNativeView);
  registerHostView(WEB_VIEW, NativeWebView as unknown as HostViewImplementation);
  if (UIManager.hasViewManagerConfig('LottieAnimationView')) {
    registerHostView('LottieAnimationView', NativeLottieView as unknown as HostViewImplementation);
  }
}
