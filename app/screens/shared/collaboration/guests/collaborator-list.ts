import type { ApolloCache } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { type CollaborationGroupMessage, collaborationGroup, usePushedFact } from '#app/pubsub';
import { COLLABORATOR_LIST_QUERY, type Collaborator, useCollaboration } from './query';

/** Removes the group's viewer count from the channel's stream. What is pushed after the group's end lacks it, so it would stay. */
function removeSharedCount(
  cache: ApolloCache,
  channelID: string,
  collaborators: readonly Collaborator[],
): void {
  const id = collaborators.find((member) => member?.user?.id === channelID)?.user?.stream?.id;
  if (!id) return;
  cache.modify({
    id: cache.identify({ __typename: 'Stream', id }),
    fields: { collaborationViewersCount: () => null },
  });
}

/** Writes a push message into the cached group. Returns false when the cache lacks the group or one of its members. */
function writeGroupMessage(
  cache: ApolloCache,
  channelID: string,
  { type, data: { group_id: groupId, users } }: CollaborationGroupMessage,
): boolean {
  const options = { query: COLLABORATOR_LIST_QUERY, variables: { channelID } };
  const channel = cache.readQuery(options)?.channel;
  const group = channel?.collaboration;
  if (!channel || group?.id !== groupId) return false;
  if (type === 'group-disbanded' || type === 'group-user-removed') {
    cache.writeQuery({ ...options, data: { channel: { ...channel, collaboration: null } } });
    removeSharedCount(cache, channelID, group.collaborators ?? []);
    return true;
  }

  const collaborators: Collaborator[] = [];
  for (const member of users ?? []) {
    const cached = group.collaborators?.find((collaborator) => collaborator?.user?.id === member.user_id);
    if (!cached?.user) return false;
    // The whole app shares the user's record, so a field that the message lacks keeps its value.
    const user = {
      ...cached.user,
      login: member.login,
      displayName: member.display_name || cached.user.displayName,
      profileImageURL: member.profile_image_url || cached.user.profileImageURL,
      primaryColorHex: member.primary_color_hex || cached.user.primaryColorHex,
    };
    collaborators.push({
      ...cached,
      id: `${groupId}-${user.id}`,
      role: member.role,
      status: member.status,
      user,
    });
  }
  const collaboration = { ...group, collaborators };
  cache.writeQuery({ ...options, data: { channel: { ...channel, collaboration } } });
  return true;
}

/** A channel's collaboration group, kept current by push messages. A screen mounts it once; its parts read the cache. */
export function useCollaboratorList(channelId: string | undefined, enabled: boolean) {
  const client = useApolloClient();
  const collaboration = useCollaboration(channelId, enabled);
  usePushedFact(collaborationGroup(enabled && channelId), {
    fold(message, reread) {
      if (!writeGroupMessage(client.cache, channelId ?? '', message)) reread();
    },
    query: collaboration.query,
    newStreamOf: null,
  });
  return collaboration;
}
