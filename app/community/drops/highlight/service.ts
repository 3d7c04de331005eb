import { useEffect, useRef } from 'react';
import { clock } from '#app/platform';
import { dropsKey } from '#app/pubsub';
import {
  CommunityHighlightEventType,
  pushHighlight,
  removeHighlight,
  useHighlightDispatch,
} from '../../highlights';
import { useViewIds } from '../../kernel';
import { useFeaturedDrop } from '../controller';

const DROPS_AUTO_DISMISS_SECONDS = 120;

/** The payload of the drops card, which reads everything else from the drops context. */
export interface DropsHighlightPayload {
  campaignID: string;
}

const pushDropsHighlight = (payload: DropsHighlightPayload, viewId: string, startedAt = clock().now()) =>
  pushHighlight(
    { type: CommunityHighlightEventType.DropAvailable, payload },
    dropsKey(payload.campaignID),
    viewId,
    false,
    { startedAt, expiresAt: startedAt + DROPS_AUTO_DISMISS_SECONDS * 1000 },
  );

const removeDropsHighlight = (campaignId: string) => removeHighlight(dropsKey(campaignId));

/** Keeps one card in the stack, for the featured campaign. */
export function DropsHighlightService(): null {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const campaignID = useFeaturedDrop()?.campaignID;
  const pushed = useRef<string>(undefined);
  useEffect(() => {
    if (pushed.current && pushed.current !== campaignID) dispatch(removeDropsHighlight(pushed.current));
    pushed.current = campaignID;
    if (campaignID) dispatch(pushDropsHighlight({ campaignID }, nextViewId('drop-view')));
  }, [campaignID, dispatch, nextViewId]);
  return null;
}
