import { useId } from 'react';

/** An id for an SVG gradient. Gradients are found by id in the whole page, so each element needs its own. */
export const useSvgId = (prefix: string): string => `${prefix}-${useId().replace(/[^A-Za-z0-9_-]/g, '-')}`;

/**
 * For an `Svg` that fills its parent with shapes in percentages. Without a view box, a phone keeps those shapes at the size
 * that they were first drawn in.
 */
export const SVG_FILL = {
  width: '100%',
  height: '100%',
  viewBox: '0 0 100 100',
  preserveAspectRatio: 'none',
} as const;
