interface WakeLockFacts {
  hasVideo: boolean;
  isPlayerPlaying: boolean;
  isChatOnly: boolean;
  /** Whether the theatre is a small player over another screen of the app. */
  isTheatreDocked: boolean;
}

/** Whether to keep the screen awake: while watching, or in chat-only mode. */
export const theatreHoldsWakeLock = (facts: WakeLockFacts): boolean =>
  facts.hasVideo && (facts.isPlayerPlaying || (facts.isChatOnly && !facts.isTheatreDocked));
