export { AdCountdown } from './countdown';
export { TheatreAdOverlay, type TheatreAdOverlayProps } from './theatre-ad-overlay';
