/*
 * Connects a row's layout and lifetime to the tab's impression tracking, and can tell the row when
 * it has been displayed.
 */
import { useCallback, useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { FOLLOWING_CARD_IMPRESSION_THRESHOLD } from '#app/screens/shared/media-cards';
import { type RowLayoutEvent, useFollowingImpressionApi } from './context';

/** Reports a row once. `displayed` is kept only with `tracksDisplay`, because it costs the row a render. */
export function useFollowingRowImpression(id: string, onImpression: () => void, tracksDisplay: boolean) {
  const api = useFollowingImpressionApi();
  const latest = useLatestRef({ onImpression, tracksDisplay });
  const [displayedId, setDisplayedId] = useState<string | null>(null);
  // Catches a row that fired before this mount or under a new id. Setting state during render is
  // fine here because the id comparison stops the repeat.
  if (tracksDisplay && displayedId !== id && api?.hasDisplayed(id)) setDisplayedId(id);

  const onLayout = useCallback(
    (event: RowLayoutEvent) => {
      // Set before registering, since an impression that finds no handler is dropped.
      api?.setImpressionHandler(id, () => {
        if (latest.current.tracksDisplay) setDisplayedId(id);
        latest.current.onImpression();
      });
      api?.registerItem(id, event, FOLLOWING_CARD_IMPRESSION_THRESHOLD);
    },
    [api, id, latest],
  );
  useEffect(
    () => () => {
      api?.setImpressionHandler(id, null);
      api?.unregister(id);
    },
    [api, id],
  );

  return api ? { onLayout, displayed: displayedId === id } : { onLayout: undefined, displayed: true };
}
