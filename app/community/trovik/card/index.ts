export { TROVIK_EXPANDED_ART_CLEARANCE_PX, TrovikExpandedView } from './expanded-view';
export { TROVIK_BANNER_HEIGHT_PX } from './metrics';
export { TrovikHighlightRenderer } from './renderer';
