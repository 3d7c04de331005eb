export { type ClipCommentsSheetSlotProps, LoadedSheetSlot } from './slot';
