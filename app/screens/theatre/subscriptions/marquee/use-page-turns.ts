import { useEffect, useState } from 'react';
import type { TierNumber } from '#app/commerce/subscriptions';
import { clock, noop } from '#app/platform';
import { runLoopWhileForegrounded } from '../effects';

const PAGE_DURATION_MS = 4500;

interface Options {
  /** The pages by name, so that one that arrives late doesn't change which is shown. */
  pageNames: readonly string[];
  /** The tier that the first page shows. Changing it returns to that page. */
  tier: TierNumber;
  turnsByItself: boolean;
}

/** The marquee's current page. Pages turn by a timer until the viewer picks one. */
export function usePageTurns({ pageNames, tier, turnsByItself }: Options) {
  const [shown, setShown] = useState<{ tier: TierNumber; name?: string; isPicked?: boolean }>({ tier });
  if (shown.tier !== tier) setShown({ tier, isPicked: shown.isPicked });
  const currentPage = Math.max(0, pageNames.indexOf(shown.name ?? ''));
  const next = pageNames[(currentPage + 1) % pageNames.length];
  const isTurning = turnsByItself && !shown.isPicked && pageNames.length > 1;

  useEffect(() => {
    if (!isTurning) return;
    let cancel: () => void = noop;
    return runLoopWhileForegrounded(
      () => {
        const timer = clock().setTimeout(() => setShown({ tier, name: next }), PAGE_DURATION_MS);
        cancel = () => clock().clearTimeout(timer);
      },
      () => cancel(),
    );
  }, [isTurning, next, tier]);

  return {
    currentPage,
    pickPage: (page: number) => setShown({ tier, name: pageNames[page], isPicked: true }),
  };
}
