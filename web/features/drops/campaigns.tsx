import { useQuery } from '@apollo/client/react';
import { type ReactNode, useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { createNamedContext } from '#web/platform';

const CAMPAIGNS_QUERY = graphql(`
  query PortalDropsCampaigns($channelID: ID!) {
    channelDropCampaigns(channelID: $channelID) {
      id
      name
      brandName
      rewardGroups {
        id
        rewards { id name }
        progressCriteria { requirementType }
        leaderboardConfig { maxWinners }
        self { status }
      }
    }
  }
`);

export type DropsCampaign = NonNullable<DocumentType<typeof CAMPAIGNS_QUERY>['channelDropCampaigns']>[number];
export type RewardGroup = NonNullable<DropsCampaign['rewardGroups']>[number];

interface DropsCampaigns {
  loading: boolean;
  /** Whether the request failed. If not, an empty list means that the channel has no campaigns. */
  hasLoadFailed?: boolean;
  channelCampaigns: readonly DropsCampaign[];
  channelID?: string;
}

export const DropsCampaignsContext = createNamedContext<DropsCampaigns>('DropsCampaignsContext', {
  loading: false,
  channelCampaigns: [],
});

/** Fills `DropsCampaignsContext` with the campaigns that run in a channel. */
export function DropsCampaignsProvider({
  channelID,
  children,
}: {
  channelID?: string;
  children?: ReactNode;
}) {
  const { data, loading, error } = useQuery(CAMPAIGNS_QUERY, {
    variables: { channelID: channelID ?? '' },
    fetchPolicy: 'cache-and-network',
    skip: !channelID,
  });
  const value = useMemo(
    () => ({
      loading,
      hasLoadFailed: Boolean(error),
      channelCampaigns: data?.channelDropCampaigns ?? [],
      channelID,
    }),
    [loading, error, data, channelID],
  );
  return <DropsCampaignsContext.Context value={value}>{children}</DropsCampaignsContext.Context>;
}
