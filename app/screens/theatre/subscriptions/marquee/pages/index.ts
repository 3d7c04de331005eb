export { useMarqueeAccentColor } from './accent';
export { MarqueeChannelSupportPage, MarqueePopcornPage, MarqueeSubBadgesPage } from './animated-pages';
export { useMarqueePageHeight } from './frame';
export { MarqueeGifsPage } from './gifs-page';
export { MarqueeLegendaryEmotesPage } from './legendary-emotes-page';
export { MarqueeTierPage } from './tier-page';
