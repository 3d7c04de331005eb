import { dvrScrubGesture } from '../../dvr';
import {
  makeSlideGesture,
  resolveTopEdgeExclusionPx,
  type SlideCallbacks,
  type SlidePlatform,
  shouldClaimSlide,
} from './slide';
import {
  applyPan,
  applyPinchWithSnap,
  DEFAULT_TRANSFORM,
  deriveIsZoomed,
  hidesBars,
  keepInBounds,
  MIN_SCALE,
  widthFillSnapScale,
  type ZoomLayout,
  type ZoomTransform,
} from './zoom';

const MOVE_THRESHOLD_PX = 10;
/** The share of a change in finger distance that one move applies; evens out jitter. */
const PINCH_SMOOTHING = 0.6;

/** A finger: `x` and `y` in the player's box, the absolute ones in the window. */
export interface Finger {
  x: number;
  y: number;
  absoluteX: number;
  absoluteY: number;
}

export interface ResponderFacts {
  zoomEnabled: boolean;
  slideEnabled: boolean;
  widthFillSnapEnabled: boolean;
  layout: ZoomLayout;
  topInset: number;
}

export interface ResponderActions extends SlideCallbacks {
  /** Called on every frame of a zoom or pan. */
  setTransform(transform: ZoomTransform): void;
  /** Called with the transform to come to rest at, after a gesture. */
  settleTransform(transform: ZoomTransform): void;
}

const distanceOf = (a: Finger, b: Finger) => Math.hypot(a.x - b.x, a.y - b.y);

