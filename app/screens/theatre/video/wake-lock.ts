interface WakeLockFacts {
  isLive: boolean;
  isPlayerPlaying: boolean;
  isChatOnly: boolean;
  /** Small, over another screen of the app. */
  isTheatreDocked: boolean;
}

/** Whether the screen stays on: for who watches live, and for who reads the chat alone. */
export const theatreHoldsWakeLock = (facts: WakeLockFacts): boolean =>
  facts.isLive && (facts.isPlayerPlaying || (facts.isChatOnly && !facts.isTheatreDocked));
