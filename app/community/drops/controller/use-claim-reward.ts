import type { ApolloCache, ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import type { DropClaim } from '#app/callouts';
import { beginOutcomeNotice, defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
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
  ended: {
    id: 'DropClaim.ended',
    defaultMessage: 'This campaign has ended, and its rewards can’t be claimed any more.',
  },
  alreadyClaimed: { id: 'DropClaim.alreadyClaimed', defaultMessage: 'You’ve already claimed this reward.' },
  unconfirmed: {
    id: 'DropClaim.unconfirmed',
    defaultMessage: 'We couldn’t confirm your claim. Check your Drops before you try again.',
  },
});

/** Refusals that a further try won't change. */
const FINAL_REFUSALS = { NOT_FOUND: messages.ended, ALREADY_CLAIMED: messages.alreadyClaimed };

async function sendClaim(
  client: ApolloClient,
  request: DropClaimRequest,
  onRefused: (code: string) => void,
): Promise<DropClaimOutcome> {
  const { data } = await client.mutate({
    mutation: DROPS_TRAY_CLAIM_DROP_REWARDS_MUTATION,
    variables: { input: { dropInstanceID: request.dropInstanceID } },
  });
  const payload = data?.claimDropRewards;
  if (payload?.error) onRefused(payload.error.code);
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

/** What a claim by id sends. Empty for a group that can't be claimed, such as one that just was. */
function requestsFor(rewardGroupID: string, campaigns: readonly DropsCampaign[]): DropClaimRequest[] {
  const group = groupsById(campaigns).get(rewardGroupID);
  if (group && group.self?.status !== 'CLAIMABLE') return [];
  // Without an instance, the claim fails and the viewer is told.
  const dropInstanceID = group?.self?.dropInstanceID ?? '';
  return [{ rewardGroupID, dropInstanceID, hasInGameReward: !group || hasInGameReward(group) }];
}

/** Returns a stable function that claims rewards, and tells the viewer how it went. */
export function useClaimReward(campaigns: readonly DropsCampaign[], refresh: () => void) {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const latest = useLatestRef({ campaigns, refresh, formatMessage });

  return useCallback(
    (claims: string | readonly DropClaim[]) => {
      const requests =
        typeof claims === 'string'
          ? requestsFor(claims, latest.current.campaigns)
          : claims.map((claim) => ({ ...claim, hasInGameReward: true }));
      const notify = beginOutcomeNotice();
      const tell = (type: 'success' | 'error', message: MessageDescriptor) =>
        notify({ type, message: latest.current.formatMessage(message), fullWidth: true });
      let refusedAs: string | undefined;
      const onRefused = (code: string) => {
        refusedAs = code;
      };
      void claimBatch(requests, {
        send: async (request) => (request.dropInstanceID ? sendClaim(client, request, onRefused) : 'failed'),
        record: (claimed) => markClaimed(client.cache, claimed),
        onSuccess: (inGame) => tell('success', inGame ? messages.claimedInGame : messages.claimed),
        onAccountLinkRequired: () => tell('error', messages.linkAccount),
        onFailure(isUnconfirmed) {
          const failed = ofCode(FINAL_REFUSALS, refusedAs) ?? messages.failed;
          tell('error', isUnconfirmed ? messages.unconfirmed : failed);
        },
        refresh: () => latest.current.refresh(),
      });
    },
    [client, latest],
  );
}
