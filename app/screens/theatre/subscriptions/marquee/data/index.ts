export { usePrefetchBenefitsMarquee } from './query';
export type { MarqueeBadge, MarqueeData, TierMarqueeData } from './transforms';
export { useBenefitsMarqueeData } from './use-marquee-data';
