import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { noop, rememberViewer, useIsSeen, useLatestRef, useTrack, useViewerId } from '#app/platform';
import {
  beginPaymentNotice,
  boughtTextOf,
  doubtStorePrices,
  type EndedPurchase,
  getPurchaseErrorContent,
  InAppPurchase,
  rereadBought,
  surfaceClients,
} from '../core';
import { releasePendingGift } from '../subscriptions/single-gift';
import { trackEndedPurchase } from './tracking';

/**
 * Tells viewers how their purchases ended that the store called pending or cancelled, and shows what they have now. That can
 * be days later, in another run, or after somebody else was logged in. Each surface mounts one of these, and the one that the
 * viewer sees speaks.
 */
export function EndedPurchases(): null {
  const client = useApolloClient();
  const viewerId = useViewerId();
  const isSeen = useIsSeen();
  const latest = useLatestRef({ intl: useIntl(), track: useTrack() });

  useEffect(() => surfaceClients.add((use) => use(client)).remove, [client]);

  useEffect(() => {
    if (!viewerId || !isSeen) return;
    const isSameViewer = rememberViewer();
    const notice = beginPaymentNotice(viewerId);

    function tell(end: EndedPurchase): void {
      const { intl } = latest.current;
      if (end.isBooked) notice.tell({ type: 'success', message: boughtTextOf(intl, end) });
      else notice.tell({ type: 'error', message: getPurchaseErrorContent(intl, 'NOT_BOOKED').message });
    }

    async function take(buyerId: string): Promise<void> {
      const ends = await InAppPurchase.takeEndedPurchases(buyerId);
      // The host tells them once. A buyer who has just left reads them when they are back.
      ends.forEach(tell);
      for (const { productType, channelID = '', recipientID = '' } of ends)
        if (productType === 'singleGift') releasePendingGift(buyerId, channelID, recipientID);
      if (ends.length === 0 || !isSameViewer()) return;
      if (ends.some(({ isBooked }) => !isBooked)) doubtStorePrices();
      rereadBought(client);
      for (const end of ends) trackEndedPurchase(latest.current.track, end);
    }

    const takeAll = () => void take(viewerId).catch(noop);
    takeAll();
    void notice.tellUnread();
    return InAppPurchase.subscribeToEnds(takeAll).remove;
  }, [client, viewerId, isSeen, latest]);
  return null;
}
