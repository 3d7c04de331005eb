export { SubOnlyExpiredOverlay, SubOnlyInfoSheet } from './notices';
