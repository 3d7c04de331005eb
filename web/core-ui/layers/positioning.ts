import {
  autoUpdate,
  flip,
  limitShift,
  type Middleware,
  type Placement,
  type Side,
  shift,
  useFloating,
} from '@floating-ui/react';
import { type RefObject, useImperativeHandle } from 'react';
import type { DialogPositioner } from '#web/platform';

export interface PositioningOptions {
  /** The preferred side. A layer that doesn't fit there flips to another. */
  placement?: Placement;
  /** Middleware of `@floating-ui/react`, such as `offset`. */
  modifiers?: Middleware[];
}

export interface AnchoredProps {
  /** The anchor element itself, not a ref object. */
  anchorRef?: HTMLElement | null;
  options?: PositioningOptions;
  positionerRef?: RefObject<DialogPositioner | null>;
}

/** The least distance between a layer and the edge of the screen, in pixels. */
export const SCREEN_MARGIN = 8;

const KEEP_ON_SCREEN = [
  // Aligned placements flip their alignment; centred ones slide instead.
  flip({ padding: SCREEN_MARGIN, crossAxis: 'alignment', fallbackAxisSideDirection: 'end' }),
  shift({ padding: SCREEN_MARGIN, limiter: limitShift() }),
];

interface PositionSettings extends AnchoredProps {
  /** Middleware that needs the final position, such as `arrow`. */
  lastModifiers: Middleware[];
  onAnchorRemoved?: () => void;
}

/** Keeps a floating element at its anchor. It observes both, so call it only in a component that mounts with the layer. */
export function useLayerPosition(settings: PositionSettings) {
  const { anchorRef, options, positionerRef, lastModifiers, onAnchorRemoved } = settings;
  const floating = useFloating({
    open: true,
    strategy: 'fixed',
    placement: options?.placement,
    elements: { reference: anchorRef },
    middleware: [...(options?.modifiers ?? []), ...KEEP_ON_SCREEN, ...lastModifiers],
    // Removing the anchor from the document counts as a resize of it.
    whileElementsMounted: (anchor, layer, update) =>
      autoUpdate(anchor, layer, () => ((anchor as Element).isConnected ? update() : onAnchorRemoved?.())),
  });
  const { update, placement } = floating;
  useImperativeHandle(positionerRef, () => ({ update }), [update]);
  return { ...floating, side: placement.split('-')[0] as Side };
}
