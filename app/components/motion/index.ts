export * from './animated-title';
export * from './animation-engine';
export { Marquee, type MarqueeProps } from './marquee';
