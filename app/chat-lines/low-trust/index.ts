export { LowTrustChatHighlight } from './highlight';
export {
  clearLowTrustSnapshots,
  getLowTrustSnapshot,
  getLowTrustSnapshots,
  type LowTrustSnapshot,
  setLowTrustSnapshot,
} from './snapshots';
