import { lifecycle, type Subscription } from '#app/platform';

let pending: (() => void) | null = null;
let subscription: Subscription | null = null;

/** Runs the callback once, when the viewer returns to the app. Replaces any earlier callback. */
export function armExternalCheckoutReturn(onReturn: () => void): void {
  subscription ??= lifecycle().subscribe((state) => {
    if (state !== 'active') return;
    const run = pending;
    pending = null;
    run?.();
  });
  pending = onReturn;
}

export function disarmExternalCheckoutReturn(): void {
  pending = null;
}

export function __resetExternalCheckoutReturn(): void {
  pending = null;
  subscription?.remove();
  subscription = null;
}
