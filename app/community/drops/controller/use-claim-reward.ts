import type { ApolloCache, ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback, useState } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { useLatestRef } from '#app/platform';
import { type DropsCampaign, groupsById, hasInGameReward } from '../model';
import { claimBatch, type DropClaimOutcome, type DropClaimRequest } from './claim-batch';

const DROPS_TRAY_CLAIM_DROP_REWARDS_MUTATION = graphql(`
  mutation DropsTrayClaimDropRewards($input: ClaimDropRewardsInput!) {
    claimDropRewards(input: $input) {
      status
      isUserAccountConnected
      dropInstanceID
      dropType { id campaign { id detailsURL } }
      error { code message }
    }
  }
`);

const messages = defineMessages({
  claimed: { id: 'DropClaim.claimed', defaultMessage: 'Claimed! It’s in your Drops inventory.' },
  claimedInGame: { id: 'DropClaim.claimedInGame', defaultMessage: 'Claimed! Look for it in the game.' },
  linkAccount: {
    id: 'DropClaim.linkAccount',
    defaultMessage: 'Connect your game account to claim this reward.',
  },
  failed: { id: 'DropClaim.failed', defaultMessage: 'Couldn’t claim your reward. Please try again.' },
});

async function sendClaim(client: ApolloClient, request: DropClaimRequest): Promise<DropClaimOutcome> {
  const { data } = await client.mutate({
    mutation: DROPS_TRAY_CLAIM_DROP_REWARDS_MUTATION,
    variables: { input: { dropInstanceID: request.dropInstanceID } },
  });
  const payload = data?.claimDropRewards;
  if (request.hasInGameReward && payload?.isUserAccountConnected === false) return 'account-link-required';
  return payload?.status === 'CLAIMED' && !payload.error ? 'claimed' : 'failed';
}

function markClaimed(cache: ApolloCache, claimed: readonly DropClaimRequest[]): void {
  for (const { rewardGroupID: id } of claimed) {
    cache.modify({
      id: cache.identify({ __typename: 'DropRewardGroup', id }),
      fields: { self: (self) => self && { ...self, status: 'CLAIMED' } },
    });
  }
}

/** Returns a stable function that claims reward groups by id, and tells the viewer how it went. */
export function useClaimReward(campaigns: readonly DropsCampaign[], refresh: () => void) {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const [inFlight] = useState(() => new Set<string>());
  const tell = (type: 'success' | 'error', message: MessageDescriptor) =>
    addSnackbar({ type, message: formatMessage(message), fullWidth: true });
  const latest = useLatestRef({ campaigns, refresh, tell });

  return useCallback(
    (ids: string | readonly string[]) => {
      const groups = groupsById(latest.current.campaigns);
      const requests = [ids].flat().flatMap((rewardGroupID) => {
        const group = groups.get(rewardGroupID);
        if (group?.self?.status !== 'CLAIMABLE') return [];
        return {
          rewardGroupID,
          dropInstanceID: group.self.dropInstanceID ?? '',
          hasInGameReward: hasInGameReward(group),
        };
      });
      void claimBatch(requests, {
        inFlight,
        send: async (request) => (request.dropInstanceID ? sendClaim(client, request) : 'failed'),
        record: (claimed) => markClaimed(client.cache, claimed),
        onSuccess: (inGame) =>
          latest.current.tell('success', inGame ? messages.claimedInGame : messages.claimed),
        onAccountLinkRequired: () => latest.current.tell('error', messages.linkAccount),
        onFailure: () => latest.current.tell('error', messages.failed),
        refresh: () => latest.current.refresh(),
      });
    },
    [client, inFlight, latest],
  );
}
