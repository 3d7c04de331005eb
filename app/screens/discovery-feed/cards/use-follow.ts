import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import {
  changeFollow,
  followedText,
  followRefusal,
  isFollowing as isFollowingUser,
  USER_FOLLOW_STATE_QUERY,
} from '#app/follow';
import { type AnalyticsProperties, accessibility, noop, useLatestRef, useTrack } from '#app/platform';

const messages = defineMessages({
  unfollowed: { id: 'V9uAo9', defaultMessage: 'Unfollowed {displayName}' },
  failed: { id: 'Feed.followFailed', defaultMessage: 'Something went wrong. Please try again.' },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short } as const;

export interface FollowOptions {
  broadcasterId: string;
  /** The channel's name in error messages. */
  channelDisplayName?: string | null;
  /** The channel's name in the message that confirms an unfollow. */
  displayName: string;
  /** Called with the follow state to display. */
  onFollowState(isFollowing: boolean): void;
  /** Called for every change that the viewer makes, and for a rollback. */
  onFollowChange?(isFollowing: boolean): void;
  /** Returns the current properties of a follow event. */
  getEventProperties(): AnalyticsProperties;
}

/** Follows and unfollows optimistically, and rolls back on failure. Success is announced only once confirmed. */
export function useFollow(options: FollowOptions) {
  const client = useApolloClient();
  const intl = useIntl();
  const track = useTrack();
  const { addSnackbar } = useSnackbar();
  const latest = useLatestRef({ ...options, client, intl, track, addSnackbar });
  /** Whether the viewer has followed or unfollowed here. Outside updates then don't overwrite the choice. */
  const [hasInteracted, setHasInteracted] = useState(false);

  const change = useCallback(
    (isFollowing: boolean) => {
      latest.current.onFollowState(isFollowing);
      latest.current.onFollowChange?.(isFollowing);
    },
    [latest],
  );

  const fail = useCallback(
    (wasFollowing: boolean, message?: string) => {
      const { addSnackbar, intl } = latest.current;
      change(wasFollowing);
      addSnackbar({ ...SNACKBAR, type: 'error', message: message ?? intl.formatMessage(messages.failed) });
    },
    [latest, change],
  );

  const follow = useCallback(async () => {
    const { broadcasterId: id, client, track, getEventProperties } = latest.current;
    track('follow_attempt', getEventProperties());
    setHasInteracted(true);
    change(true);
    const outcome = await changeFollow(client, id, true);
    if (outcome.status === 'replaced') return;
    if (outcome.status === 'declined') return change(false);
    if (outcome.status === 'done') {
      track('follow', latest.current.getEventProperties());
      // The eye sees it on the button.
      accessibility().announce(followedText(latest.current.intl, latest.current.displayName));
      return;
    }
    fail(false, followRefusal(latest.current.intl, outcome, latest.current.channelDisplayName ?? ''));
  }, [latest, change, fail]);

  const doUnfollow = useCallback(async () => {
    const { broadcasterId: id, client, displayName } = latest.current;
    setHasInteracted(true);
    change(false);
    const { status } = await changeFollow(client, id, false);
    if (status === 'replaced') return;
    if (status === 'declined') return change(true);
    if (status !== 'done') {
      fail(true);
      return;
    }
    const { intl, track, addSnackbar, getEventProperties } = latest.current;
    const message = intl.formatMessage(messages.unfollowed, { displayName });
    addSnackbar({ ...SNACKBAR, type: 'info', message });
    track('unfollow', getEventProperties());
  }, [latest, change, fail]);

  return { follow, doUnfollow, hasInteracted };
}

export interface SyncFollowOptions {
  broadcasterId: string;
  feedVisible: boolean;
  /** Whether this is the active card: only that one refetches. */
  isActive: boolean;
  hasInteracted: boolean;
  /** Whether the feed has requested the state since it was hidden. */
  isRequested(): boolean;
  onFollowState(isFollowing: boolean): void;
}

/** Refetches the follow state when the feed is visible again: it may have changed elsewhere. */
export function useSyncFollowOnFeedVisible({
  broadcasterId,
  feedVisible,
  isActive,
  hasInteracted,
  isRequested,
  onFollowState,
}: SyncFollowOptions): void {
  const client = useApolloClient();
  const latest = useLatestRef({ hasInteracted, isRequested, onFollowState });
  const wasVisible = useRef(feedVisible);
  useEffect(() => {
    const isBack = feedVisible && !wasVisible.current;
    wasVisible.current = feedVisible;
    if (!isBack || !isActive || latest.current.hasInteracted || latest.current.isRequested()) return;
    let isWanted = true;
    client
      .query({
        query: USER_FOLLOW_STATE_QUERY,
        variables: { userID: broadcasterId },
        fetchPolicy: 'no-cache',
      })
      .then(({ data }) => {
        if (isWanted && data && !latest.current.hasInteracted) {
          latest.current.onFollowState(isFollowingUser(data.user));
        }
      }, noop);
    return () => {
      isWanted = false;
    };
  }, [feedVisible, isActive, client, broadcasterId, latest]);
}
