export { CorvaleRewind } from './controls';
export { CorvaleDvrScrubGradient } from './scrub-gradient';
export { CorvaleDvrUnavailableBar } from './unavailable-bar';
