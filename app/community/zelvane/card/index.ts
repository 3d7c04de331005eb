export { ZelvaneBackground } from './background';
export { ZelvaneBanner } from './banner';
export { ZelvaneHighlightRenderer } from './renderer';
