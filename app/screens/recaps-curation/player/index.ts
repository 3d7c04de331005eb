export { RecapsCurationPlayerCarousel } from './carousel';
