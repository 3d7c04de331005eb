import type { EmoteSection, SectionEmote } from '../model';

export const TILE_SIZE = 44;
const MIN_GAP = 8;
export const GRID_PADDING = 8;
export const HEADER_HEIGHT = 32;
export const ROW_HEIGHT = 48;

export interface GridGeometry {
  numColumns: number;
  gap: number;
}

/** Fits as many tiles as the width allows, and spreads the rest into the gaps. */
export function gridGeometryOf(containerWidth: number): GridGeometry {
  const width = containerWidth - 2 * GRID_PADDING;
  const numColumns = Math.max(1, Math.floor((width + MIN_GAP) / (TILE_SIZE + MIN_GAP)));
  const spread = numColumns === 1 ? 0 : Math.floor((width - numColumns * TILE_SIZE) / (numColumns - 1));
  return { numColumns, gap: Math.max(MIN_GAP, spread) };
}

export type GridItem = { key: string; section: EmoteSection } & (
  | { type: 'header' }
  | { type: 'row'; emotes: readonly SectionEmote[] }
);

export interface GridLayout {
  items: GridItem[];
  /** Where each section's header starts, below the list's inset. */
  sectionOffsets: ReadonlyMap<string, number>;
}

export const gridItemHeight = ({ type }: GridItem): number =>
  type === 'header' ? HEADER_HEIGHT : ROW_HEIGHT;

/** Cuts sections into headers and rows. Their heights are fixed, so a jump needs no measuring. */
export function layOutGrid(sections: readonly EmoteSection[], numColumns: number): GridLayout {
  const items: GridItem[] = [];
  const sectionOffsets = new Map<string, number>();
  let offset = 0;
  for (const section of sections) {
    sectionOffsets.set(section.id, offset);
    items.push({ type: 'header', key: section.id, section });
    offset += HEADER_HEIGHT;
    for (let start = 0; start < section.emotes.length; start += numColumns) {
      const emotes = section.emotes.slice(start, start + numColumns);
      items.push({ type: 'row', key: `${section.id}/${start}`, section, emotes });
      offset += ROW_HEIGHT;
    }
  }
  return { items, sectionOffsets };
}

/** The key of the section that holds an offset. */
export function sectionKeyAt({ sectionOffsets }: GridLayout, offset: number): string | undefined {
  let found: string | undefined;
  for (const [key, start] of sectionOffsets) {
    if (found !== undefined && start > offset) break;
    found = key;
  }
  return found;
}
