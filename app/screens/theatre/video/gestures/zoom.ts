import { clamp } from '#app/platform';
import type { Size } from '#app/theatre-session';
import type { PictureRect } from '../../layout';

/** The video's scale about the centre of its box, and its translation in points. */
export type ZoomTransform = { scale: number; x: number; y: number };

/** The player's box, and where the unzoomed picture is in it. */
export interface ZoomLayout extends Size {
  picture: PictureRect;
}

export const DEFAULT_TRANSFORM: ZoomTransform = { scale: 1, x: 0, y: 0 };
export const MIN_SCALE = 1;
const MAX_SCALE = 5;
/** A pinch may shrink the video a little, so that the limit feels soft. */
const MIN_PINCH_SCALE = 0.85;
const ZOOMED_SCALE = 1.05;
/** A pinch within this share of the snap scale lands on it. */
const SNAP_RANGE = 0.06;

export const deriveIsZoomed = ({ scale }: ZoomTransform): boolean => scale > ZOOMED_SCALE;

/** The scale at which the picture is as wide as its box. */
export const widthFillSnapScale = ({ width, picture }: ZoomLayout): number =>
  picture.width > 0 ? Math.max(MIN_SCALE, width / picture.width) : MIN_SCALE;

/** Whether a zoom hides the bars that the box has around the picture. */
export function hidesBars({ scale }: ZoomTransform, { width, height, picture }: ZoomLayout): boolean {
  const fillScale = Math.max(width / picture.width, height / picture.height);
  return fillScale > ZOOMED_SCALE && scale >= fillScale;
}

/** Limits an offset along one axis, for a picture of `length` that starts at `start` in a box of `room`. */
function limitOffset(offset: number, scale: number, start: number, length: number, room: number): number {
  const offCentre = start + (length - room) / 2;
  const centred = 0 - offCentre * scale;
  const spare = (length * scale - room) / 2;
  if (spare > 0) return clamp(offset, centred - spare, centred + spare);
  // A picture that still fits keeps its alignment.
  return offCentre === 0 ? 0 : centred + (offCentre * 2 * spare) / (length - room);
}

/** Limits the translation so that no edge of the picture moves into the box. */
export const keepInBounds = (
  { scale, x, y }: ZoomTransform,
  { width, height, picture }: ZoomLayout,
): ZoomTransform => ({
  scale,
  x: limitOffset(x, scale, picture.x, picture.width, width),
  y: limitOffset(y, scale, picture.y, picture.height, height),
});

export function applyPan(
  start: ZoomTransform,
  dx: number,
  dy: number,
  layout: ZoomLayout,
  minScale: number,
): ZoomTransform {
  if (start.scale <= minScale) return start;
  return keepInBounds({ scale: start.scale, x: start.x + dx, y: start.y + dy }, layout);
}

/** Scales about a focal point, given from the box's centre. A `snapScale` of 1 means no snapping. */
export function applyPinchWithSnap(
  start: ZoomTransform,
  factor: number,
  focalX: number,
  focalY: number,
  layout: ZoomLayout,
  snapScale: number,
): ZoomTransform {
  const free = clamp(start.scale * factor, MIN_PINCH_SCALE, MAX_SCALE);
  const snaps = snapScale > MIN_SCALE && Math.abs(free / snapScale - 1) < SNAP_RANGE;
  const scale = snaps ? snapScale : free;
  const growth = scale / start.scale;
  const x = focalX + (start.x - focalX) * growth;
  const y = focalY + (start.y - focalY) * growth;
  return keepInBounds({ scale, x, y }, layout);
}
