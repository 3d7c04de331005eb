export { SubOnlyInfoSheet, VideoNotice } from './notices';
