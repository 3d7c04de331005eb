import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { getErrorMessage, useKeyedState, usePlatformOrNull } from '#app/platform';
import { formatFollowErrorMessage } from '../error-messages';
import { followUser, unfollowUser } from '../requests';

const messages = defineMessages({
  failed: { id: 'Follow.failed', defaultMessage: "Couldn''t follow. Please try again." },
  following: { id: 'Follow.following', defaultMessage: 'You are now following!' },
  followingChannel: { id: 'Follow.followingChannel', defaultMessage: 'You are now following {displayName}!' },
  unfollowed: { id: 'Follow.unfollowed', defaultMessage: 'Unfollowed' },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short };

/** Shows a follow state until the promise has settled. The promise must never reject. */
export type SetOptimisticFollowing = (value: boolean, pending: Promise<unknown>) => void;

interface Operation {
  value: boolean;
}
const NONE: readonly Operation[] = [];

/** The follow state for buttons: the service's value, overridden by this viewer's pending change. */
export function useChannelFollow(isFollowing: boolean, channelId?: string | null) {
  const [operations, setOperations] = useKeyedState([usePlatformOrNull()?.session.userId, channelId], NONE);
  const setOptimisticFollowing = useCallback<SetOptimisticFollowing>(
    (value, pending) => {
      const operation: Operation = { value };
      setOperations((before) => [...before, operation]);
      const end = () => setOperations((before) => before.filter((other) => other !== operation));
      pending.then(end, end);
    },
    [setOperations],
  );
  return { isFollowing: operations.at(-1)?.value ?? isFollowing, setOptimisticFollowing };
}

export type FollowOutcome = { status: 'followed' | 'failed' } | { status: 'rejected'; code: string };

export interface FollowTarget {
  channelId: string;
  channelDisplayName?: string | null;
  setOptimisticFollowing: SetOptimisticFollowing;
}

/** Follows a channel and tells the viewer how it went. */
export function useFollowChannelAction(): (target: FollowTarget) => Promise<FollowOutcome> {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const intl = useIntl();
  return useCallback(
    async ({ channelId, channelDisplayName, setOptimisticFollowing }) => {
      const request = followUser(client, channelId).catch(() => null);
      setOptimisticFollowing(true, request);

      const answer = await request;
      const code = answer?.error?.code;
      if (!answer || code) {
        const known = formatFollowErrorMessage(intl, code, channelDisplayName ?? '');
        const message = known?.message ?? intl.formatMessage(messages.failed);
        addSnackbar({ ...SNACKBAR, type: 'error', message });
        return code ? { status: 'rejected', code } : { status: 'failed' };
      }
      const message = channelDisplayName
        ? intl.formatMessage(messages.followingChannel, { displayName: channelDisplayName })
        : intl.formatMessage(messages.following);
      addSnackbar({ ...SNACKBAR, type: 'success', message });
      return { status: 'followed' };
    },
    [client, addSnackbar, intl],
  );
}

/** Unfollows a channel, and resolves with whether it succeeded. On a refusal the follow stays. */
export function useUnfollowChannelAction(): (
  target: Pick<FollowTarget, 'channelId' | 'setOptimisticFollowing'>,
) => Promise<boolean> {
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  const analytics = usePlatformOrNull()?.analytics;
  return useCallback(
    async ({ channelId, setOptimisticFollowing }) => {
      const request = unfollowUser(client, channelId).then(
        (isDone) => ({ isDone, failure: null }),
        (error: unknown) => ({ isDone: false, failure: getErrorMessage(error) }),
      );
      setOptimisticFollowing(false, request);

      const { isDone, failure } = await request;
      analytics?.trackAvailability({
        name: 'UnFollowButtonPress',
        category: 'community',
        is_available: isDone,
        ...(failure !== null && { reason: failure }),
      });
      if (isDone) {
        addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(messages.unfollowed) });
      }
      return isDone;
    },
    [client, addSnackbar, formatMessage, analytics],
  );
}
