export { CommentInput } from './comment-input';
export { type Draft, useCommentDraft } from './draft';
