import { useCallback, useState } from 'react';
import type { EventsBarEvent, FeaturedEvent } from '#app/community/events-bar';
import { ITEM_GAP, PILL_WIDTH, RING_SIZE } from './metrics';

export interface StripSlot extends FeaturedEvent {
  /** The item's key. An event's pill and its ring are different items. */
  key: string;
  kind: 'ring' | 'pill';
  /** The item's distance from the strip's start edge. */
  x: number;
  width: number;
}

/** Lays the events out in a row, in the store's order. */
export function buildSlots(events: readonly EventsBarEvent[], featured: FeaturedEvent | null): StripSlot[] {
  let end = 0;
  return events.map((event) => {
    const isPill = event.id === featured?.event.id;
    const kind = isPill ? 'pill' : 'ring';
    const width = isPill ? PILL_WIDTH : RING_SIZE;
    const x = end;
    end += width + ITEM_GAP;
    return { key: `${kind}-${event.id}`, kind, x, width, event, phase: isPill ? featured.phase : 'running' };
  });
}

/** The slots that have left the row and still play their exit. `slots` must be memoized. */
export function useDepartingSlots(slots: readonly StripSlot[], animate: boolean) {
  const [previous, setPrevious] = useState(slots);
  const [departing, setDeparting] = useState<readonly StripSlot[]>([]);
  if (previous !== slots) {
    setPrevious(slots);
    setDeparting([...departing, ...previous].filter(({ key }) => !slots.some((slot) => slot.key === key)));
  }
  if (!animate && departing.length > 0) setDeparting([]);
  const onExited = useCallback(
    (key: string) => setDeparting((current) => current.filter((slot) => slot.key !== key)),
    [],
  );
  return { departing, onExited };
}
