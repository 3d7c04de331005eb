export { type ClipCommentsFetchers, useClipCommentsFetchers } from './fetchers';
export { createOpenGuard } from './open-guard';
export { reportClipCommentsFailure } from './report';
