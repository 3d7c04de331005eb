export { ScrollableArea, type ScrollableAreaHandle } from './scrollable-area';
export { ScrollableTrigger, ScrollableTriggerOrientation } from './scrollable-trigger';
