export { ZelvaneBanner } from './banner';
export { ZelvaneHighlightRenderer } from './renderer';
