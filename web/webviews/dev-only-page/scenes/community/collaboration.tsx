/*
 * Shows the channel's shared chat, the avatars of its participants and the request-to-join
 * settings, and sends sample events. The data takes two steps: the session gives the participants'
 * channel IDs, and a query turns those into users for the lineup. The tracking and error buttons
 * use only the channel, so they work without a session.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import {
  AvatarLineup,
  getRequestToJoinMaxSize,
  isRtjBackendInvitesOn,
  isRtjFollowLimitOn,
  isRtjInactiveGuestOn,
  isRtjSubscriptionLimitOn,
  logStagemateClientError,
  trackCollaborationGuestAction,
  trackCollaborationHostAction,
  trackCollaborationPhoneVerification,
  trackCollaborationSessionStart,
  trackSharedChatHostActions,
  useSharedChatSession,
} from '#web/features/collaboration';
import { Action, type SceneChannel, Section, Value } from '../../scene';

const LINEUP_QUERY = graphql(`
  query SceneLineup($ids: [ID!]) {
    users(ids: $ids) { id displayName profileImageURL(width: 70) }
  }
`);

/**
 * The ID is renamed while unpacking, so it can be passed in shorthand to each tracker.
 */
function sendEvents({ id: channel_id }: SceneChannel): void {
  trackSharedChatHostActions({ channel_id, action: 'start' });
  trackCollaborationHostAction({ channel_id, action: 'invite' });
  trackCollaborationGuestAction({ channel_id, action: 'join' });
  trackCollaborationSessionStart({ channel_id });
  trackCollaborationPhoneVerification({ channel_id, action: 'prompt' });
}

/**
 * The error is built only to be logged and is never thrown, so the page carries on.
 */
function reportError({ login }: SceneChannel): void {
  const error = new Error('The call is full');
  logStagemateClientError({ message: 'join_failed', errorCode: '403', error, context: { channel: login } });
}

export function Collaboration({ channel }: { channel: SceneChannel }) {
  const { sharedChatSession } = useSharedChatSession(channel.id);
  // Participants without a channel ID are dropped: three participants of which one has none give
  // two IDs. Without a session or a participant list this is undefined.
  const ids = sharedChatSession?.participants?.flatMap((participant) => participant.channel?.id ?? []);
  // Skipped only while ids is undefined; an empty list still sends the query.
  const { data } = useQuery(LINEUP_QUERY, { variables: { ids }, skip: !ids });
  // Drops null users and turns a missing display name into an empty string.
  const users = data?.users?.flatMap((user) =>
    user ? { ...user, displayName: user.displayName ?? '' } : [],
  );
  return (
    <Section title="Collaboration">
      <Value name="shared chat" value={sharedChatSession?.status ?? 'none'} />
      <AvatarLineup users={users ?? []} size={40} />
      <Value
        name="request to join"
        value={{
          maxSize: getRequestToJoinMaxSize(),
          subscriptionLimit: isRtjSubscriptionLimitOn(),
          followLimit: isRtjFollowLimitOn(),
          inactiveGuest: isRtjInactiveGuestOn(),
          backendInvites: isRtjBackendInvitesOn(),
        }}
      />
      <Action label="Report a Stagemate error" run={() => reportError(channel)} />
      <Action label="Send the collaboration events" run={() => sendEvents(channel)} />
    </Section>
  );
}
