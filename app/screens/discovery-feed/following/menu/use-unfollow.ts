/*
 * Unfollows a channel optimistically: the id is marked in the store before the request goes out,
 * and is then settled or restored according to the outcome. `useUnfollow` gathers the client,
 * tracking, snackbar and error reporting, and returns one async function that runs this sequence.
 * The event and the success message come only after a confirmed change, while a failure goes
 * through `fail`.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { changeFollow } from '#app/follow';
import { isFailure, useTrack } from '#app/platform';
import { reportGqlFailure, useReportErrorToSentryAndKavel } from '#app/telemetry';
import { buildFeedFollowEventProps } from '../../cards';
import { useFeedServices } from '../../context';
import type { UnfollowedChannelsStore } from '../stores';
import { type ChannelMenuTarget, nameOf } from './target';

const messages = defineMessages({
  unfollowed: { id: 'V9uAo9', defaultMessage: 'Unfollowed {displayName}' },
  failed: { id: 'uLdrPD', defaultMessage: "Couldn''t unfollow {displayName}. Try again." },
});

const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short } as const;

const unfollowProperties = (target: ChannelMenuTarget) =>
  buildFeedFollowEventProps(
    {
      channelId: target.channelId,
      channelLogin: target.login,
      channelGame: target.gameName,
      partner: target.isPartner,
      isLive: target.isLive,
      contentType: 'live',
      src: 'following',
      followFlow: 'live',
      screenName: 'home',
      location: 'home#following_tab',
    },
    { ctaVisible: false },
  );

/** Unfollows a channel. Its rows are hidden at once, and return if the service doesn't confirm. */
export function useUnfollow(store: UnfollowedChannelsStore): (target: ChannelMenuTarget) => Promise<void> {
  const client = useApolloClient();
  const track = useTrack();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const reportError = useReportErrorToSentryAndKavel();
  const { follows } = useFeedServices();

  return async (target) => {
    const { channelId } = target;
    // Read at the time of the call, so the check below sees the store as it is now and not as it
    // was at the last render.
    const { pendingIds, markUnfollowed, settle, restore } = store.getState();
    // An id that is already pending ends the call before anything is marked, so a repeated press
    // sends no second request and shows no second snackbar.
    if (pendingIds.has(channelId)) return;
    const name = { displayName: nameOf(target) };

    // Both kinds of failure end alike for the user; `type` changes only the report.
    function fail(error: unknown, type: 'gql-network' | 'gql-graphql'): void {
      restore(channelId);
      reportGqlFailure(reportError, error, {
        operation: 'UnfollowUser',
        type,
        level: 'warning',
        isExpected: true,
        componentName: 'FollowingChannelMenu',
      });
      addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.failed, name) });
    }

    markUnfollowed(channelId);
    const outcome = await changeFollow(client, channelId, false);
    if (isFailure(outcome)) {
      // Falsy for a failure with another status, and for an unknown one that carries no error.
      // Both then take the 'gql-graphql' branch with an error created here.
      const error = outcome.status === 'unknown' && outcome.error;
      return error
        ? fail(error, 'gql-network')
        : fail(new Error('UnfollowUser returned no follow edge'), 'gql-graphql');
    }
    // The viewer has followed the channel again, or the follow has stayed.
    if (outcome.status !== 'done') return restore(channelId);
    settle(channelId);
    // The channel's card would show it only after the next read.
    follows.set(channelId, false);
    track('unfollow', unfollowProperties(target));
    addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(messages.unfollowed, name) });
  };
}
