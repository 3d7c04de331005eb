import { clock, lifecycle, noop, type Subscription } from '#app/platform';

/** How long after leaving the app the viewer may still pay. */
const CHECKOUT_MS = 60 * 60_000;

interface Checkout {
  onReturn(): void;
  reread(): void;
  endsAt: number;
  /** Whether the app has been in the background since the last return. */
  hasLeft: boolean;
}

let checkout: Checkout | null = null;
let subscription: Subscription | null = null;

/**
 * Calls `onReturn` once, when the viewer returns to the app. They may go back to the browser and pay only then, so `reread` is
 * called at every return within an hour. Replaces any earlier callbacks.
 */
export function armExternalCheckoutReturn(onReturn: () => void, reread: () => void = noop): void {
  subscription ??= lifecycle().subscribe((state) => {
    if (!checkout) return;
    if (state === 'background') checkout.hasLeft = true;
    if (state !== 'active') return;
    const { onReturn, reread, endsAt, hasLeft } = checkout;
    checkout = clock().now() < endsAt ? { onReturn: noop, reread, endsAt, hasLeft: false } : null;
    onReturn();
    // A system dialog only makes the app inactive, and nobody pays meanwhile.
    if (hasLeft) reread();
  });
  checkout = { onReturn, reread, endsAt: clock().now() + CHECKOUT_MS, hasLeft: false };
}

export function disarmExternalCheckoutReturn(): void {
  checkout = null;
}

export function __resetExternalCheckoutReturn(): void {
  checkout = null;
  subscription?.remove();
  subscription = null;
}
