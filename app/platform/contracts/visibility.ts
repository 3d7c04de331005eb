import type { Subscription } from '../listeners';

/** Tells whether the viewer can see the app, or one surface of it. */
export interface VisibilitySource {
  getIsVisible(): boolean;
  subscribe(listener: (isVisible: boolean) => void): Subscription;
}
