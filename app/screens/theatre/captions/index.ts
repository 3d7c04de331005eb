export { TheatreCaptionOverlayHost } from './overlay-host';
