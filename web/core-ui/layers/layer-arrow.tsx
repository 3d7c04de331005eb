import type { Side } from '@floating-ui/react';
import { clsx } from 'clsx';
import { createContext, type HTMLAttributes, type Ref, use } from 'react';
import { colorToken, useIsOverlay } from '../theme';
import styles from './layers.module.css';

/** How far a `LayerArrow` stands out from its layer, in pixels. */
export const arrowSize = 10;

/** The space between arrow and rounded corners. It is larger at top and bottom: the arrow is measured unrotated. */
export const ARROW_PADDING = { left: 8, right: 8, top: 23, bottom: 23 };

interface ArrowPosition {
  ref?: Ref<HTMLDivElement>;
  /** The side of the anchor that the layer is on. */
  side: Side;
  x?: number;
  y?: number;
}

export const ArrowPositionContext = createContext<ArrowPosition>({ side: 'bottom' });

export interface LayerArrowProps extends HTMLAttributes<HTMLDivElement> {
  fill?: string;
}

/** The curved arrow that points from a `DialogLayer` to its anchor. */
export function LayerArrow({ fill, className, style, ...rest }: LayerArrowProps) {
  const { ref, side, x, y } = use(ArrowPositionContext);
  const color = useIsOverlay() ? 'color-background-overlay-alt' : 'color-background-ftue-tooltip';
  return (
    <div
      {...rest}
      ref={ref}
      className={clsx('vx-layer-arrow', styles.arrow, className)}
      data-side={side}
      style={{ left: x, top: y, ...style }}
    >
      {/* The shape runs 1 px into the layer, to cover its border. */}
      <svg
        aria-hidden="true"
        width={40}
        height={arrowSize}
        overflow="visible"
        style={{ fill: fill ?? colorToken(color) }}
      >
        <path d="M0 11v-1c8 0 11-2.5 17-8.5a4.2 4.2 0 0 1 6 0C29 7.5 32 10 40 10v1z" />
        <path className={styles.arrowEdge} d="M0 10.5c8 0 11-3 17-9a4.2 4.2 0 0 1 6 0c6 6 9 9 17 9" />
      </svg>
    </div>
  );
}
