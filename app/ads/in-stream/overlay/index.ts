export { TheatreAdOverlay, type TheatreAdOverlayProps } from './theatre-ad-overlay';
