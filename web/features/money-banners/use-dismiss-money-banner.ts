/*
 * Dismisses a money banner in two steps: the local dismissal comes first, so it doesn't wait for
 * the network, and then a mutation tells the service. The hook reads the signed-in user from the
 * page store, because the mutation needs that ID.
 */
import { useMutation } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { pageLogger, usePageStore } from '#web/platform';
import { dismissMoneyBannerLocally } from './statuses';

const DISMISS_CAMPAIGN_MUTATION = graphql(`
  mutation DismissUserNotificationCampaign($input: DismissUserNotificationCampaignInput!) {
    dismissUserNotificationCampaign(input: $input) {
      campaignID
    }
  }
`);

/** Returns a function that dismisses a banner, here and on the service. It does nothing while signed out. */
export function useDismissMoneyBanner(campaignID: string, overrideMs?: number): () => void {
  const userID = usePageStore((state) => state.currentUser?.id);
  const [dismissOnService] = useMutation(DISMISS_CAMPAIGN_MUTATION);
  return () => {
    if (!userID) return;
    dismissMoneyBannerLocally(campaignID, overrideMs);
    // A failed request is logged with the campaign's ID, and the local dismissal isn't undone.
    dismissOnService({ variables: { input: { userID, campaignID, platform: 'WEB' } } }).catch((error) =>
      pageLogger.errorAndReport(error, 'Failed to dismiss a money banner', { campaignID }),
    );
  };
}
