interface PlaybackCommandsOptions {
  play(): void;
  pause(): void;
  /** Somebody else has started or stopped the player. Answers whether that is what it shall do from now on. */
  onOutsideChange(isPlaying: boolean): boolean;
}

/**
 * Turns the wish into commands, and keeps their echoes from passing for a new wish. A report that a command has crossed
 * on its way is no news either.
 */
export function createPlaybackCommands({ play, pause, onOutsideChange }: PlaybackCommandsOptions) {
  let wanted: boolean | null = null;
  let reported: boolean | null = null;
  /** Commands since the player last did as told. */
  let sent = 0;

  function send(): void {
    sent++;
    if (wanted) play();
    else pause();
  }

  return {
    follow(isWanted: boolean): void {
      if (isWanted === wanted) return;
      wanted = isWanted;
      sent = 0;
      send();
    },

    onReport(isPlaying: boolean): void {
      reported = isPlaying;
      if (isPlaying === wanted) {
        sent = 0;
      } else if (sent === 1) {
        send();
      } else if (onOutsideChange(isPlaying)) {
        wanted = isPlaying;
        sent = 0;
      }
    },

    /** The system may have stopped the player while the app wasn't seen. */
    onReturn(): void {
      if (reported !== null && reported !== wanted) send();
    },
  };
}
