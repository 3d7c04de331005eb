export * from './animated-title';
export { Marquee, type MarqueeProps } from './marquee';
