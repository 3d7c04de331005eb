import type { ClipHoldMode } from './hold';

const HOLD_RATE = 2;

export interface ClipPlaybackInputs {
  isActive: boolean;
  /** Whether the card is about to become active, and may prepare its first frame. */
  warmFirstFrame: boolean;
  feedVisible: boolean;
  disableAutoplay: boolean;
  /** Whether the viewer has started the clip by a tap. */
  isTapped: boolean;
  userPaused: boolean;
  holdMode: ClipHoldMode;
  isScrubbing: boolean;
  /** Whether a sheet covers the feed. */
  isObstructed: boolean;
}

/** Decides whether a clip's player is mounted, whether it plays, and at what rate. */
export function resolveClipPlayback(inputs: ClipPlaybackInputs) {
  const { isActive, holdMode } = inputs;
  const mayStart = !inputs.disableAutoplay || inputs.isTapped;
  const isMounted = mayStart && (isActive ? inputs.feedVisible : inputs.warmFirstFrame);
  const isHeldBack = inputs.userPaused || holdMode === 'pause' || inputs.isScrubbing || inputs.isObstructed;
  return {
    isMounted,
    shouldPlay: isMounted && isActive && !isHeldBack,
    rate: holdMode === 'speed' ? HOLD_RATE : 1,
  };
}
