export {
  type ClipCommentsTracking,
  type ClipCommentsTrackingSurface,
  useClipCommentsTracking,
} from './use-tracking';
export { resolveClipCommentCreateFailureReason } from './values';
