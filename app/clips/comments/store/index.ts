export { ClipCommentsStoreProvider, useClipCommentsSelector, useClipCommentsStoreApi } from './provider';
export * from './selectors';
export {
  type ClipCommentReplyThread,
  type ClipCommentsState,
  EMPTY_THREAD,
  missingReplyCount,
  threadOf,
} from './state';
export type { ClipCommentsStore } from './store';
