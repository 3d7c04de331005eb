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
  /** The number of holds that ran their full time. */
  revealToken: number;
}

const RELEASED = { heldId: undefined, pillIds: [] };

/** Returns the same hold when the carousel calls for no change. */
function nextHold(
  hold: Hold,
  { carousel: { highlights, front }, enabled, hasPillCopy }: ArrivalHoldInput,
): Hold {
  const ids = highlights.map(({ id }) => id);
  const { seenIds, seenFrontId } = hold;
  let next = hold;
  if (
    front?.id !== seenFrontId ||
    ids.length !== seenIds.length ||
    ids.some((id, at) => id !== seenIds[at])
  ) {
    next = { ...hold, seenIds: ids, seenFrontId: front?.id };
    const added = highlights.filter(({ id }) => !seenIds.includes(id));
    if (enabled && seenFrontId && front && added.includes(front) && hasPillCopy(front)) {
      const pillIds = new Set([...hold.pillIds, ...added.filter(hasPillCopy).map(({ id }) => id)]);
      next = { ...next, heldId: hold.heldId ?? seenFrontId, pillIds: [...pillIds] };
    }
  }
  const mustEnd = next.heldId !== undefined && (!enabled || !ids.includes(next.heldId));
  return mustEnd ? { ...next, ...RELEASED } : next;
}

/** Keeps the front card for a moment when a new highlight arrives, so that it isn't swapped under a finger. */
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

  const { heldId, pillIds, revealToken } = hold;
  useEffect(() => {
    if (heldId === undefined) return;
    const reveal = () => setHold((last) => ({ ...last, ...RELEASED, revealToken: last.revealToken + 1 }));
    const timer = clock().setTimeout(reveal, PILL_DWELL_MS);
    return () => clock().clearTimeout(timer);
  }, [heldId]);

  const { highlights } = carousel;
  const holding = heldId !== undefined;
  const index = holding ? highlights.findIndex(({ id }) => id === heldId) : carousel.index;
  return { highlights, front: highlights[index], index, holding, pillIds, revealToken };
}
