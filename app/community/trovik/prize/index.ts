export { ART_BOX_STYLE, ART_PIVOT, TrovikHitEffects, TrovikPrizeArt } from './art';
export { useTrovikBreakMedia } from './break-media';
export { ART_STILL_HEIGHT_PX } from './geometry';
export { type TrovikActiveHit, useTrovikHitFeedback } from './hit-feedback';
export { TrovikPauseButton, useTrovikMotionPaused } from './pause';
export { TrovikSwingLayer, useTrovikSwingRotation } from './swing';
