import type { ScrollViewInstance } from 'react-native';

/** Whether `onArrive` is called. Otherwise the first scroll event at the target ends a move. */
export const REPORTS_ARRIVAL = true;

/** A pager that hasn't moved for this long rests. */
const STILL_FRAMES = 10;

/**
 * Jumps to the offset if something else scrolls the pager. Browsers interrupt a scroll to bring a focused element into
 * view, and snap back to the page they came from if the layout changes just after it. So `onArrive` is called once the
 * pager rests. Returns a function that stops watching.
 */
export function ensureArrival(view: ScrollViewInstance, x: number, onArrive: () => void): () => void {
  const element = view as unknown as HTMLElement;
  let distance = Number.POSITIVE_INFINITY;
  let stillFrames = 0;
  // The tests wait until a pager has arrived.
  element.dataset.moving = 'true';

  function end(): void {
    delete element.dataset.moving;
    cancelAnimationFrame(frame);
  }

  function check(): void {
    const before = distance;
    distance = Math.abs(element.scrollLeft - x);
    stillFrames = distance === before ? stillFrames + 1 : 0;
    const isThere = distance < 1;
    // A hidden pager never gets there.
    if (stillFrames === (isThere ? STILL_FRAMES : 2 * STILL_FRAMES)) {
      end();
      onArrive();
      return;
    }
    const isInterrupted = distance > before || stillFrames === STILL_FRAMES;
    if (!isThere && isInterrupted) view.scrollTo({ x, animated: false });
    frame = requestAnimationFrame(check);
  }

  let frame = requestAnimationFrame(check);
  return end;
}
