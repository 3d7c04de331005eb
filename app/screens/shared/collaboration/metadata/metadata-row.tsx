import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import type { DocumentType } from '#app/graphql';
import { activeSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { useCollaboration } from '../guests';
import { CollaborationMetadata, type CollaborationMetadataProps } from './collaboration-metadata';
import { useCollabIntroBanner } from './use-intro-banner';

/** The other channels that share this channel's chat. Keeps its identity while they stay the same. */
function useSharedChatCollaboratorIDs(
  data: DocumentType<typeof SHARED_CHAT_SESSION_QUERY> | undefined,
  channelId: string,
): readonly string[] {
  const ids = activeSharedChatParticipantIDs(data) ?? [];
  const others = ids.includes(channelId) ? ids.filter((id) => id !== channelId) : [];
  const key = others.sort().join(',');
  return useMemo(() => (key === '' ? [] : key.split(',')), [key]);
}

interface CollaborationMetadataRowProps
  extends Pick<
    CollaborationMetadataProps,
    | 'channelID'
    | 'channelDisplayName'
    | 'onCollaborationPress'
    | 'surfaceColor'
    | 'dividerColor'
    | 'bleedHorizontal'
  > {
  isLive: boolean;
}

/** The collaboration row with its data. The screen loads the group, and keeps it current, with `useCollaboratorList`. */
export function CollaborationMetadataRow({ isLive, ...row }: CollaborationMetadataRowProps) {
  const { channelID } = row;
  const { collaborators, hasCollaborationGroup, collaborationID } = useCollaboration(
    channelID,
    isLive,
    'cache-only',
  );
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    skip: !hasCollaborationGroup,
  });
  const sharedChatParticipantIDs = useSharedChatCollaboratorIDs(data, channelID);
  const showIntroBanner = useCollabIntroBanner(channelID, collaborationID);
  return (
    <CollaborationMetadata
      {...row}
      collaborators={collaborators}
      sharedChatParticipantIDs={sharedChatParticipantIDs}
      showIntroBanner={showIntroBanner}
    />
  );
}
