import { lazyComponent } from '#app/components';

export const EmailVerificationSheet = lazyComponent(
  async () => (await import('./email-sheet')).EmailVerificationSheet,
);

/**
 * Verifies the viewer's phone. Loaded on demand, because it needs the number rules of all countries and the web view.
 */
export const PhoneVerificationSheet = lazyComponent(
  async () => (await import('./phone-sheet')).PhoneVerificationSheet,
);
