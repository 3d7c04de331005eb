import { SharedChatCheerAttribution, SharedChatIdentifiersPart, SourceOnlyLine } from '../parts/shared-chat';
import { useSharedChatAttribution, useSharedChatData } from '../surroundings/shared-chat';

// The source-channel marks of a shared-chat message. Only these messages read the context.

interface SourceProps {
  sourceRoomID: string;
}

export function SourceAvatar({ sourceRoomID }: SourceProps) {
  const { currentChannelID, viewerCanSeeIdentifiers } = useSharedChatData();
  const { sourceChannelData: channel } = useSharedChatAttribution(sourceRoomID);
  const isOwn = sourceRoomID === currentChannelID;
  if (!channel || (isOwn && !viewerCanSeeIdentifiers)) return null;
  return (
    <SharedChatIdentifiersPart
      displayName={channel.displayName ?? ''}
      profileImageURL={channel.profileImageURL}
      primaryColorHex={channel.primaryColorHex}
      sentFromCurrentChannel={isOwn}
    />
  );
}

export function SourceOfCheer({ sourceRoomID }: SourceProps) {
  const { attributionDisplayName } = useSharedChatAttribution(sourceRoomID);
  return attributionDisplayName ? (
    <SharedChatCheerAttribution channelDisplayName={attributionDisplayName} />
  ) : null;
}

export function SourceOnlyNote({ sourceRoomID }: SourceProps) {
  const { sourceChannelData } = useSharedChatAttribution(sourceRoomID);
  return sourceChannelData?.displayName ? (
    <SourceOnlyLine channelDisplayName={sourceChannelData.displayName} />
  ) : null;
}
