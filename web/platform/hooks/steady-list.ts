import { useState } from 'react';

export interface SteadyRow<Item> {
  /** The item as it is now, or as it was last. */
  item: Item;
  /** The item as it was when it joined the list. */
  first: Item;
  /** Whether the item has left the list. */
  isGone: boolean;
}

function update<Item extends { id: string }>(
  rows: readonly SteadyRow<Item>[],
  items: readonly Item[],
): readonly SteadyRow<Item>[] {
  const left = new Map(items.map((item) => [item.id, item]));
  const kept = rows.map(({ item: last, first }) => {
    const item = left.get(last.id);
    left.delete(last.id);
    return { item: item ?? last, first, isGone: !item };
  });
  return [...kept, ...[...left.values()].map((item) => ({ item, first: item, isGone: false }))];
}

/**
 * The rows of a list in which the viewer decides. None moves up under a finger: an item that has gone keeps its place, and
 * new ones follow at the end. The array of `items` must stay the same until they change.
 */
export function useSteadyList<Item extends { id: string }>(
  items: readonly Item[] | null | undefined,
): readonly SteadyRow<Item>[] {
  const [state, setState] = useState({ items, rows: update([], items ?? []) });
  if (items === state.items || !items) return state.rows;
  const rows = update(state.rows, items);
  setState({ items, rows });
  return rows;
}
