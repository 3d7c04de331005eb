import { useId } from 'react';

/** Gradients are found by id in the whole page, so each element needs one of its own. */
export const useSvgId = (prefix: string): string => `${prefix}-${useId().replace(/[^A-Za-z0-9_-]/g, '-')}`;
