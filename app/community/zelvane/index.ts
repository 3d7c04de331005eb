export { zelvaneKind } from './kind';
export { ongoingZelvaneToPayload, zelvaneSnapshotToPayload } from './model';
export {
  applyZelvaneSnapshot,
  approachingEventsOf,
  isZelvaneHighlight,
  zelvaneHighlightID,
} from './pipeline';
export { zelvaneHighlightRegistration } from './registration';
export { GET_ONGOING_ZELVANE_QUERY, useZelvaneExpandRequest, ZelvaneHighlightService } from './service';
