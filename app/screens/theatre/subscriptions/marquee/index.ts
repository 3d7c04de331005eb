export { BenefitsMarquee } from './benefits-marquee';
export { MarqueeChannelSupportPage, useMarqueeAccentColor } from './pages';
