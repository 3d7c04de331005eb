export { FeedClipShareSheetSlot } from './slot';
