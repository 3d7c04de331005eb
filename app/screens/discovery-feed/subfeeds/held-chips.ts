import { useState } from 'react';
import type { SubfeedChip } from './chips';

export interface HeldChipSet {
  chips: readonly SubfeedChip[];
  activeId: string | null;
  loading: boolean;
}

const signatureOf = (chips: readonly SubfeedChip[]) => chips.map(({ id }) => id).join(' ');

/** Keeps a tab's last chips while they reload, and the same objects while nothing changed. */
export function useHeldSubfeeds(given: HeldChipSet): HeldChipSet {
  const [held, setHeld] = useState(given);
  const isReloading = given.loading && given.chips.length === 0;
  const hasSameChips = isReloading || signatureOf(given.chips) === signatureOf(held.chips);
  const activeId = isReloading ? held.activeId : given.activeId;
  if (hasSameChips && activeId === held.activeId && given.loading === held.loading) return held;
  const next = { chips: hasSameChips ? held.chips : given.chips, activeId, loading: given.loading };
  setHeld(next);
  return next;
}
