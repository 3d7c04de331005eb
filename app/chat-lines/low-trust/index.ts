export { LowTrustChatHighlight } from './highlight';
export {
  getLowTrustSnapshot,
  getLowTrustSnapshots,
  type LowTrustSnapshot,
  setLowTrustSnapshot,
  useHoldLowTrustSnapshots,
} from './snapshots';
