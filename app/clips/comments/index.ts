export { ClipCommentsButtonWithLiveUpdates } from './button';
export { isClipCommentsSheetEnabled, useClipCommentsIngress } from './ingress';
export { ClipCommentsSheetSlot } from './sheet-slot';
