import { clock } from '#app/platform';

/** As the app is left, the player can stop this long before the app hears of it. Nobody pauses and leaves as fast. */
const LEAVING_MS = 500;

interface PlaybackCommandsOptions {
  play(): void;
  pause(): void;
  /**
   * Called when something else started or stopped the player. Return true to adopt that as the new intent.
   */
  onOutsideChange(isPlaying: boolean): boolean;
  /** Whether commands only reach the player once the app returns. */
  areCommandsHeld(): boolean;
}

/**
 * Turns the play intent into commands, without mistaking their echoes for a new intent. Reports that cross a
 * command in flight are ignored too.
 */
export function createPlaybackCommands({
  play,
  pause,
  onOutsideChange,
  areCommandsHeld,
}: PlaybackCommandsOptions) {
  let wanted: boolean | null = null;
  let reported: boolean | null = null;
  /** Commands sent since the player's state last matched the intent. */
  let sent = 0;
  /** When a pause from outside was last adopted. */
  let pausedAt = Number.NEGATIVE_INFINITY;
  /** The last command that waits for the app's return; null if none does. */
  let held: boolean | null = null;

  function order(isPlaying: boolean): void {
    held = areCommandsHeld() ? isPlaying : null;
    if (isPlaying) play();
    else pause();
  }

  function send(): void {
    sent++;
    order(wanted === true);
  }

  function onReport(isPlaying: boolean): void {
    reported = isPlaying;
    if (isPlaying === wanted) {
      sent = 0;
    } else if (sent === 1) {
      send();
    } else if (onOutsideChange(isPlaying)) {
      wanted = isPlaying;
      sent = 0;
      if (!isPlaying) pausedAt = clock().monotonic();
      // The command that waits would undo this change on the return.
      if (held === !isPlaying) order(isPlaying);
    }
  }

  function onFalsePause(): void {
    onReport(true);
    reported = null;
  }

  return {
    follow(isWanted: boolean): void {
      if (isWanted === wanted) return;
      wanted = isWanted;
      sent = 0;
      send();
    },

    onReport,

    /** Call when the player gets another load without a command. Many engines first say "paused" then, even if it is to play. */
    onLoad(): void {
      if (wanted) sent = 1;
    },

    /** Call when the player has only stopped by itself, even if it has reported a pause. */
    onFalsePause,

    /** Call when the app is left, and the stream can't go on meanwhile. */
    onLeft(): void {
      if (reported === false && clock().monotonic() - pausedAt <= LEAVING_MS) onFalsePause();
    },

    /**
     * Call when the app is active again. What stopped because the app was left plays on; what stopped behind a dialog was
     * paused.
     */
    onActive(wasAway: boolean): void {
      held = null;
      if (reported === wanted) return;
      if (wasAway) send();
      else if (reported !== null) onReport(reported);
    },
  };
}
