import type { LandscapeCutoutSide } from '#app/host';
import { clamp } from '#app/platform';
import type { ChatOverlayPosition } from '#app/settings';

export const OVERLAY_ACTION_EDGE_MARGIN = 12;
export const ACTION_SIZE = 44;
export const ACTION_GAP = 8;
/** From the video's middle to the outer edge of the player's buttons beside it. */
const PLAYER_BUTTONS = 88;
const BOX_EDGE_MARGIN = 12;
const BOX_WIDTH_FRACTION = 0.3;
/** Keeps the box below the top rows of the player's controls. */
const TOP_FRACTION = 0.21;

export interface ScreenEdges {
  cutoutSide: LandscapeCutoutSide;
  insets: { left: number; right: number; bottom: number };
}

/** Where the box's edges may lie, in points of the stage. */
export interface DragBounds {
  leftBound: number;
  rightBound: number;
  topBound: number;
  bottomBound: number;
  chatBoxWidth: number;
}

export interface Point {
  x: number;
  y: number;
}

/** Phones report an inset on both sides, though only the side of the cutout needs it. */
function sideMargin(side: 'left' | 'right', margin: number, { cutoutSide, insets }: ScreenEdges): number {
  return cutoutSide === 'none' || cutoutSide === side ? Math.max(margin, insets[side]) : margin;
}

/** The padding that keeps the action buttons clear of the screen's edges. */
export function resolveOverlayActionMargins({
  buttonsOnRight,
  ...edges
}: ScreenEdges & { buttonsOnRight: boolean }) {
  const margin = OVERLAY_ACTION_EDGE_MARGIN;
  return {
    paddingRight: buttonsOnRight ? sideMargin('right', margin, edges) : margin,
    paddingLeft: buttonsOnRight ? margin : sideMargin('left', margin, edges),
    paddingBottom: margin + edges.insets.bottom,
  };
}

/** How many action buttons fit between the screen's edge and the player's buttons. */
export const countActionsBesidePlayer = (stageWidth: number, edgeMargin: number): number =>
  Math.max(
    1,
    Math.floor((stageWidth / 2 - PLAYER_BUTTONS - edgeMargin + ACTION_GAP) / (ACTION_SIZE + ACTION_GAP)),
  );

interface DragStage extends ScreenEdges {
  width: number;
  height: number;
  /** The width of the black bar on each side of the picture. */
  pillarbox?: number;
}

export function computeDragBounds(stage: DragStage): DragBounds {
  const { width, height, insets, pillarbox = 0 } = stage;
  const chatBoxWidth = width * BOX_WIDTH_FRACTION;
  // Text that runs over the picture's edge is hard to read. A wide bar takes the box, and leaves the picture free.
  const pictureMargin = pillarbox < chatBoxWidth / 2 ? pillarbox + BOX_EDGE_MARGIN : 0;
  const marginOn = (side: 'left' | 'right') =>
    Math.max(pictureMargin, sideMargin(side, BOX_EDGE_MARGIN, stage));
  return {
    leftBound: marginOn('left'),
    rightBound: width - marginOn('right'),
    topBound: height * TOP_FRACTION,
    bottomBound: height - (BOX_EDGE_MARGIN + Math.max(0, insets.bottom)),
    chatBoxWidth,
  };
}

/** The left edge of a box that rests on one side. */
export const restingX = (bounds: DragBounds, isOnRight: boolean): number =>
  isOnRight ? bounds.rightBound - bounds.chatBoxWidth : bounds.leftBound;

/** How far a finger may stray up or down while it moves the box to the other side. */
const WOBBLE = 24;

/** Where the box was before it was dragged. The overlay lifts it above the controls, and lowers it below a pill. */
export interface BoxRest {
  y: number;
  /** The topmost and the lowest place that it had then. */
  highest: number;
  lowest: number;
  stored: ChatOverlayPosition;
}

/** Snaps a dropped box to the nearer side, inside the bounds. Moved sideways only, it keeps its stored height. */
export function resolveDrop(drop: Point, bounds: DragBounds, boxHeight: number, rest: BoxRest) {
  const isOnRight = drop.x > (restingX(bounds, false) + restingX(bounds, true)) / 2;
  const x = restingX(bounds, isOnRight);
  if (Math.abs(drop.y - rest.y) <= WOBBLE) return { isOnRight, position: { ...rest.stored, x } };
  const wasAtBottom = drop.y >= rest.lowest;
  const verticalPreset = wasAtBottom ? 'bottom' : drop.y <= rest.highest ? 'top' : null;
  const y = {
    top: bounds.topBound,
    bottom: bounds.bottomBound - boxHeight,
    free: drop.y,
  }[verticalPreset ?? 'free'];
  const position: ChatOverlayPosition = { x, y, wasAtBottom, verticalPreset };
  return { isOnRight, position };
}

/** The top of a stored box within the current bounds. A box that was never moved rests at the bottom. */
export function restoreY(stored: ChatOverlayPosition, bounds: DragBounds, boxHeight: number): number {
  const { topBound } = bounds;
  const lowest = Math.max(topBound, bounds.bottomBound - boxHeight);
  if (stored.verticalPreset === 'top') return topBound;
  if (stored.verticalPreset === 'bottom' || stored.wasAtBottom) return lowest;
  if (stored.y >= 0) return clamp(stored.y, topBound, lowest);
  const percent = typeof stored.verticalPercent === 'number' ? clamp(stored.verticalPercent, 0, 100) : 100;
  return topBound + ((lowest - topBound) * percent) / 100;
}
