import { offsetFromStart, pageIndexAtOffset } from '#app/components';
import { clock, type TimerHandle } from '#app/platform';
import { SNAP_STEP } from './geometry';

const SETTLE_TOLERANCE = 1;
/** Browsers don't report the end of momentum, so a scroll has ended when its events stop for this long. */
const REST_MS = 120;

interface Strip {
  slugs: readonly string[];
  focusedSlug: string | null;
  scrollTo(x: number, isAnimated: boolean): void;
  onPreview(slug: string | null): void;
  onSelect(slug: string): void;
}

/** Distinguishes the creator's scrolls, which preview and then select a clip, from the strip's own. */
export function createStripScroll(read: () => Strip) {
  let offset = 0;
  let previewed: string | null = null;
  /** Where the strip is scrolling by itself. */
  let target: number | null = null;
  let timer: TimerHandle;
  // Two kinds of hold: a phone cancels the touch when its drag begins, and a browser reports no drags.
  const held = { touch: false, drag: false };

  const nearestIndex = () => pageIndexAtOffset(offset, SNAP_STEP, read().slugs.length);
  const offsetOf = (index: number) => offsetFromStart(index * SNAP_STEP, SNAP_STEP, read().slugs.length);
  const isAt = (x: number) => Math.abs(offset - x) <= SETTLE_TOLERANCE;

  function moveTo(index: number): void {
    const x = offsetOf(index);
    if (isAt(x) && (target === null || target === x)) return;
    target = x;
    read().scrollTo(x, true);
  }
  function preview(slug: string | null): void {
    if (slug !== previewed) read().onPreview(slug);
    previewed = slug;
  }
  function settle(): void {
    if (held.touch || held.drag) return;
    if (target !== null && isAt(target)) target = null;
    if (previewed === null) return;
    const { slugs, focusedSlug, onSelect } = read();
    const index = nearestIndex();
    const slug = slugs[index];
    preview(null);
    moveTo(index);
    if (slug !== undefined && slug !== focusedSlug) onSelect(slug);
  }
  function awaitRest(): void {
    clock().clearTimeout(timer);
    timer = clock().setTimeout(settle, REST_MS);
  }
  const hold = (kind: keyof typeof held, isHeld: boolean) => () => {
    held[kind] = isHeld;
    if (isHeld) target = null;
    else awaitRest();
  };

  return {
    /** Scrolls a clip into focus, unless the creator is scrolling. */
    follow(index: number): void {
      if (previewed === null) moveTo(index);
    },
    /** Jumps back to the focused clip after a resize, which can move the offset without any drag. */
    realign(index: number): void {
      preview(null);
      target = offsetOf(index);
      read().scrollTo(target, false);
      awaitRest();
    },
    onScroll(x: number): void {
      offset = x;
      if (target === null) preview(read().slugs[nearestIndex()] ?? null);
      awaitRest();
    },
    onTouchStart: hold('touch', true),
    onTouchEnd: hold('touch', false),
    onDragStart: hold('drag', true),
    onDragEnd: hold('drag', false),
    stop(): void {
      clock().clearTimeout(timer);
      preview(null);
    },
  };
}
