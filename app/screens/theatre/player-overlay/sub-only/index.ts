export { SubOnlyExpiredOverlay, SubOnlyInfoSheet, subOnlyPropsOf } from './notices';
