import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { HighlightCarousel, HighlightItem } from '../store';

export const PILL_DWELL_MS = 1500;

interface ArrivalHoldInput {
  carousel: HighlightCarousel;
  enabled: boolean;
  hasPillCopy(highlight: HighlightItem): boolean;
}

interface Hold {
  seenIds: readonly string[];
  seenFrontId: string | undefined;
  heldId: string | undefined;
  pillIds: readonly string[];
  /** The arrivals that a pill has announced while the held card was open. */
  announcedIds: readonly string[];
  /** The number of holds after which another card came forward. */
  revealToken: number;
}

const RELEASED = { heldId: undefined, pillIds: [], announcedIds: [] };

/** Returns the same hold when the carousel calls for no change. */
function nextHold(
  hold: Hold,
  { carousel: { highlights, front }, enabled, hasPillCopy }: ArrivalHoldInput,
): Hold {
  const ids = highlights.map(({ id }) => id);
  const { seenIds, seenFrontId } = hold;
  const pillIds = hold.pillIds.filter((id) => ids.includes(id));
  let next = pillIds.length < hold.pillIds.length ? { ...hold, pillIds } : hold;
  if (
    front?.id !== seenFrontId ||
    ids.length !== seenIds.length ||
    ids.some((id, at) => id !== seenIds[at])
  ) {
    next = { ...next, seenIds: ids, seenFrontId: front?.id };
    const announced = highlights.filter((item) => !seenIds.includes(item.id) && hasPillCopy(item));
    if (enabled && seenFrontId && announced.length > 0) {
      const all = new Set([...pillIds, ...announced.map(({ id }) => id)]);
      next = { ...next, heldId: hold.heldId ?? seenFrontId, pillIds: [...all] };
    }
  }
  const { heldId } = next;
  const hasOpenedAnother = front?.expanded && front.id !== heldId && seenIds.includes(front.id);
  const mustEnd =
    heldId !== undefined &&
    (!enabled || !ids.includes(heldId) || next.pillIds.length === 0 || hasOpenedAnother);
  return mustEnd ? { ...next, ...RELEASED } : next;
}

/**
 * Keeps the front card for a moment when a new highlight arrives, so that it isn't swapped under a finger. The arrivals
 * behind an expanded card are announced for that moment, and again once it is collapsed.
 */
export function useHighlightArrivalHold(input: ArrivalHoldInput) {
  const { carousel } = input;
  const [stored, setHold] = useState<Hold>({
    ...RELEASED,
    seenIds: [],
    seenFrontId: undefined,
    revealToken: 0,
  });
  const hold = nextHold(stored, input);
  if (hold !== stored) setHold(hold);

  const { heldId, revealToken, announcedIds } = hold;
  const { highlights } = carousel;
  const isOpen = carousel.front?.id === heldId && carousel.front?.expanded === true;
  const pillIds = isOpen ? hold.pillIds.filter((id) => !announcedIds.includes(id)) : hold.pillIds;
  const hasPill = pillIds.length > 0;
  useEffect(() => {
    if (!hasPill) return;
    const next = (last: Hold): Hold =>
      isOpen
        ? { ...last, announcedIds: last.pillIds }
        : {
            ...last,
            ...RELEASED,
            revealToken: last.revealToken + (last.heldId === last.seenFrontId ? 0 : 1),
          };
    const timer = clock().setTimeout(() => setHold(next), PILL_DWELL_MS);
    return () => clock().clearTimeout(timer);
  }, [hasPill, isOpen]);

  const holding = heldId !== undefined;
  const index = holding ? highlights.findIndex(({ id }) => id === heldId) : carousel.index;
  return { highlights, front: highlights[index], index, holding, pillIds, revealToken };
}
