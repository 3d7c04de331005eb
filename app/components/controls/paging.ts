import { Platform } from 'react-native';
import { isRightToLeft } from '#app/platform';

/**
 * Converts between a scroll offset and the distance from the start edge, in either direction. In
 * right-to-left layouts phones count from the left, while browsers count negatively from the start.
 */
export function offsetFromStart(offset: number, pageWidth: number, pageCount: number): number {
  if (!isRightToLeft()) return offset;
  return Platform.OS === 'web' ? -offset : (pageCount - 1) * pageWidth - offset;
}

const clampPage = (page: number, pageCount: number) => Math.max(0, Math.min(page, pageCount - 1));

/** How far, in pages, Android's offset of a page can be from its edge: it is counted in pixels, and rounded. */
const ROUNDING = 0.0001;

/** Which pages can be seen at an offset, or will be within the look-ahead. The first page is at the start edge. */
export function visibleLogicalPageRange(
  offset: number,
  pageWidth: number,
  pageCount: number,
  lookahead: number,
): { first: number; last: number } {
  if (pageWidth <= 0) return { first: 0, last: 0 };
  const start = offsetFromStart(offset, pageWidth, pageCount);
  return {
    first: clampPage(Math.floor((start - lookahead) / pageWidth + ROUNDING), pageCount),
    last: clampPage(Math.ceil((start + lookahead) / pageWidth - ROUNDING), pageCount),
  };
}

export function pageIndexAtOffset(offset: number, pageWidth: number, pageCount: number): number {
  if (pageWidth <= 0) return 0;
  return clampPage(Math.round(offsetFromStart(offset, pageWidth, pageCount) / pageWidth), pageCount);
}
