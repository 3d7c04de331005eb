import { useApolloClient, useQuery } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import {
  followUser,
  formatFollowErrorMessage,
  isFollowing,
  USER_FOLLOW_STATE_QUERY,
  unfollowUser,
} from '#app/follow';
import { usePlatformOrNull } from '#app/platform';
import type { ShoutoutEvent } from '#app/pubsub';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';
import { createViewerKeyedMap, useKeyedValue } from '../../kernel';

export const shoutoutMessages = defineMessages({
  follow: { id: 'Shoutout.follow', defaultMessage: 'Follow' },
  following: { id: 'Shoutout.following', defaultMessage: 'Following' },
  followRefused: {
    id: 'Shoutout.followRefused',
    defaultMessage: "We couldn''t follow that channel right now.",
  },
  unfollowFailed: { id: 'Shoutout.unfollowFailed', defaultMessage: "Couldn''t unfollow. Please try again." },
});

/** The viewer's choice by target id, while its request is in flight. Afterwards the cache holds the truth. */
const followOverrides = createViewerKeyedMap<boolean>();

/** "refused": a snackbar has said why. "failed": the request got no response, and nothing was shown. */
type PressOutcome = 'done' | 'refused' | 'failed' | 'busy';

/** The state and the press of a shout-out's follow button. The caller deals with a signed-out viewer's press. */
export function useShoutoutFollow(
  shoutout: ShoutoutEvent,
  refusalText: MessageDescriptor = shoutoutMessages.followRefused,
) {
  const { targetUserID: targetID } = shoutout;
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const platform = usePlatformOrNull();
  const { data } = useQuery(USER_FOLLOW_STATE_QUERY, {
    variables: { userID: targetID },
    skip: !platform?.session.isLoggedIn,
  });
  const following = useKeyedValue(followOverrides, targetID) ?? isFollowing(data?.user);

  function refuse(message: string): PressOutcome {
    addSnackbar({ type: 'error', message, fullWidth: true, duration: SNACKBAR_DURATION.short });
    return 'refused';
  }

  async function follow(): Promise<PressOutcome> {
    const payload = await followUser(client, targetID);
    if (!payload || payload.error?.code) {
      const known = formatFollowErrorMessage(intl, payload?.error?.code, shoutout.targetDisplayName);
      return refuse(known?.message ?? intl.formatMessage(refusalText));
    }
    platform?.analytics.track('follow', {
      channel_id: targetID,
      channel: shoutout.targetLogin,
      src: 'shoutout',
      content_type: 'live',
      channel_state: 'live',
      partner: null,
      screen_name: THEATRE_SCREEN_NAME,
      follow_flow: 'shoutout',
    });
    return 'done';
  }

  async function unfollow(): Promise<PressOutcome> {
    const isDone = await unfollowUser(client, targetID);
    return isDone ? 'done' : refuse(intl.formatMessage(shoutoutMessages.unfollowFailed));
  }

  async function toggle(): Promise<PressOutcome> {
    if (followOverrides.get(targetID) !== undefined) return 'busy';
    followOverrides.set(targetID, !following);
    platform?.analytics.track('shoutout_client_interaction', {
      action: following ? 'unfollow' : 'follow',
      caller_id: shoutout.callerID,
      channel_id: shoutout.broadcasterID,
      shoutout_id: shoutout.shoutoutID,
    });
    const outcome = await (following ? unfollow() : follow()).catch(() => 'failed' as const);
    followOverrides.set(targetID, undefined);
    return outcome;
  }

  return { isFollowing: following, toggle };
}
