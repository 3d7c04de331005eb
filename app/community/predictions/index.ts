export { openPredictionCheckout, PredictionCheckoutOutlet } from './launcher';
export * from './model';
