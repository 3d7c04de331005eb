import { useId } from 'react';

/** An id for an SVG gradient. Gradients are found by id in the whole page, so each element needs its own. */
export const useSvgId = (prefix: string): string => `${prefix}-${useId().replace(/[^A-Za-z0-9_-]/g, '-')}`;
