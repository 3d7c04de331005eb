export { PredictionCheckoutHost } from './checkout-host';
