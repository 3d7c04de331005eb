import { useState } from 'react';

/** Numbers the showings of one service: `next('raid-view')` gives "raid-view-1", then "raid-view-2". */
export function createViewIds(): (prefix: string) => string {
  let count = 0;
  return (prefix) => `${prefix}-${++count}`;
}

/** A `createViewIds` counter that lives as long as the component. */
export const useViewIds = () => useState(createViewIds)[0];
