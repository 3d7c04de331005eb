export { CLIP_SCRUBBER_TOUCH_HEIGHT, ClipScrubber } from './scrubber';
