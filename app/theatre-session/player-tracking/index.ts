export type { PlayerAnalyticsSessionInput, TheatreTrackingSource } from './input';
export * from './tracking-provider';
export * from './tracking-store';
