import { lazyComponent } from '#app/components';

export const EmailVerificationSheet = lazyComponent(
  async () => (await import('./email-sheet')).EmailVerificationSheet,
);

/** Brings the number rules of all countries and the web view with it. */
export const PhoneVerificationSheet = lazyComponent(
  async () => (await import('./phone-sheet')).PhoneVerificationSheet,
);
