import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import {
  RtjRequestLocation,
  useCallInImpressions,
  useCallInState,
  useRtjCallIn,
} from '#app/community/request-to-join';
import type { DocumentType } from '#app/graphql';
import { usePlatformOrNull } from '#app/platform';
import { activeSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { useCollaboration } from '../guests';
import type { CollaborationMetadataProps } from './collaboration-metadata';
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

interface CollaborationInput {
  channelID: string;
  isLive: boolean;
  broadcastID: string | undefined;
}

/** The data of a `CollaborationMetadata`. The screen loads the group, and keeps it current, with `useCollaboratorList`. */
export function useCollaborationMetadataRow({ channelID, isLive, broadcastID }: CollaborationInput) {
  const group = useCollaboration(channelID, isLive, 'cache-only');
  const collaborators = group.participants;
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID },
    skip: !group.hasCollaborationGroup,
  });
  const sharedChatParticipantIDs = useSharedChatCollaboratorIDs(data, channelID);
  const showIntroBanner = useCollabIntroBanner(
    channelID,
    collaborators.length > 1 ? group.collaborationID : null,
  );
  const currentUserID = usePlatformOrNull()?.session.userId ?? undefined;
  const { state, queue } = useCallInState(channelID, currentUserID);
  const { openRtjCallIn } = useRtjCallIn();
  useCallInImpressions({ state, channelID, broadcastID, currentUserID });
  return {
    channelID,
    collaborators,
    sharedChatParticipantIDs,
    showIntroBanner,
    callInState: state,
    onCallInPress: queue ? () => openRtjCallIn(queue.queueID, RtjRequestLocation.StreamNameplate) : undefined,
  } satisfies Partial<CollaborationMetadataProps>;
}
