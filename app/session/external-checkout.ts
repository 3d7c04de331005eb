import { clock, lifecycle, noop, type Subscription } from '#app/platform';

/** How long after leaving the app the viewer may still pay. */
const CHECKOUT_MS = 60 * 60_000;

let checkout: { onReturn(): void; reread(): void; endsAt: number } | null = null;
let subscription: Subscription | null = null;

/**
 * Calls `onReturn` once, when the viewer returns to the app. They may go back to the browser and pay only then, so `reread` is
 * called at every return within an hour. Replaces any earlier callbacks.
 */
export function armExternalCheckoutReturn(onReturn: () => void, reread: () => void = noop): void {
  subscription ??= lifecycle().subscribe((state) => {
    if (state !== 'active' || !checkout) return;
    const { onReturn, reread, endsAt } = checkout;
    checkout = clock().now() < endsAt ? { onReturn: noop, reread, endsAt } : null;
    onReturn();
    reread();
  });
  checkout = { onReturn, reread, endsAt: clock().now() + CHECKOUT_MS };
}

export function disarmExternalCheckoutReturn(): void {
  checkout = null;
}

export function __resetExternalCheckoutReturn(): void {
  checkout = null;
  subscription?.remove();
  subscription = null;
}
