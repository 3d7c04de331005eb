import { useApolloClient, useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { usePushedFact } from '../client';
import { stagemateSession } from '../topics';

export const STAGEMATE_SESSION_QUERY = graphql(`
  query StagemateSession($channelID: ID!) {
    channel(id: $channelID) {
      id
      stagemateSessionCall {
        id
      }
    }
  }
`);

interface StagemateAnswer {
  channel?: { stagemateSessionCall?: { id: string } | null } | null;
}

export const hasActiveStagemateSession = (answer: StagemateAnswer | null | undefined): boolean =>
  Boolean(answer?.channel?.stagemateSessionCall);

/** Whether guests are on the channel's stream. A query that failed counts as a call, so that nobody talks over one. */
export function useStagemateSession({ channelID, enabled = true }: { channelID: string; enabled?: boolean }) {
  const isActive = enabled && channelID !== '';
  const client = useApolloClient();
  const query = useQuery(STAGEMATE_SESSION_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    skip: !isActive,
  });

  const { data, loading, error } = query;
  usePushedFact(stagemateSession(isActive && channelID), {
    fold({ ended, sessionID }, reread) {
      if (ended) {
        client.cache.updateQuery({ query: STAGEMATE_SESSION_QUERY, variables: { channelID } }, (cached) =>
          cached?.channel
            ? { ...cached, channel: { ...cached.channel, stagemateSessionCall: null } }
            : undefined,
        );
      } else if (sessionID !== '' && sessionID !== data?.channel?.stagemateSessionCall?.id) {
        reread();
      }
    },
    query,
    newStreamOf: null,
  });

  if (error) return { hasActiveSession: true, isAnswered: true };
  return { hasActiveSession: hasActiveStagemateSession(data), isAnswered: Boolean(data) && !loading };
}
