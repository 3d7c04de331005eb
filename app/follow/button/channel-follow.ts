/*
 * Gives components one callback that follows a channel and one that unfollows it. Both send the
 * request through changeFollow and sort its outcome: 'replaced' and 'declined' end silently,
 * 'done' is a success, and anything else a failure. The callbacks turn this into snackbars and a
 * result for the caller, and keep no follow state themselves.
 */
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { getErrorMessage, usePlatformOrNull } from '#app/platform';
import { followRefusal } from '../error-messages';
import { followedText } from '../followed-text';
import { changeFollow } from '../requests';

/**
 * In ICU message syntax a doubled apostrophe stands for a single one, so the viewer reads
 * "Couldn't".
 */
const messages = defineMessages({
  failed: { id: 'Follow.failed', defaultMessage: "Couldn''t follow. Please try again." },
  unfollowed: { id: 'Follow.unfollowed', defaultMessage: 'Unfollowed' },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short };

/** "dropped": the viewer has unfollowed meanwhile, or didn't pass a step that the service wanted. */
type FollowOutcome = { status: 'followed' | 'failed' | 'dropped' } | { status: 'rejected'; code: string };

interface FollowTarget {
  channelId: string;
  channelDisplayName?: string | null;
  /** True if the screen itself shows that the viewer follows now. A failure is told all the same. */
  isSuccessShown?: boolean;
}

/** Follows a channel and tells the viewer how it went. */
export function useFollowChannelAction(): (target: FollowTarget) => Promise<FollowOutcome> {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const intl = useIntl();
  return useCallback(
    async ({ channelId, channelDisplayName, isSuccessShown = false }) => {
      const outcome = await changeFollow(client, channelId, true);
      if (outcome.status === 'replaced' || outcome.status === 'declined') return { status: 'dropped' };
      if (outcome.status !== 'done') {
        // A refusal may have a text of its own; the general one is used when followRefusal has
        // none.
        const message =
          followRefusal(intl, outcome, channelDisplayName ?? '') ?? intl.formatMessage(messages.failed);
        addSnackbar({ ...SNACKBAR, type: 'error', message });
        // The code is passed on only if there is one: a refusal without it, or with an empty one,
        // counts as 'failed'. The snackbar has been added in both cases.
        return outcome.status === 'refused' && outcome.code
          ? { status: 'rejected', code: outcome.code }
          : { status: 'failed' };
      }
      if (!isSuccessShown) {
        addSnackbar({ ...SNACKBAR, type: 'success', message: followedText(intl, channelDisplayName) });
      }
      return { status: 'followed' };
    },
    [client, addSnackbar, intl],
  );
}

/** Unfollows a channel, and resolves with whether it succeeded. On a refusal the follow stays. */
export function useUnfollowChannelAction(): (channelId: string) => Promise<boolean> {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  // Without a platform the unfollow works the same, but no availability is tracked.
  const analytics = usePlatformOrNull()?.analytics;
  return useCallback(
    async (channelId) => {
      const outcome = await changeFollow(client, channelId, false);
      // Returns before the tracking, so an unfollow that was replaced or declined doesn't count as
      // unavailable.
      if (outcome.status === 'replaced' || outcome.status === 'declined') return false;
      const isDone = outcome.status === 'done';
      // Only an 'unknown' outcome has its error read here. A refusal is tracked as unavailable
      // without a reason.
      const error = outcome.status === 'unknown' ? outcome.error : undefined;
      analytics?.trackAvailability({
        name: 'UnFollowButtonPress',
        category: 'community',
        is_available: isDone,
        ...(error !== undefined && { reason: getErrorMessage(error) }),
      });
      if (isDone) {
        addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(messages.unfollowed) });
      }
      // A failure adds no snackbar, so false is all that the caller learns of it.
      return isDone;
    },
    [client, addSnackbar, formatMessage, analytics],
  );
}
