import {
  createListeners,
  isAppLaunchConsumed,
  type LifecycleState,
  lifecycle,
  type VisibilitySource,
} from '#app/platform';
import { findHostEvents, subscribeToHost } from './binding';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from './events';
import type { HostEventSource } from './registry';

/** Whether the app is in the foreground. A system dialog over it makes the app "inactive", which still counts. */
export const isAppStateForeground = (state: LifecycleState): boolean => state !== 'background';

export const createAppStateVisibilitySource = (): VisibilitySource => ({
  getIsVisible: () => isAppStateForeground(lifecycle().getState()),
  subscribe(listener) {
    const subscription = lifecycle().subscribe((state) => listener(isAppStateForeground(state)));
    return () => subscription.remove();
  },
});

let appStateSource: VisibilitySource | undefined;

export function getAppStateVisibilitySource(): VisibilitySource {
  appStateSource ??= createAppStateVisibilitySource();
  return appStateSource;
}

export interface HostVisibility extends VisibilitySource {
  /** Whether the host reports this surface's visibility. If not, the surface counts as visible. */
  readonly isAvailable: boolean;
  /** Whether the viewer left while the app was launching, and the launch is still unclaimed. */
  hasLostVisibilityDuringLaunch(): boolean;
}

/** Whether the viewer sees the feed that the host shows among its own screens. */
export function createHostVisibility(emitter?: HostEventSource): HostVisibility {
  const listeners = createListeners<[boolean]>();
  let isAttached = false;
  let isVisible = true;
  let isLostDuringLaunch = false;

  function attach(): boolean {
    const events = isAttached ? null : (emitter ?? findHostEvents(HOST_NAVIGATION_MODULE));
    if (!events) return isAttached;
    isAttached = true;
    const follow = ({ visible }: { visible: unknown }) => {
      if (typeof visible !== 'boolean') return;
      isVisible = visible;
      if (!isVisible && !isAppLaunchConsumed()) isLostDuringLaunch = true;
      listeners.notify(isVisible);
    };
    subscribeToHost(HOST_EVENTS.feedVisibility, follow, events);
    return true;
  }

  return {
    get isAvailable() {
      return attach();
    },
    getIsVisible() {
      attach();
      return isVisible;
    },
    subscribe(listener) {
      attach();
      return listeners.add(listener).remove;
    },
    hasLostVisibilityDuringLaunch: () => isLostDuringLaunch && !isAppLaunchConsumed(),
  };
}

export const hostVisibility = createHostVisibility();
