import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { graphql } from '#app/graphql';
import { useFlagConfigurationReady, usePlatformOrNull } from '#app/platform';
import { lofterExperimentEnabled, lofterOpportunityToEvent } from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, lasting, useHighlightStack } from '../store';

const GET_ACTIVE_LOFTER_OPPORTUNITY_QUERY = graphql(`
  query GetActiveLofterOpportunity($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        activeLofterOpportunity {
          id
          startedAt
          expiresAt
          remainingSeconds
          boostUnitsContributed
          impressionsContributed
        }
      }
    }
  }
`);

const lofterHighlightID = (eventID: string) => `lofter-${eventID}`;

export function LofterHighlightService({ channelId, isLive }: HighlightServiceProps): null {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const flags = usePlatformOrNull()?.flags;
  const isOn = useFlagConfigurationReady() && isLive && !!flags && lofterExperimentEnabled(channelId, flags);
  const { data } = useQuery(GET_ACTIVE_LOFTER_OPPORTUNITY_QUERY, {
    variables: { channelID: channelId },
    // `remainingSeconds` is only true on arrival.
    fetchPolicy: 'no-cache',
    skip: !isOn,
  });
  const opportunity = isOn ? data?.user?.channel?.activeLofterOpportunity : null;

  useEffect(() => {
    const payload = lofterOpportunityToEvent(opportunity);
    if (!payload) return;
    const id = lofterHighlightID(payload.eventID);
    stack.pushHighlight({
      id,
      viewUUID: nextViewId('lofter-view'),
      event: { type: CommunityHighlightEventType.LofterOpportunity, payload },
      ...lasting(payload.remainingSeconds),
    });
    return () => stack.removeHighlight(id);
  }, [opportunity, stack, nextViewId]);
  return null;
}