/** Turns the touches on the video into pinch, pan and slide. Knows no gesture library and never renders. */
export function createPlayerResponder(
  read: () => ResponderFacts,
  actions: ResponderActions,
  platform: SlidePlatform,
) {
  const slide = makeSlideGesture(actions, platform);
  let transform = DEFAULT_TRANSFORM;
  let startTransform = transform;
  /** The zoom as the viewer left it. A keyboard can leave the video less room for it. */
  let chosen = transform;
  /** Whether the viewer has filled the box with the picture. */
  let isFilled = false;
  /** Where the finger's travel counts from. Null between touches, and once a touch has been terminated. */
  let origin: Finger | null = null;
  let isGranted = false;
  let dy = 0;
  let pinch: { startDistance: number; smoothed: number; snapScale: number } | null = null;
  /** How far apart two fingers were at first. Null once they pinch. */
  let spread: number | null = null;

  function apply(next: ZoomTransform): void {
    transform = next;
    actions.setTransform(next);
  }

  function settle(next: ZoomTransform): void {
    chosen = next;
    transform = deriveIsZoomed(next) ? keepInBounds(next, read().layout) : DEFAULT_TRANSFORM;
    actions.settleTransform(transform);
  }

  function fillScale(): number {
    const { widthFillSnapEnabled, layout } = read();
    return widthFillSnapEnabled ? widthFillSnapScale(layout) : MIN_SCALE;
  }

  function zoomAbout(from: ZoomTransform, factor: number, x: number, y: number, snapScale: number): void {
    const { layout } = read();
    apply(applyPinchWithSnap(from, factor, x - layout.width / 2, y - layout.height / 2, layout, snapScale));
  }

  function movePinch(first: Finger, second: Finger): void {
    const distance = distanceOf(first, second);
    if (!pinch) {
      const startDistance = spread || distance || 1;
      spread = null;
      pinch = { startDistance, smoothed: startDistance, snapScale: fillScale() };
      startTransform = transform;
      return;
    }
    pinch.smoothed += PINCH_SMOOTHING * (distance - pinch.smoothed);
    const factor = pinch.smoothed / pinch.startDistance;
    zoomAbout(startTransform, factor, (first.x + second.x) / 2, (first.y + second.y) / 2, pinch.snapScale);
  }

  /** Whether two fingers move apart or together. The thumb that holds the phone may rest on the video while another taps. */
  function isPinching(first: Finger, second: Finger): boolean {
    const distance = distanceOf(first, second);
    spread ??= distance;
    return Math.abs(distance - spread) > MOVE_THRESHOLD_PX;
  }

  /** Grants the gesture if this move starts one. */
  function claim(first: Finger, second: Finger | undefined, dx: number, startY: number): boolean {
    if (dvrScrubGesture.active) return false;
    const { zoomEnabled, slideEnabled, topInset } = read();
    const touchCount = second ? 2 : 1;
    const conditions = { touchCount, isZoomed: deriveIsZoomed(transform), enabled: slideEnabled };
    if (second) isGranted = zoomEnabled && isPinching(first, second);
    else if (conditions.isZoomed) isGranted = Math.max(Math.abs(dx), Math.abs(dy)) > MOVE_THRESHOLD_PX;
    else {
      const topEdgeExclusionPx = resolveTopEdgeExclusionPx(topInset);
      const moveThresholdPx = MOVE_THRESHOLD_PX;
      isGranted = shouldClaimSlide({ ...conditions, dx, dy, startY, moveThresholdPx, topEdgeExclusionPx });
    }
    if (isGranted) {
      startTransform = transform;
      slide.grant(conditions);
    }
    return isGranted;
  }

  function end(): void {
    if (isGranted) {
      settle(transform);
      isFilled = hidesBars(transform, read().layout);
    }
    isGranted = false;
    origin = null;
    pinch = spread = null;
  }

  function terminate(): void {
    slide.terminate();
    // Three fingers that take a screenshot begin as a pinch, and the video would stay enlarged.
    if (isGranted) transform = startTransform;
    end();
  }

  return {
    /** Call when the first finger touches the video. */
    begin(finger: Finger): void {
      origin = finger;
      dy = 0;
    },

    /** Handles a move, and returns whether the responder owns the touch. */
    move(fingers: readonly Finger[]): boolean {
      const [first, second] = fingers;
      if (!origin || !first) return false;
      const dx = first.absoluteX - origin.absoluteX;
      dy = first.absoluteY - origin.absoluteY;
      if (!isGranted && !claim(first, second, dx, origin.absoluteY)) return false;

      const { zoomEnabled, layout } = read();
      if (second) {
        slide.terminate();
        if (zoomEnabled) movePinch(first, second);
      } else if (slide.active) {
        slide.move({ dy, touchCount: 1 });
      } else if (zoomEnabled) {
        apply(applyPan(startTransform, dx, dy, layout, fillScale()));
      }
      return true;
    },

    /** Call when one of several fingers lifts. Pan or pinch go on from here, so that the video doesn't jump. */
    lift(remaining: Finger): void {
      if (!origin) return;
      slide.terminate();
      origin = remaining;
      startTransform = transform;
      pinch = spread = null;
    },

    /** Call when the last finger lifts. */
    release(): void {
      slide.release({ dy });
      end();
    },

    /** Ends the gesture without minimizing; the fingers that are still down are ignored. */
    terminate,

    /** Zooms by one step of a mouse wheel, about a point of the box. */
    zoomBy(factor: number, x: number, y: number): void {
      if (!read().zoomEnabled || isGranted) return;
      zoomAbout(transform, factor, x, y, MIN_SCALE);
      // Small steps inwards must add up, though each alone stays below the zoom threshold.
      if (factor < 1 || deriveIsZoomed(transform)) settle(transform);
    },

    /** Keeps a zoomed video within a box that has changed its size. Back at its former size, the box shows the same part again. */
    refit: () => settle(isGranted ? transform : chosen),

    /** Zooms as the viewer had done before a reset. */
    restore: settle,

    /** Ends the gesture and the zoom, and returns the zoom if it filled the box. */
    reset(): ZoomTransform {
      terminate();
      const last = isFilled ? transform : DEFAULT_TRANSFORM;
      settle(DEFAULT_TRANSFORM);
      return last;
    },
  };
}
