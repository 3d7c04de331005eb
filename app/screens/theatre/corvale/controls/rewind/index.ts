export { CorvaleRewind } from './controls';
export { SCRUBBER_GRAB_HEIGHT } from './geometry';
export { CorvaleDvrScrubGradient } from './scrub-gradient';
export { CorvaleDvrUnavailableBar } from './unavailable-bar';
