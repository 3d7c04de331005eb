import { clock, type TimerHandle } from '#app/platform';
import { DVR_SKIP_SECONDS, type SkipDirection } from '../dvr-skip';
import { doubleTapSeekBurst, type SeekBurst } from './burst';

/** The pause after which a run of taps is over. */
export const DVR_SKIP_SETTLE_MS = 400;

export interface DvrSkip {
  /** Identifies the content; taps meant for other content are dropped. */
  key: unknown;
  canSkip(direction: SkipDirection): boolean;
  skip(direction: SkipDirection, steps: number): void;
}

/** The part of the surface that was tapped: its outer thirds, or without a middle its halves. */
export function doubleTapSeekDirection(x: number, width: number, thirds: boolean): SkipDirection | null {
  if (width <= 0) return null;
  const zone = width / (thirds ? 3 : 2);
  if (x < zone) return 'back';
  return x >= width - zone ? 'forward' : null;
}

export interface TapSurface {
  onToggle?: (isAssisted: boolean) => void;
  onDoubleTap?: () => void;
  dvrSkip?: DvrSkip;
}

/** Gathers double taps, and skips once when they have stopped. */
export function createTapSeeker(getSurface: () => TapSurface) {
  let width = 0;
  let pending: { direction: SkipDirection; steps: number; key: unknown } | null = null;
  let shown: SeekBurst | null = null;
  let timer: TimerHandle | null = null;

  function settle(): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
    const settled = pending;
    pending = null;
    if (!settled) return;
    const { dvrSkip } = getSurface();
    if (dvrSkip && dvrSkip.key === settled.key) dvrSkip.skip(settled.direction, settled.steps);
    else doubleTapSeekBurst.clear(shown);
  }

  return {
    settle,
    setWidth(next: number) {
      width = next;
    },
    onDoubleTap(x: number) {
      const { dvrSkip, onDoubleTap } = getSurface();
      const direction = doubleTapSeekDirection(x, width, onDoubleTap !== undefined);
      if (!dvrSkip || !direction) return onDoubleTap?.();
      const isStale = pending !== null && pending.key !== dvrSkip.key;
      const isReversed = pending !== null && !isStale && pending.direction !== direction;
      // Skipping forwards at live does nothing, unless it undoes a pending step back.
      if (!dvrSkip.canSkip(direction) && !(isReversed && direction === 'forward')) return onDoubleTap?.();
      if (isStale || isReversed) settle();
      const steps = pending?.steps ?? 0;
      pending = { direction, steps: steps + 1, key: dvrSkip.key };
      doubleTapSeekBurst.push(direction, DVR_SKIP_SECONDS, steps === 0);
      shown = doubleTapSeekBurst.getSnapshot();
      if (timer !== null) clock().clearTimeout(timer);
      timer = clock().setTimeout(settle, DVR_SKIP_SETTLE_MS);
    },
  };
}
