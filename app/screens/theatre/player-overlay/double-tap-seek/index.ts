export { doubleTapSeekBurst } from './burst';
export { DoubleTapSeekFeedbackLayer } from './feedback';
export type { DvrSkip } from './tap-seeker';
export { useVideoDoubleTap } from './use-video-double-tap';
