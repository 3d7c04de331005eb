import { useQuery } from '@apollo/client/react';
import * as v from 'valibot';
import { type DocumentType, graphql } from '#app/graphql';
import { pageCore, readPushData } from '#web/platform';
import { useModeratorActionsListener } from './moderator-actions';

const MODERATOR_STATUS_QUERY = graphql(`
  query PortalModeratorStatus($channelID: ID, $channelLogin: String) {
    user(id: $channelID, login: $channelLogin) {
      id
      displayName
      self {
        isModerator
      }
    }
    currentUser {
      id
    }
  }
`);

/** A channel's id or its login. One of them is enough. */
interface ChannelKey {
  channelID?: string | null;
  channelLogin?: string | null;
}

const variablesOf = ({ channelID, channelLogin }: ChannelKey) => ({
  channelID: channelID || undefined,
  channelLogin: channelLogin || undefined,
});

const isEmpty = ({ channelID, channelLogin }: ChannelKey) => !channelID && !channelLogin;

function statusOf({ user, currentUser }: Partial<DocumentType<typeof MODERATOR_STATUS_QUERY>> = {}) {
  const isModerator = user?.self?.isModerator ?? false;
  const isOwner = user ? user.id === currentUser?.id : false;
  return { isModerator, isOwner, isModeratorOrHigher: isModerator || isOwner };
}

const TARGET = v.object({ target_user_id: v.string() });

/**
 * Whether the viewer moderates or owns a channel, until they lose the role. All false while loading, and after a failure.
 */
export function useModeratorStatus(channel: ChannelKey) {
  const query = useQuery(MODERATOR_STATUS_QUERY, {
    variables: variablesOf(channel),
    skip: isEmpty(channel),
  });
  const { data, loading, error } = query;
  const status = statusOf(data);
  useModeratorActionsListener(
    status.isModerator ? data?.user?.id : null,
    (message, reread) => {
      const removed = readPushData(message, 'moderator_removed', TARGET);
      if (removed && removed.target_user_id === data?.currentUser?.id) reread();
    },
    query,
  );
  return {
    loading: loading && !data,
    hasFailed: error !== undefined && !data,
    isUnknownChannel: data?.user === null,
    channelName: data?.user?.displayName,
    /** Whether the service sees nobody signed in. The page can still hold an expired login. */
    isSignedOut: data?.currentUser === null,
    ...status,
  };
}

export async function fetchModeratorStatus(channel: ChannelKey) {
  if (isEmpty(channel)) return statusOf();
  const { data } = await pageCore.graphql.query({
    query: MODERATOR_STATUS_QUERY,
    variables: variablesOf(channel),
  });
  return statusOf(data);
}
