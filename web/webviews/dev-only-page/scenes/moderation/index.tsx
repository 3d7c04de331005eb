/*
 * Exercises the moderation helpers for one channel: the reward request queue, pinned chat and
 * blocked user queries, unban requests and shield mode. WithChannel supplies the channel, and its
 * fields are spread into each section as props. The sections share no state with one another; some
 * read the page store or the Apollo client themselves.
 */
import { useApolloClient, useQuery } from '@apollo/client/react';
import { PINNED_CHAT_SETTINGS_QUERY } from '#app/graphql/pinned-chat';
import { BLOCKED_USERS_QUERY } from '#app/graphql/viewer';
import {
  ChannelPointsUIContext,
  RedemptionResponseAction,
  RequestQueueAction,
  RequestQueueActionDescriptor,
  trackManageRequestQueue,
  trackRewardRequestResponse,
  useChannelPointsQueuePermissions,
} from '#web/features/community-points/request-queue';
import {
  isShieldModeEventType,
  keepUnbanRequests,
  openRewardQueuePopout,
  resolveShieldModeUser,
  ShieldModeEventType,
  shieldModeKey,
  unbanRequestPath,
  unbanRequestsLocation,
  useViewOnlyTokenQuery,
} from '#web/features/moderation/popouts';
import { pageValueStore, usePageStore } from '#web/platform';
import { Action, type SceneChannel, Section, Value, WithChannel } from '../../scene';

function RequestQueue({ id, login }: SceneChannel) {
  // Falls back to an empty string so that the event's user ID is a string even with nobody logged
  // in.
  const userID = usePageStore((state) => state.currentUser?.id ?? '');
  // The common part of both tracking events. Its uiContext is also used to open the popout, so the
  // popout and the events name the same place.
  const event = { channelID: id, userID, uiContext: ChannelPointsUIContext.ModTools };
  return (
    <Section title="Reward request queue">
      <Value name="permissions" value={useChannelPointsQueuePermissions(id)} />
      <Action
        label="Open one reward's queue"
        run={() => openRewardQueuePopout(event.uiContext, login, id, 'reward-1')}
      />
      <Action
        label="Track a bulk action"
        run={() =>
          trackManageRequestQueue({
            ...event,
            action: RequestQueueAction.BulkFulfill,
            actionDescriptor: RequestQueueActionDescriptor.AllRedemptions,
          })
        }
      />
      <Action
        label="Track a response"
        run={() =>
          trackRewardRequestResponse({
            ...event,
            redemptionID: 'redemption-1',
            isBulkAction: false,
            action: RedemptionResponseAction.Fulfilled,
          })
        }
      />
    </Section>
  );
}

function Queries({ id, login }: SceneChannel) {
  const pinnedChat = useQuery(PINNED_CHAT_SETTINGS_QUERY, { variables: { channelID: id } });
  // Takes no variables: the list hangs off the current user, not off the channel in this scene.
  const blocked = useQuery(BLOCKED_USERS_QUERY);
  // The token hook runs twice in this JSX, first with the login alone and then with a second
  // argument such as view-only-orla. Both calls must stay unconditional and in this order, as
  // React matches hooks by position.
  return (
    <Section title="Queries">
      <Value name="own session" value={useViewOnlyTokenQuery(login).data} />
      <Value name="view-only session" value={useViewOnlyTokenQuery(login, `view-only-${login}`).data} />
      <Value name="pinned chat" value={pinnedChat.data?.channel?.pinnedChatSettings} />
      <Value name="blocked users" value={blocked.data?.currentUser?.blockedUsers} />
    </Section>
  );
}

function UnbanRequests({ login }: SceneChannel) {
  // Keeps the value first and then reads it back from the page value store, so the result shows
  // what was stored.
  function keep() {
    keepUnbanRequests('pending');
    return pageValueStore.get('unbanRequests');
  }
  // The sample ID contains a slash on purpose of display: the path shows how such an ID ends up in
  // a URL.
  return (
    <Section title="Unban requests">
      <Value name="location" value={unbanRequestsLocation(login, 'pending')} />
      <Value name="path" value={unbanRequestPath('request/1')} />
      <Action label="Keep the value" run={keep} />
    </Section>
  );
}

function ShieldMode({ id, login }: SceneChannel) {
  const client = useApolloClient();
  // Adds one string by hand to the enum's values, so the filter has a candidate from outside the
  // enum to judge.
  const types = [...Object.values(ShieldModeEventType), 'moderation_action'];
  // The two resolve actions differ only in whether the login is given along with the ID, which
  // covers both shapes of input.
  return (
    <Section title="Shield mode">
      <Value name="event types" value={types.filter(isShieldModeEventType)} />
      <Value name="key" value={shieldModeKey(id, 'terms')} />
      <Action label="Resolve a user with a login" run={() => resolveShieldModeUser(client, { id, login })} />
      <Action label="Resolve a user by id" run={() => resolveShieldModeUser(client, { id })} />
    </Section>
  );
}

export default function ModerationScene() {
  return (
    <WithChannel>
      {(channel) => (
        <>
          <RequestQueue {...channel} />
          <Queries {...channel} />
          <UnbanRequests {...channel} />
          <ShieldMode {...channel} />
        </>
      )}
    </WithChannel>
  );
}
