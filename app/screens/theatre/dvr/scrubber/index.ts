export { clampFraction, percent } from './fraction';
export { ScrubArea, type ScrubPoint } from './scrub-area';
export { seekBarAccessibilityValue, useDvrSpokenSeek, useHeldSpokenValue } from './spoken-value';
export { announceSeekStep, vodElapsedLabel, vodRemainingLabel, vodScrubberValueText } from './texts';
