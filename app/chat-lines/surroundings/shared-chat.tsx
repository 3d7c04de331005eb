import { createContext, useContext, useState } from 'react';

export interface SharedChatChannelData {
  id: string;
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
  /** The channel's colour, as hex digits without "#". */
  primaryColorHex?: string | null;
}

/** Several channels' chats that run as one, as this chat sees them. */
export interface SharedChatContextValue {
  sharedChatDataByChannelID: ReadonlyMap<string, SharedChatChannelData>;
  /** The viewer sees which channel each message comes from, even for messages from this channel. */
  viewerCanSeeIdentifiers: boolean;
  currentChannelID?: string;
}

const SharedChat = createContext<SharedChatContextValue>({
  sharedChatDataByChannelID: new Map(),
  viewerCanSeeIdentifiers: false,
});

export const SharedChatProvider = SharedChat.Provider;
export const useSharedChatData = (): SharedChatContextValue => useContext(SharedChat);

export interface SharedChatAttribution {
  isSharedChat: boolean;
  sourceChannelData?: SharedChatChannelData;
  /** The line comes from this very channel, and the viewer sees where lines come from. */
  isSourceChannelCreatorView: boolean;
  isCreatorView: boolean;
  attributionDisplayName?: string;
}

const OWN_CHAT: SharedChatAttribution = Object.freeze({
  isSharedChat: false,
  isSourceChannelCreatorView: false,
  isCreatorView: false,
});

/**
 * A line's source channel, fixed on first render, so that old lines keep it when the channel leaves the
 * shared chat.
 */
export function useSharedChatAttribution(sourceRoomID: string | null | undefined): SharedChatAttribution {
  const { sharedChatDataByChannelID, viewerCanSeeIdentifiers, currentChannelID } = useSharedChatData();
  const [sourceChannelData] = useState(() =>
    sourceRoomID ? sharedChatDataByChannelID.get(sourceRoomID) : undefined,
  );
  if (!sourceRoomID || !sourceChannelData) return OWN_CHAT;
  const isSourceChannelCreatorView = viewerCanSeeIdentifiers && sourceRoomID === currentChannelID;
  return {
    isSharedChat: true,
    sourceChannelData,
    isSourceChannelCreatorView,
    isCreatorView: viewerCanSeeIdentifiers,
    attributionDisplayName: (!isSourceChannelCreatorView && sourceChannelData.displayName) || undefined,
  };
}
