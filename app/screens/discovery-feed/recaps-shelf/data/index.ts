export { openCategoryRecapsShelfItem, openRecapsShelfItem } from './host';
export { type RecapItem, type RecapsShelfItem, toRecapItem } from './items';
export { type DrawableClip, drawableClips, drawableClipsFrom, recapAtMs, recapTitle } from './recap';
export { useRecapEditorAvailability } from './use-editor-availability';
export { useOpenRecapEditor } from './use-recap-editor';
export { useRecapsShelfData } from './use-shelf-data';
