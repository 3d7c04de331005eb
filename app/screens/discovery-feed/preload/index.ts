export { feedStreamAdsMetadata } from './ads-metadata';
export { useFirstCardPreload, useNextCardPreload, warmTheatre } from './stream-preload';
export { useTheatreCodePreload } from './theatre-code';
export { useHostTheatreWarm } from './theatre-warm';
