import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { SNACKBAR_DURATION, useOutcomeNotice } from '#app/components';
import {
  createListeners,
  noop,
  rememberViewer,
  useIsSeen,
  useLatestRef,
  useTrack,
  useViewerId,
} from '#app/platform';
import {
  boughtTextOf,
  doubtStorePrices,
  type EndedPurchase,
  getPurchaseErrorContent,
  InAppPurchase,
  rereadBought,
} from '../core';
import { releasePendingGift } from '../subscriptions/single-gift';
import { trackEndedPurchase } from './tracking';

/** Calls the GraphQL clients of all surfaces: each shows what it has read itself. */
const rereads = createListeners();

/**
 * Tells viewers how their purchases ended that the store called pending or cancelled, and shows what they have now. That can
 * be days later, in another run, or after somebody else was logged in. Each surface mounts one of these, and the one that the
 * viewer sees speaks.
 */
export function EndedPurchases(): null {
  const client = useApolloClient();
  const viewerId = useViewerId();
  const isSeen = useIsSeen();
  const beginNotice = useOutcomeNotice();
  const latest = useLatestRef({ intl: useIntl(), track: useTrack() });

  useEffect(() => rereads.add(() => rereadBought(client)).remove, [client]);

  useEffect(() => {
    if (!viewerId || !isSeen) return;
    const isSameViewer = rememberViewer();
    const show = beginNotice();

    function tell(end: EndedPurchase): void {
      const { intl, track } = latest.current;
      if (end.isBooked) show({ type: 'success', message: boughtTextOf(intl, end) });
      else {
        const { message } = getPurchaseErrorContent(intl, 'NOT_BOOKED');
        show({ type: 'error', message, duration: SNACKBAR_DURATION.longest });
      }
      trackEndedPurchase(track, end);
    }

    async function take(buyerId: string): Promise<void> {
      const ends = await InAppPurchase.takeEndedPurchases(buyerId);
      if (ends.length === 0 || !isSameViewer()) return;
      for (const { productType, channelID = '', recipientID = '' } of ends)
        if (productType === 'singleGift') releasePendingGift(buyerId, channelID, recipientID);
      if (ends.some(({ isBooked }) => !isBooked)) doubtStorePrices();
      rereads.notify();
      ends.forEach(tell);
    }

    const takeAll = () => void take(viewerId).catch(noop);
    takeAll();
    return InAppPurchase.subscribeToEnds(takeAll).remove;
  }, [viewerId, isSeen, beginNotice, latest]);
  return null;
}
