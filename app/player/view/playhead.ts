import type { ProgressEvent } from './native-view';

/** A report this close to a seek's target shows that the seek has arrived. */
const LANDED_SECONDS = 2;
/** A seek can end on a key frame this far from its target. */
const KEY_FRAME_SECONDS = 10;
/** A seek is lost when this many reports show playback elsewhere. A slow one shows the same position again and again. */
const MAX_REPORTS_ELSEWHERE = 10;

/**
 * Keeps the viewer's place in a video. A player view begins each load at the start, and reports old positions while it
 * seeks. So this takes it back after a reload, lets a seek wait for a load, and tells which reports to believe.
 */
export function createPlayhead(seekView: (seconds: number) => void) {
  let video: string | null = null;
  let position = 0;
  /** Where the view is on its way to. */
  let target: number | null = null;
  /** Where it was on its way to before, if the latest seek has overtaken another. */
  let overtaken: number | null = null;
  let isReady = false;
  /** Whether the previous load may still report once more. */
  let mayBeLate = false;
  let elsewhere = 0;
  let reportsElsewhere = 0;

  function arriveAt(seconds: number): void {
    position = seconds;
    target = overtaken = null;
    reportsElsewhere = 0;
  }

  return {
    /** Call when a view begins a load. Another `key` is another video. */
    onLoad(key: string): void {
      isReady = false;
      mayBeLate = position > LANDED_SECONDS;
      if (video !== null && video !== key) arriveAt(0);
      video = key;
      if (position > 0) target ??= position;
    },

    /** Call when the load has a picture, also if it is paused. */
    onReady(): void {
      if (isReady) return;
      isReady = true;
      if (target !== null && target > LANDED_SECONDS) seekView(target);
    },

    seek(seconds: number): void {
      overtaken = target;
      target = seconds;
      reportsElsewhere = 0;
      if (isReady) seekView(seconds);
    },

    onSeekCompleted(event: { position: number }): void {
      // A load gets no seek until it is ready. An earlier report is of the previous load, whose seek was dropped.
      if (!isReady || target === null) return;
      const distance = Math.abs(event.position - target);
      // Many engines also report the end of a seek that was overtaken, as when the viewer skips back several times.
      const isOvertaken = overtaken !== null && Math.abs(event.position - overtaken) < distance;
      if (distance <= KEY_FRAME_SECONDS && !isOvertaken) arriveAt(event.position);
    },

    /** Returns whether a report shows where the viewer is. */
    accept(report: ProgressEvent): boolean {
      // A live stream has no length, and neither has a video that is still loading.
      if (!(report.duration > 0)) return target === null;
      // A load begins at the start. This report left the view before it got the new load, and would pass for the way back to
      // the viewer's place.
      if (mayBeLate && !isReady && report.position > LANDED_SECONDS) {
        mayBeLate = false;
        return false;
      }
      if (target !== null && Math.abs(report.position - target) > LANDED_SECONDS) {
        if (!isReady) seekView(target);
        isReady = true;
        if (report.position !== elsewhere) reportsElsewhere++;
        elsewhere = report.position;
        if (reportsElsewhere <= MAX_REPORTS_ELSEWHERE) return false;
      }
      isReady = true;
      arriveAt(report.position);
      return true;
    },
  };
}
