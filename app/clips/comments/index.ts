export { ClipCommentsButtonWithLiveUpdates } from './button';
export { isClipCommentsSheetEnabled, reportClipCommentCount, useClipCommentsIngress } from './ingress';
