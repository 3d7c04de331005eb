export { trackZibsCardCheerError, useZibsTrackingSurface } from './tracking';
