export type { PlayerAnalyticsSessionInput, TheatreTrackingSource } from './input';
export { TheatreTrackingProvider, useTheatreTracking } from './tracking-provider';
