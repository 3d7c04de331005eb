import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import { pageCore } from '#web/platform';

const MODERATOR_STATUS_QUERY = graphql(`
  query PortalModeratorStatus($channelID: ID, $channelLogin: String) {
    user(id: $channelID, login: $channelLogin) {
      id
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

/** Whether the viewer moderates or owns a channel. All false while loading, and after a failure. */
export function useModeratorStatus(channel: ChannelKey) {
  const { data, loading, error } = useQuery(MODERATOR_STATUS_QUERY, {
    variables: variablesOf(channel),
    skip: isEmpty(channel),
  });
  return {
    loading,
    hasFailed: error !== undefined,
    isUnknownChannel: data?.user === null,
    /** Whether the service sees nobody signed in. The page can still hold an expired login. */
    isSignedOut: data?.currentUser === null,
    ...statusOf(data),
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
