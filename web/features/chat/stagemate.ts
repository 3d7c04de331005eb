import { useQuery } from '@apollo/client/react';
import * as v from 'valibot';
import { type DocumentType, graphql } from '#app/graphql';
import { stagemateSession } from '#app/pubsub/topics';
import { type PubsubMessage, pageTracking, readPushData, usePubsubCacheUpdater } from '#web/platform';

const CALL_STARTED = 'call-started';
const CALL_ENDED = 'call-ended';
const STARTED_CALL = v.object({ session_id: v.pipe(v.string(), v.nonEmpty()) });
const SETUP_MODE_SIMPLIFICATION = 'simplification';

const SESSION_QUERY = graphql(`
  query PortalStagemateSession($channelLogin: String!) {
    channel(name: $channelLogin) {
      id
      stagemateSessionCall {
        id
      }
    }
  }
`);

type SessionData = DocumentType<typeof SESSION_QUERY>;

function applyCallMessage(message: PubsubMessage, data: SessionData): SessionData {
  const started = readPushData(message, CALL_STARTED, STARTED_CALL);
  if (!data.channel || (!started && message.type !== CALL_ENDED)) return data;
  const call = started && { __typename: 'StagemateSessionForViewers' as const, id: started.session_id };
  return { ...data, channel: { ...data.channel, stagemateSessionCall: call } };
}

/** The id of the call that has guests on a channel's stream, or null. `fresh` bypasses the cache. */
export function useStagemateSession(
  channelLogin: string | null | undefined,
  channelID?: string | null,
  liveUpdates = false,
  fresh = false,
): { sessionID: string | null; loading: boolean } {
  const variables = { channelLogin: channelLogin ?? '' };
  const { data, loading } = useQuery(SESSION_QUERY, {
    variables,
    fetchPolicy: fresh ? 'network-only' : 'cache-first',
    skip: !channelLogin,
  });
  const { topic } = stagemateSession(liveUpdates && channelID);
  usePubsubCacheUpdater({
    query: SESSION_QUERY,
    variables,
    topic: topic ?? '',
    types: [CALL_STARTED, CALL_ENDED],
    mutator: applyCallMessage,
    skip: !topic,
  });
  return { sessionID: data?.channel?.stagemateSessionCall?.id ?? null, loading };
}

interface FirstRunAction {
  channelID: string;
  stagemateSessionID: string;
  action: string;
  actionDetails?: string;
}

export function trackStagemateFirstRunAction(input: FirstRunAction): void {
  pageTracking.track('stagemate_client_ftue_actions', {
    setup_mode: SETUP_MODE_SIMPLIFICATION,
    channel_id: input.channelID,
    stagemate_session_id: input.stagemateSessionID,
    action: input.action,
    action_details: input.actionDetails,
  });
}
