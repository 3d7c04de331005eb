import { useCallback, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { clamp, isRightToLeft } from '#app/platform';
import { useLayoutSize } from '../hooks';
import type { Rect } from './anchored-position';

type Side = 'top' | 'bottom' | 'left' | 'right';
/** The side of the anchor and, where it isn't the middle, the edge that both share. */
export type Placement = Side | `${Side}-${'start' | 'end'}`;

const OPPOSITE: Record<Side, Side> = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' };
/** The minimum distance from the layer's edges. */
export const MARGIN = 8;

export interface PlacedBeside {
  left: number;
  top: number;
  /** The side of the anchor that was chosen. */
  side: Side;
  /** Where the middle of the anchor is along the facing edge. */
  pointer: number;
}

interface PlaceInput {
  anchor: Rect;
  size: { width: number; height: number };
  /** Where the layer is, in the same coordinates as the anchor. */
  bounds: Rect;
  placement: Placement;
  gap: number;
  isRightToLeft?: boolean;
  /** Where neither side has the room, the box slides over its anchor instead of leaving the layer. */
  mayCoverAnchor?: boolean;
}

/**
 * Places a box next to its anchor, in the layer's coordinates. Flips to the other side if only that fits, and
 * stays within the layer.
 */
export function placeBeside(input: PlaceInput): PlacedBeside {
  const { anchor, size, bounds, placement, gap, isRightToLeft = false } = input;
  const [wanted, alignment] = placement.split('-') as [Side, 'start' | 'end' | undefined];
  const at = { left: anchor.x - bounds.x, top: anchor.y - bounds.y };
  const room: Record<Side, number> = {
    top: at.top,
    left: at.left,
    bottom: bounds.height - at.top - anchor.height,
    right: bounds.width - at.left - anchor.width,
  };
  const isVertical = wanted === 'top' || wanted === 'bottom';
  const needed = gap + MARGIN + (isVertical ? size.height : size.width);
  const side = room[wanted] < needed && room[OPPOSITE[wanted]] > room[wanted] ? OPPOSITE[wanted] : wanted;

  const along = (start: number, length: number, own: number, limit: number, flips: boolean) => {
    const low = start;
    const high = start + length - own;
    const ideal = alignment === undefined ? (low + high) / 2 : (alignment === 'start') !== flips ? low : high;
    return clamp(ideal, MARGIN, Math.max(MARGIN, limit - own - MARGIN));
  };
  const left = isVertical
    ? along(at.left, anchor.width, size.width, bounds.width, isRightToLeft)
    : side === 'left'
      ? at.left - gap - size.width
      : at.left + anchor.width + gap;
  const top = isVertical
    ? side === 'top'
      ? at.top - gap - size.height
      : at.top + anchor.height + gap
    : along(at.top, anchor.height, size.height, bounds.height, false);
  const pointer = isVertical ? at.left + anchor.width / 2 - left : at.top + anchor.height / 2 - top;
  const lowestTop = bounds.height - size.height - MARGIN;
  return { left, top: input.mayCoverAnchor ? clamp(top, MARGIN, lowestTop) : top, side, pointer };
}

const boundsOf = (view: HostInstance | null, onMeasured: (rect: Rect) => void) =>
  view?.measureInWindow((x, y, width, height) => onMeasured({ x, y, width, height }));

interface FloatingOptions extends Pick<PlaceInput, 'placement' | 'gap' | 'mayCoverAnchor'> {
  anchor: Rect | null;
}

/**
 * Measures a layer and its floating element, then places the element next to its anchor. The layer takes
 * `layerRef` and `onLayerLayout`; the element takes `onLayout`.
 */
export function useFloating({ anchor, ...options }: FloatingOptions) {
  const layerRef = useRef<HostInstance>(null);
  const [bounds, setBounds] = useState<Rect | null>(null);
  const { size, onLayout } = useLayoutSize();
  const onLayerLayout = useCallback(() => boundsOf(layerRef.current, setBounds), []);
  const place =
    anchor &&
    bounds &&
    size &&
    placeBeside({ ...options, anchor, bounds, size, isRightToLeft: isRightToLeft() });
  return { layerRef, onLayerLayout, onLayout, size, place };
}
