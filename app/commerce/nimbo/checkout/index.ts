export {
  type ExternalCheckoutPresentation,
  resolveNimboExternalCheckoutPresentation,
  useNimboExternalCheckoutProminence,
} from './prominence';
export { reportNimboError } from './report-error';
export { useNimboPurchase } from './use-purchase';
export { useNimboWebCheckout } from './use-web-checkout';
