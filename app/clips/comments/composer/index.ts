export { CommentInput } from './comment-input';
export { createDraft, type Draft } from './draft';
