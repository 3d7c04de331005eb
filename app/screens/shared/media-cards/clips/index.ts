export { type ClipCard, clipLandscapeThumbnailURL, portraitThumbnailURL } from './clip-card';
export { ClipsGrid, type ClipsList } from './clips-grid';
export { CLIPS_GRID_GAP, clipsGridGeometry } from './geometry';
export { PortraitClipTile } from './portrait-clip-tile';
export { useClipsPager } from './use-clips-pager';
