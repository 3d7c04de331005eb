export { TheatreSessionHighlights } from './session-highlights';
