/*
 * Lets components follow the viewport through matchMedia, either as a yes or no for one query or
 * as the largest breakpoint reached. Both ways subscribe through the same helper, which copes with
 * the older listener interface. The single-query hooks read the answer while rendering, whereas
 * the breakpoint hook waits for its effect.
 */
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';

export const Breakpoint = {
  Default: 'default',
  XS: 'xs',
  SM: 'sm',
  MD: 'md',
  LG: 'lg',
  XL: 'xl',
  XXL: 'xxl',
} as const;

export type Breakpoint = (typeof Breakpoint)[keyof typeof Breakpoint];

/** The minimum width of each breakpoint, largest first. The `break-` design tokens take their values from here. */
export const BREAKPOINT_WIDTHS: Readonly<Record<Breakpoint, string>> = {
  xxl: '1920px',
  xl: '1440px',
  lg: '1200px',
  md: '1024px',
  sm: '768px',
  xs: '480px',
  default: '0px',
};

/**
 * Relies on the key order of the width table; reordering that table would make useBreakpoint pick
 * a smaller match.
 */
const LARGEST_FIRST = Object.keys(BREAKPOINT_WIDTHS) as Breakpoint[];

function watchMedia(list: MediaQueryList, onChange: () => void): () => void {
  if (typeof list.addEventListener !== 'function') {
    list.addListener(onChange);
    return () => list.removeListener(onChange);
  }
  list.addEventListener('change', onChange);
  return () => list.removeEventListener('change', onChange);
}

export function useMediaQuery(query: string): boolean {
  // Kept per query, so that subscribe stays the same function and React doesn't resubscribe at
  // each render.
  const list = useMemo(() => matchMedia(query), [query]);
  const subscribe = useCallback((onChange: () => void) => watchMedia(list, onChange), [list]);
  return useSyncExternalStore(subscribe, () => list.matches);
}

const FEATURES: Readonly<Record<string, string>> = { minWidth: 'min-width', maxWidth: 'max-width' };

/** Whether the viewport meets all the given widths, which are CSS lengths. */
export function useMediaWidthQuery(widths: {
  minWidth?: string;
  maxWidth?: string;
  width?: string;
}): boolean {
  // For example, a minWidth of 600px and a maxWidth of 900px give "(min-width: 600px) and
  // (max-width: 900px)".
  const conditions = Object.entries(widths)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `(${FEATURES[key] ?? 'width'}: ${value})`);
  return useMediaQuery(conditions.join(' and '));
}

/** The largest of `breakpoints` that the viewport reaches; null before mount. The list is read only on mount. */
export function useBreakpoint(breakpoints: readonly Breakpoint[] = LARGEST_FIRST): Breakpoint | null {
  // Holds the first array, since a literal passed inline would otherwise restart the effect at
  // each render.
  const [followed] = useState(breakpoints);
  const [current, setCurrent] = useState<Breakpoint | null>(null);
  useEffect(() => {
    if (typeof matchMedia !== 'function') return;
    // Filtering the sorted list makes the caller's order irrelevant. With default and md, a width
    // of 1100px matches both and md is found first; 700px leaves only default.
    const queries = LARGEST_FIRST.filter((name) => followed.includes(name)).map((name) => ({
      name,
      list: matchMedia(`(min-width: ${BREAKPOINT_WIDTHS[name]})`),
    }));
    const update = () => setCurrent(queries.find(({ list }) => list.matches)?.name ?? null);
    const stops = queries.map(({ list }) => watchMedia(list, update));
    // Listeners report later changes only, so the present width has to be read once here.
    update();
    return () => {
      for (const stop of stops) stop();
    };
  }, [followed]);
  return current;
}
