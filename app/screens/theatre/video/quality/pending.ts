import { clock } from '#app/platform';
import type { PlayerQualities } from '#app/player';
import type { TheatreStore } from '#app/theatre-session';

/** A change that the player confirms sooner than this never shows as pending, so the list doesn't flash. */
const SHOW_AFTER_MS = 300;
/** A player may never confirm; the viewer must get the list back. */
const GIVE_UP_AFTER_MS = 5000;

function isApplied(qualities: PlayerQualities | null, pinned: string | null): boolean {
  if (!qualities) return false;
  const { auto = true, current } = qualities;
  return pinned === null ? auto : !auto && current === pinned;
}

/** Holds `qualityPending` until the player reports the picked quality (null: automatic). Returns a cancel function. */
export function watchQualityChange(store: TheatreStore, pinned: string | null): () => void {
  const { setQualityPending } = store.getState();
  const timers = [
    clock().setTimeout(() => setQualityPending(true), SHOW_AFTER_MS),
    clock().setTimeout(stop, GIVE_UP_AFTER_MS),
  ];
  const unsubscribe = store.subscribe(stopIfApplied);
  function stop(): void {
    for (const timer of timers) clock().clearTimeout(timer);
    unsubscribe();
    setQualityPending(false);
  }
  function stopIfApplied(): void {
    if (isApplied(store.getState().qualities, pinned)) stop();
  }
  stopIfApplied();
  return stop;
}
