export {
  fetchRecapsShelfComposerAvailable,
  openCategoryRecapsShelfItem,
  openRecapsShelfComposer,
  openRecapsShelfItem,
} from './host';
export { type RecapItem, type RecapsShelfItem, toRecapItem } from './items';
export { type DrawableClip, drawableClips, drawableClipsFrom, recapAtMs, recapTitle } from './recap';
export { useRecapsShelfData } from './use-shelf-data';
