/*
 * Shows a menu item with the number of waiting reward requests, and opens the reward queue window
 * on a click. The context wrapper at the end supplies whether channel points are enabled, and the
 * parent supplies the rest. The count comes from a polled query and the right to see it from a
 * separate permission hook; both run before the early returns, as hooks must.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { LayoutBox } from '#web/core-ui/layout';
import { DropDownMenuItem } from '#web/core-ui/menus';
import { LoadingSpinner } from '#web/core-ui/motion';
import { formatMessage } from '#web/platform';
import { ChannelPointsContext } from '../../community-points';
import {
  type ChannelPointsUIContext,
  useChannelPointsQueuePermissions,
} from '../../community-points/request-queue';
import { openRewardQueuePopout } from './openers';
import { formatRequestCount } from './request-count';

const REWARD_SUMMARY_QUERY = graphql(`
  query PortalRewardSummary($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      channel {
        id
        communityPointsSettings {
          summarizedRewards {
            count
            isCountAtMaximum
          }
        }
      }
    }
  }
`);

/** Polled, because redemptions are too frequent to refetch for each push. */
const COUNT_POLL_MS = 30_000;

interface RewardRequestsEntryProps {
  channelLogin: string;
  channelID?: string;
  uiContext: ChannelPointsUIContext;
  isChannelPointsEnabled: boolean;
}

function RewardRequestsEntry({
  channelLogin,
  channelID,
  uiContext,
  isChannelPointsEnabled,
}: RewardRequestsEntryProps) {
  // Depends only on channel points being enabled, so the count is already being fetched while the
  // permissions load.
  const { data } = useQuery(REWARD_SUMMARY_QUERY, {
    variables: { channelLogin },
    skip: !isChannelPointsEnabled,
    pollInterval: COUNT_POLL_MS,
    // The timer keeps running in a hidden tab, but its requests are left out until the tab is
    // visible again.
    skipPollAttempt: () => document.hidden,
  });
  const { loading, canViewRedemptions } = useChannelPointsQueuePermissions(channelID);

  if (!isChannelPointsEnabled) return null;
  if (loading) {
    return (
      <LayoutBox display="flex" justifyContent="center">
        <LoadingSpinner />
      </LayoutBox>
    );
  }
  if (!canViewRedemptions) return null;

  // Before the data arrives the list is empty, which gives an empty text and an item without a
  // number. Counts of 3 and 4, one of them at maximum, give "7+".
  const count = formatRequestCount(data?.user?.channel?.communityPointsSettings?.summarizedRewards ?? []);
  // An empty channel ID is handed to the pop-out as undefined.
  return (
    <DropDownMenuItem
      label={formatMessage('Review reward requests', { _: 'RewardRequestsMenuItem' })}
      value={count ? <span data-test-selector="requests-count">{count}</span> : undefined}
      actionIcon="Popout"
      data-counts
      onClick={() => openRewardQueuePopout(uiContext, channelLogin, channelID || undefined)}
    />
  );
}

/** Counts the waiting reward requests and opens their queue. Renders nothing for who may not see them. */
export const RewardRequestsMenuItem = ChannelPointsContext.withContext(({ isChannelPointsEnabled }) => ({
  isChannelPointsEnabled,
}))(RewardRequestsEntry);
