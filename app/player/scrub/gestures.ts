import type { ScrubPoint } from './scrub-area';

/** A video's length and the callbacks that a scrub needs. Positions are in seconds. */
export interface ScrubSnapshot {
  duration: number;
  onSeekInteraction?(): void;
  onScrubStart(): void;
  /** Called with the dragged position; null once the finger has lifted. */
  setDragPosition(position: number | null): void;
  setSampledPosition(position: number): void;
  onScrubComplete(position: number): void;
  onScrubCancel(): void;
}

/** The handlers of a `ScrubArea` that seeks in a video of known duration. `read` is called at every step. */
export function createScrubGestures(read: () => ScrubSnapshot) {
  let isDragging = false;

  function positionAt({ x, width }: ScrubPoint): number | null {
    const { duration } = read();
    return width > 0 && duration > 0 ? Math.min(Math.max(x / width, 0), 1) * duration : null;
  }
  function start(): void {
    read().onSeekInteraction?.();
    read().onScrubStart();
  }
  function complete(position: number): void {
    read().setSampledPosition(position);
    read().onScrubComplete(position);
  }
  function endDrag(position: number | null): void {
    if (!isDragging) return;
    isDragging = false;
    read().setDragPosition(null);
    if (position === null) read().onScrubCancel();
    else complete(position);
  }

  return {
    onDrag(point: ScrubPoint): void {
      const position = positionAt(point);
      if (position === null) return;
      if (!isDragging) start();
      isDragging = true;
      read().setDragPosition(position);
    },
    onRelease: (point: ScrubPoint) => endDrag(positionAt(point)),
    /** A drag that finishes without a release was cancelled. */
    onFinish: () => endDrag(null),
    onTap(point: ScrubPoint): void {
      const position = positionAt(point);
      if (position === null) return;
      start();
      complete(position);
    },
  };
}
