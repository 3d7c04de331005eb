export { ClipCommentsSheetSlot } from './slot';
