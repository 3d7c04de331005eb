import { useQuery } from '@apollo/client/react';
import type { DropsCampaign } from '../model';
import { CHANNEL_DROPS_CAMPAIGNS_QUERY, DROPS_CONTEXT, DROPS_SESSION_CAMPAIGNS_QUERY } from './queries';

const NONE: readonly DropsCampaign[] = [];

export interface DropsCampaigns {
  /** What the channel offers, without the viewer's progress. */
  displayCampaigns: readonly DropsCampaign[];
  /** The campaigns with the viewer's progress, and with their tracks, pools and rewards for top gifters. */
  sessionCampaigns: readonly DropsCampaign[];
  loading: boolean;
  error?: unknown;
}

/** A channel's drops campaigns. The second request is only made for a channel that has some. */
export function useDropsCampaigns(channelId: string | undefined): DropsCampaigns {
  const options = {
    variables: { channelID: channelId ?? '' },
    context: DROPS_CONTEXT,
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  } as const;
  const display = useQuery(CHANNEL_DROPS_CAMPAIGNS_QUERY, { ...options, skip: !channelId });
  const displayCampaigns = (channelId && display.data?.channelDropCampaigns) || NONE;
  const hasCampaigns = displayCampaigns.length > 0;
  const session = useQuery(DROPS_SESSION_CAMPAIGNS_QUERY, { ...options, skip: !hasCampaigns });
  return {
    displayCampaigns,
    sessionCampaigns: (hasCampaigns && session.data?.user?.channel?.viewerDropCampaigns) || NONE,
    loading: display.loading || session.loading,
    error: display.error ?? session.error,
  };
}
