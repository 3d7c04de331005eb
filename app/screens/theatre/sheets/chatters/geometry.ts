/*
 * Computes the offset and length of each list cell from a few measured heights, so that the list
 * need not measure every row. The hook stores heights by key, rebuilds the section placements when
 * the sections or heights change, and answers lookups by flat cell index. That index must count
 * cells as the roster lays them out: header, rows, divider, section after section.
 */
import { useCallback, useMemo, useState } from 'react';
import type { DisplayedSection } from './sections';

/**
 * Shares one map with the header keys, which cannot clash with it because they begin with
 * "header:".
 */
export const ROW_HEIGHT_KEY = 'row';
export const DEFAULT_ROW_HEIGHT = 44;
export const DIVIDER_HEIGHT = 1;
/**
 * Stands in until the header has been measured in its current state.
 */
const DEFAULT_HEADER_HEIGHT = 80;
/** Smaller changes of a measured height are layout jitter. */
const TOLERANCE = 0.5;

type Section = Pick<DisplayedSection, 'identifier' | 'expanded' | 'data'>;
type Heights = ReadonlyMap<string, number>;

/**
 * Open and shut have separate keys, so toggling back finds the height measured earlier.
 */
export const headerHeightKey = ({ identifier, expanded }: Section): string =>
  `header:${identifier}:${expanded ? 'open' : 'shut'}`;

export const dividerPaddingBottom = (spacing: number, expanded: boolean): number => (expanded ? spacing : 0);

/** Places each section's cells: a header, its rows, and a divider as the footer. */
export function buildRosterGeometry(sections: readonly Section[], measured: Heights, dividerSpacing: number) {
  const rowHeight = measured.get(ROW_HEIGHT_KEY) ?? DEFAULT_ROW_HEIGHT;
  let headerIndex = 0;
  let offset = 0;
  const placed = sections.map((section) => {
    const headerHeight = measured.get(headerHeightKey(section)) ?? DEFAULT_HEADER_HEIGHT;
    const footerHeight = DIVIDER_HEIGHT + dividerPaddingBottom(dividerSpacing, section.expanded);
    const rowCount = section.data.length;
    const place = { headerIndex, headerHeight, rowCount, rowHeight, footerHeight, offset };
    // The 2 stands for the header and the footer, which exist even when a section has no rows.
    headerIndex += rowCount + 2;
    offset += headerHeight + rowCount * rowHeight + footerHeight;
    return place;
  });
  return { sections: placed, total: offset };
}

export type RosterGeometry = ReturnType<typeof buildRosterGeometry>;

export function cellLayoutAt({ sections, total }: RosterGeometry, index: number) {
  for (const { headerIndex, headerHeight, rowCount, rowHeight, footerHeight, offset } of sections) {
    // Position within the section: 0 is the header, 1 to rowCount are rows, rowCount + 1 is the
    // footer. It is never negative for a valid index, since an earlier section would have
    // returned. In a collapsed section, 1 is the footer, directly below the header.
    const row = index - headerIndex;
    if (row === 0) return { length: headerHeight, offset, index };
    if (row > rowCount + 1) continue;
    const length = row <= rowCount ? rowHeight : footerHeight;
    return { length, offset: offset + headerHeight + (row - 1) * rowHeight, index };
  }
  // Past the last cell, or with no sections: an empty cell at the very end.
  return { length: 0, offset: total, index };
}

/** The size of every cell, from one measured row and each section's measured header. */
export function useChattersCellGeometry(sections: readonly Section[], dividerSpacing: number) {
  const [measured, setMeasured] = useState<Heights>(() => new Map());
  const geometry = useMemo(
    () => buildRosterGeometry(sections, measured, dividerSpacing),
    [sections, measured, dividerSpacing],
  );
  const getItemLayout = useCallback(
    (_data: unknown, index: number) => cellLayoutAt(geometry, index),
    [geometry],
  );
  const measureCell = useCallback((key: string, height: number) => {
    // The updater form keeps several measurements made in one batch from overwriting each other.
    // Returning the same map lets React skip the update, while a new map rebuilds the geometry.
    setMeasured((heights) => {
      const known = heights.get(key);
      return known !== undefined && Math.abs(known - height) < TOLERANCE
        ? heights
        : new Map(heights).set(key, height);
    });
  }, []);
  return { getItemLayout, measureCell, needsRowHeight: !measured.has(ROW_HEIGHT_KEY) };
}
