import type { ScrollView } from 'react-native';

/** A scroll that hasn't moved for this long has been interrupted. */
const STILL_FRAMES = 10;

/**
 * Jumps to the offset if the running scroll is interrupted. Browsers interrupt it to bring a focused element into
 * view, and then snap to the nearest page, which can be the old one. Returns a function that stops watching.
 */
export function ensureArrival(view: ScrollView, x: number, onArrive: () => void): () => void {
  const element = view as unknown as HTMLElement;
  const distanceLeft = () => Math.abs(element.scrollLeft - x);
  let distance = Number.POSITIVE_INFINITY;
  let stillFrames = 0;

  function check(): void {
    const before = distance;
    distance = distanceLeft();
    stillFrames = distance === before ? stillFrames + 1 : 0;
    const isInterrupted = distance > before || stillFrames === STILL_FRAMES;
    if (isInterrupted) view.scrollTo({ x, animated: false });
    if (distanceLeft() < 1) onArrive();
    else if (!isInterrupted) frame = requestAnimationFrame(check);
  }

  let frame = requestAnimationFrame(check);
  return () => cancelAnimationFrame(frame);
}
