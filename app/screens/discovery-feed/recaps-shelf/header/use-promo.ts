import { useEffect, useState } from 'react';
import { useTurn } from '#app/components';
import { recapsPostStreamPromoDismissStreak, recapsPostStreamPromoLastRecapId } from '#app/settings';
import { useViewerStorage } from '#app/storage';

const RECAPS_POST_STREAM_PROMO_MAX_CONSECUTIVE_DISMISSES = 3;

/** Offers each of the viewer's recaps once, until the promo was dismissed three times in a row. */
export function useRecapsPostStreamPromo({ recapId, canShow }: { recapId: string; canShow: boolean }) {
  const last = useViewerStorage(recapsPostStreamPromoLastRecapId);
  const streak = useViewerStorage(recapsPostStreamPromoDismissStreak);
  const [offered, setOffered] = useState<readonly string[]>([]);
  const [shownId, setShownId] = useState<string | null>(null);

  const isDue =
    canShow &&
    last.isHydrated &&
    streak.isHydrated &&
    streak.value < RECAPS_POST_STREAM_PROMO_MAX_CONSECUTIVE_DISMISSES &&
    recapId !== last.value &&
    !offered.includes(recapId);
  const visible = shownId === recapId;
  // An open promo gives its turn to other prompts while a theatre covers the feed.
  const hasTurn = useTurn('offer', 'recap', isDue || (visible && canShow));
  if (isDue && hasTurn) {
    setOffered([...offered, recapId]);
    setShownId(recapId);
  } else if (shownId !== null && !visible) setShownId(null);

  const { setValue: setLastId } = last;
  useEffect(() => {
    if (visible) setLastId(recapId);
  }, [visible, recapId, setLastId]);

  function dismiss(engaged: boolean): void {
    // The sheet's backdrop still takes taps while it slides away.
    if (!visible) return;
    setShownId(null);
    streak.setValue(engaged ? 0 : streak.value + 1);
  }
  return { visible, dismiss };
}
