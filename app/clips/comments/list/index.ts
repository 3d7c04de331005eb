export { ClipCommentsList } from './list';
export {
  ClipCommentsBannedState,
  ClipCommentsEmptyState,
  ClipCommentsErrorState,
  ClipCommentsLoadingIndicator,
} from './states';
