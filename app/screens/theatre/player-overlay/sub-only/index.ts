export { SubOnlyExpiredOverlay, SubOnlyInfoSheet, useSubOnlyProps } from './notices';
