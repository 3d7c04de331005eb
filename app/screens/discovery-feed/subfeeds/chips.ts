import type { SubfeedContext, SubfeedFilter } from '../model';

export interface SubfeedChip {
  id: string;
  label: string;
  categoryId?: string;
  collectionId?: string;
}

/** The filter that a chip stands for; null for the chip of the whole feed. */
export function filterOfChip({ categoryId, collectionId }: SubfeedChip): SubfeedFilter | null {
  if (categoryId) return { type: 'category', categoryID: categoryId };
  return collectionId ? { type: 'collection', collectionID: collectionId } : null;
}

const idOfFilter = (filter: SubfeedFilter | null) =>
  filter && (filter.type === 'category' ? filter.categoryID : filter.collectionID);

/** The chip that stands for a filter. */
export const chipOfFilter = (
  chips: readonly SubfeedChip[],
  filter: SubfeedFilter | null,
): SubfeedChip | undefined =>
  chips.find((chip) => {
    const own = filterOfChip(chip);
    return own?.type === filter?.type && idOfFilter(own) === idOfFilter(filter);
  });

/** A filter as analytics names it; null for the whole feed. */
export function subfeedContextOf(
  chips: readonly SubfeedChip[],
  filter: SubfeedFilter | null,
): SubfeedContext | null {
  if (!filter) return null;
  const chip = chipOfFilter(chips, filter);
  return { type: filter.type, id: idOfFilter(filter) ?? undefined, position: chip && chips.indexOf(chip) };
}
