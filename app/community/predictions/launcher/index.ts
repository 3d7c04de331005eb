export { openPredictionCheckout, PredictionCheckoutOutlet } from './launcher';
