/** A release further down than this minimizes the theatre. */
export const MINIMIZE_THRESHOLD_PX = 100;
/** The furthest that the theatre follows the finger on iOS. */
export const IOS_MAX_SPRING_PX = 50;
const RUBBER_BAND_SCALE_PX = 80;
/** Drags from the screen's top edge belong to the system's notification shade. */
export const TOP_EDGE_EXCLUSION_MIN_PX = 20;

export type SlidePlatform = 'ios' | 'android';

/** The theatre's offset for a drag of `dy`: the same distance on Android, a rubber band on iOS. */
export function slideFollowY(dy: number, platform: SlidePlatform = 'ios'): number {
  if (dy <= 0) return 0;
  return platform === 'android' ? dy : IOS_MAX_SPRING_PX * (1 - Math.exp(-dy / RUBBER_BAND_SCALE_PX));
}

/** Maps the offset to the backdrop's opacity: clear where a release would minimize. */
export const slideBackdropOpacityRange = (platform: SlidePlatform = 'ios') => ({
  inputRange: [0, slideFollowY(MINIMIZE_THRESHOLD_PX, platform)],
  outputRange: [1, 0],
});

export const shouldMinimizeOnRelease = (dy: number): boolean => dy > MINIMIZE_THRESHOLD_PX;

export const resolveTopEdgeExclusionPx = (topInset: number): number =>
  Math.max(topInset, TOP_EDGE_EXCLUSION_MIN_PX);

export const resolveSlideEnabled = (facts: { ageVerificationPresenting: boolean }): boolean =>
  !facts.ageVerificationPresenting;

interface SlideConditions {
  touchCount: number;
  isZoomed: boolean;
  enabled: boolean;
}

export interface SlideClaim extends SlideConditions {
  dx: number;
  dy: number;
  startY: number;
  moveThresholdPx: number;
  topEdgeExclusionPx: number;
}

const maySlide = ({ enabled, isZoomed, touchCount }: SlideConditions) =>
  enabled && !isZoomed && touchCount < 2;

/** Whether a move starts the slide: one finger, mostly downwards. */
export function shouldClaimSlide(claim: SlideClaim): boolean {
  const { dx, dy, startY, moveThresholdPx, topEdgeExclusionPx } = claim;
  return maySlide(claim) && startY >= topEdgeExclusionPx && dy > moveThresholdPx && dy > Math.abs(dx);
}

export interface SlideCallbacks {
  setFollow(offset: number): void;
  /** Returns whether the theatre was minimized. */
  minimize(): boolean;
  springBack(): void;
}

/** The slide that minimizes the theatre, from grant to release. */
export function makeSlideGesture(callbacks: SlideCallbacks, platform: SlidePlatform = 'ios') {
  let active = false;
  return {
    get active() {
      return active;
    },
    grant(conditions: SlideConditions): void {
      active = maySlide(conditions);
    },
    move({ dy, touchCount }: { dy: number; touchCount: number }): void {
      if (active && touchCount < 2) callbacks.setFollow(slideFollowY(dy, platform));
    },
    release({ dy }: { dy: number }): void {
      if (!active) return;
      active = false;
      if (!shouldMinimizeOnRelease(dy)) callbacks.springBack();
      else if (!callbacks.minimize()) callbacks.setFollow(0);
    },
    terminate(): void {
      if (!active) return;
      active = false;
      callbacks.springBack();
    },
  };
}
