export type { CheckoutOptions, CheckoutResult, SubscriptionChange } from './types';
export { useMobileBrowserSubsUrl, useMobileBrowserUpgradeUrl } from './urls';
export { useCheckoutHandlers } from './use-checkout-handlers';
