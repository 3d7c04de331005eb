export { createScrubGestures, type ScrubSnapshot } from './gestures';
export { ScrubArea, type ScrubAreaProps, type ScrubPoint, type ScrubStep } from './scrub-area';
