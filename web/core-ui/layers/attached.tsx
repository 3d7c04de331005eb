/*
 * Places a box beside its nearest positioned ancestor with absolute positioning. A direction picks
 * a ready-made set of insets and margins, the offsets then override single margins, and the
 * caller's own `style` has the last word. The balloon variant puts a bordered box in such a place
 * and hides it with `display`, so its content keeps its state while closed.
 */
import type { CSSProperties, HTMLAttributes } from 'react';
import { LayoutBox } from '../layout';
import { token, type ValueOf } from '../theme';
import { BalloonWrapperComponent, type BalloonWrapperProps } from './balloon';

export const AttachedDirection = {
  Top: 'top',
  Bottom: 'bottom',
  Left: 'left',
  Right: 'right',
  TopLeft: 'top-left',
  TopRight: 'top-right',
  BottomRight: 'bottom-right',
  BottomLeft: 'bottom-left',
  TopCenter: 'top-center',
  BottomCenter: 'bottom-center',
  LeftCenter: 'left-center',
  RightCenter: 'right-center',
} as const;
export type AttachedDirection = ValueOf<typeof AttachedDirection>;

const GAP = 8;

// Logical like the margins, so that the gap stays between parent and attachment in right-to-left pages.
const ABOVE = { bottom: '100%', marginBlockEnd: GAP };
const BELOW = { top: '100%', marginBlockStart: GAP };
const BEFORE = { insetInlineEnd: '100%', marginInlineEnd: GAP };
const AFTER = { insetInlineStart: '100%', marginInlineStart: GAP };
/**
 * The left edge goes to the parent's middle, then the transform pulls the box back by half its own
 * width: a 100 px box in a 300 px parent starts at 150 - 50 = 100 px.
 */
const CENTER_X = { left: '50%', transform: 'translateX(-50%)' };
const CENTER_Y = { top: '50%', transform: 'translateY(-50%)' };

const PLACES: Record<AttachedDirection, CSSProperties> = {
  top: { ...ABOVE, insetInlineStart: 0 },
  bottom: { ...BELOW, insetInlineStart: 0 },
  left: { ...BEFORE, top: 0 },
  right: { ...AFTER, top: 0 },
  'top-left': { ...ABOVE, insetInlineStart: 0 },
  'top-right': { ...ABOVE, insetInlineEnd: 0 },
  'bottom-right': { ...BELOW, insetInlineEnd: 0 },
  'bottom-left': { ...BELOW, insetInlineStart: 0 },
  'top-center': { ...ABOVE, ...CENTER_X },
  'bottom-center': { ...BELOW, ...CENTER_X },
  'left-center': { ...BEFORE, ...CENTER_Y },
  'right-center': { ...AFTER, ...CENTER_Y },
};

const OFFSET_X_AT_END: AttachedDirection[] = [
  'left',
  'left-center',
  'top-left',
  'top-right',
  'bottom-left',
  'bottom-right',
];

interface AttachedPlace {
  direction?: AttachedDirection;
  /** The content's offsets as CSS lengths. On the side that faces the parent they replace the gap. */
  offsetX?: string;
  offsetY?: string;
}

/** Places its content beside the nearest positioned ancestor, by CSS alone: it never flips. */
export function Attached({
  direction = 'bottom',
  offsetX,
  offsetY,
  style,
  ...rest
}: AttachedPlace & HTMLAttributes<HTMLDivElement>) {
  // An offset replaces the gap only if it lands on the margin that holds it: at 'left', an
  // `offsetX` of '12px' overwrites the 8 px `marginInlineEnd`. At 'right' the gap is in
  // `marginInlineStart`.
  const marginX = OFFSET_X_AT_END.includes(direction) ? 'marginInlineEnd' : 'marginInlineStart';
  const marginY = direction.startsWith('top') ? 'marginBlockEnd' : 'marginBlockStart';
  return (
    <div
      {...rest}
      style={{
        position: 'absolute',
        zIndex: token('z-index-balloon'),
        ...PLACES[direction],
        ...(offsetX && { [marginX]: offsetX }),
        ...(offsetY && { [marginY]: offsetY }),
        ...style,
      }}
    />
  );
}

export interface AttachedBalloonProps extends AttachedPlace, BalloonWrapperProps {
  /** Whether the balloon shows. A hidden one stays mounted. */
  show?: boolean;
}

export function AttachedBalloon({
  show,
  direction,
  offsetX,
  offsetY,
  'aria-label': label,
  ...rest
}: AttachedBalloonProps) {
  // `rest` goes to the inner box, so a `style` passed here reaches the balloon and not its
  // placement. The label goes to the outer element, which has the dialog role that it names.
  return (
    <LayoutBox display={show ? 'block' : 'none'}>
      <Attached direction={direction} offsetX={offsetX} offsetY={offsetY} role="dialog" aria-label={label}>
        <BalloonWrapperComponent {...rest} />
      </Attached>
    </LayoutBox>
  );
}
