export { feedStreamAdsMetadata } from './ads-metadata';
export { useFirstCardPreload, useNextCardPreload, warmTheatre } from './stream-preload';
export { useHostTheatreWarm } from './theatre-warm';
