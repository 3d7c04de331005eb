export { GIF_GAP, type PackedGif, packColumns } from './pack-columns';
export type { GifItem } from './provider';
export { type GifSearchState, useGifSearch } from './use-gif-search';
