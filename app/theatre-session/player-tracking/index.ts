export type { PlayerAnalyticsSessionInput, TheatreTrackingSource } from './input';
export { getOpenTheatreTracking, TheatreTrackingProvider, useTheatreTracking } from './tracking-provider';
