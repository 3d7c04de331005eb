export { ImageGlow, MetadataBackground, TILE_BORDER_COLOR, TileFillBackground } from './backgrounds';
export { ZibsBundleAnimation } from './bundle-animation';
