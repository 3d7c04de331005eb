export { useClipCommentsFetchers } from './fetchers';
export { findSentComment } from './find-sent';
export { createOpenGuard } from './open-guard';
export { reportClipCommentsFailure } from './report';
