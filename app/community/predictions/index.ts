export { PredictionCheckoutOutlet, useOpenPredictionCheckout } from './launcher';
export * from './model';
