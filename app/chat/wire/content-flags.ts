import type { ContentCategory, ContentFlagRange } from '../events';
import { parseRange } from './tags';

const CATEGORIES = new Set(['A', 'I', 'P', 'S']);
/** Flags at or below this level are too uncertain to act on. */
const HIGHEST_IGNORED_LEVEL = 4;

export const NO_CONTENT_FLAGS: ReadonlySet<ContentCategory> = new Set();
export const NO_FLAG_RANGES: readonly ContentFlagRange[] = Object.freeze([]);

/**
 * Reads the entries of a "flags" tag such as "4-9:A.6/P.5": a range, then the categories found there and their levels.
 */
function* readEntries(tag: string): Generator<{ range: string; categories: Set<ContentCategory> }> {
  for (const entry of tag.split(',')) {
    const colon = entry.indexOf(':');
    if (colon < 0) continue;
    const categories = new Set<ContentCategory>();
    for (const piece of entry.slice(colon + 1).split('/')) {
      const dot = piece.indexOf('.');
      const level = dot < 0 ? 0 : Number(piece.slice(dot + 1));
      const isFound = Number.isFinite(level) && level > HIGHEST_IGNORED_LEVEL;
      const category = piece.slice(0, dot);
      if (isFound && CATEGORIES.has(category)) categories.add(category as ContentCategory);
    }
    yield { range: entry.slice(0, colon), categories };
  }
}

/** Every category found anywhere in the message, whatever its range says. */
export function parseContentFlags(tag: string | undefined): ReadonlySet<ContentCategory> {
  if (!tag) return NO_CONTENT_FLAGS;
  const found = new Set<ContentCategory>();
  for (const { categories } of readEntries(tag)) for (const category of categories) found.add(category);
  return found;
}

export function parseContentFlagRanges(tag: string | undefined): readonly ContentFlagRange[] {
  if (!tag) return NO_FLAG_RANGES;
  const ranges: ContentFlagRange[] = [];
  for (const { range, categories } of readEntries(tag)) {
    const at = categories.size > 0 ? parseRange(range) : null;
    if (at) ranges.push({ ...at, categories });
  }
  return ranges;
}
