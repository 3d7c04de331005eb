import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';
import type { ViewerId } from '#app/platform';
import { useDropsCampaigns, useTopSupporterCampaigns } from '../../drops';
import { useLiveUserBoard } from '../boards';
import { selectTopSupporterCampaign, type TopSupporterData } from './campaign';

const CAMPAIGN_TOP_SUPPORTERS_QUERY = graphql(`
  query CampaignTopSupporters($channelID: ID!, $campaignID: ID!, $first: Int = 10) {
    user(id: $channelID) {
      id
      channel {
        id
        campaignLeaderboard(campaignID: $campaignID, first: $first) {
          ...channelLeaderboard
        }
      }
    }
  }
`);

/** The channel's badge campaign with its live board; null without a campaign, and until the board has loaded. */
export function useTopSupporter(channelId: string, selfId: ViewerId): TopSupporterData | null {
  const campaigns = useTopSupporterCampaigns(useDropsCampaigns(channelId).sessionCampaigns);
  const campaign = useMemo(() => selectTopSupporterCampaign(campaigns), [campaigns]);
  const query = useQuery(CAMPAIGN_TOP_SUPPORTERS_QUERY, {
    variables: { channelID: channelId, campaignID: campaign?.campaignId ?? '' },
    skip: !campaign,
    fetchPolicy: 'no-cache',
  });
  const board = useLiveUserBoard(query.data?.user?.channel?.campaignLeaderboard ?? null, { selfId, query });
  return useMemo(() => {
    if (!campaign || !board) return null;
    const supporters = (board.items?.edges ?? []).flatMap(({ node }) => node ?? []);
    return { campaign, supporters, myPosition: board.myPosition };
  }, [campaign, board]);
}
