export { LowTrustChatHighlight } from './highlight';
export {
  clearLowTrustSnapshots,
  getLowTrustSnapshot,
  type LowTrustSnapshot,
  setLowTrustSnapshot,
} from './snapshots';
