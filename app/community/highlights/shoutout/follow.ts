import { useApolloClient } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { changeFollow, followedText, followRefusal, useIsFollowing } from '#app/follow';
import { accessibility, useTrack } from '#app/platform';
import type { ShoutoutEvent } from '#app/pubsub';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';

export const shoutoutMessages = defineMessages({
  follow: { id: 'Shoutout.follow', defaultMessage: 'Follow' },
  // The viewer follows already.
  following: { id: 'Shoutout.following', defaultMessage: 'Following' },
  followRefused: {
    id: 'Shoutout.followRefused',
    defaultMessage: "We couldn''t follow that channel right now.",
  },
  unfollowFailed: { id: 'Shoutout.unfollowFailed', defaultMessage: "Couldn''t unfollow. Please try again." },
});

/** The state and the press of a shout-out's follow button. The caller deals with a signed-out viewer's press. */
export function useShoutoutFollow(
  shoutout: ShoutoutEvent,
  refusalText: MessageDescriptor = shoutoutMessages.followRefused,
) {
  const { targetUserID: targetID } = shoutout;
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useTrack();
  const following = useIsFollowing(targetID);

  /** Resolves with the status of `changeFollow`. After "refused" a snackbar has said why; otherwise nothing was shown. */
  async function toggle() {
    track('shoutout_client_interaction', {
      action: following ? 'unfollow' : 'follow',
      caller_id: shoutout.callerID,
      channel_id: shoutout.broadcasterID,
      shoutout_id: shoutout.shoutoutID,
    });
    const outcome = await changeFollow(client, targetID, !following);
    if (outcome.status === 'refused') {
      const message =
        followRefusal(intl, outcome, shoutout.targetDisplayName) ?? intl.formatMessage(refusalText);
      addSnackbar({ type: 'error', message, fullWidth: true, duration: SNACKBAR_DURATION.short });
    }
    if (outcome.status === 'done' && !following) {
      // The eye sees it on the button.
      accessibility().announce(followedText(intl, shoutout.targetDisplayName));
      track('follow', {
        channel_id: targetID,
        channel: shoutout.targetLogin,
        src: 'shoutout',
        content_type: 'live',
        channel_state: 'live',
        partner: null,
        screen_name: THEATRE_SCREEN_NAME,
        follow_flow: 'shoutout',
      });
    }
    return outcome.status;
  }

  return { isFollowing: following, toggle };
}
