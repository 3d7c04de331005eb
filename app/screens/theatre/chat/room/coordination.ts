import { createContext, useContext, useMemo } from 'react';
import { type ChatStore, useChatSelector } from '#app/chat';
import { useCurrentUser } from '#app/graphql/viewer';
import { useCurrentUserChatPermissions } from '#app/moderation/current-user';
import type { ViewerId } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { useChannel } from '#app/theatre-session';
import { useTheatreChatStore } from './use-theatre-chat-store';

/** What all pieces of a channel's chat share. */
export interface TheatreChatCoordination {
  chatStore: ChatStore;
  /** Whether the viewer is signed in, and the service accepts their token. */
  canSend: boolean;
  viewer: { id: ViewerId; login?: string; displayName?: string | null };
  /** The viewer's roles in the channel. */
  standing: ReturnType<typeof useCurrentUserChatPermissions>;
  isModerator: boolean;
}

const CoordinationContext = createContext<TheatreChatCoordination | null>(null);

export const TheatreChatCoordinationProvider = CoordinationContext.Provider;

export function useTheatreChatCoordinationContext(): TheatreChatCoordination {
  const coordination = useContext(CoordinationContext);
  if (coordination) return coordination;
  throw new Error('useTheatreChatCoordinationContext must be used within a TheatreChatCoordinationProvider');
}

/** Acquires the channel's chat store, and tells who the viewer is there. */
export function useChatCoordination(): TheatreChatCoordination {
  const {
    id: channelID,
    login: channelLogin,
    viewer: { id: viewerID, login },
  } = useChannel();
  const chatStore = useTheatreChatStore({
    channelLogin,
    channelID,
    currentUserLogin: login,
    isBuffered: true,
  });
  const canSend = useAuthOptional()?.isLoggedIn ?? false;
  const id = canSend ? viewerID : null;
  const displayName = useCurrentUser(canSend)?.displayName;
  const viewer = useMemo(() => ({ id, login, displayName }), [id, login, displayName]);
  const known = useCurrentUserChatPermissions({ channelID, channelLogin, isLoggedIn: canSend });
  // Chat tells of a gift at once. The subscription is read seconds later, so that not all who got one ask together.
  const hasNewGift = useChatSelector(chatStore, ({ giftsToViewer }) =>
    giftsToViewer.some(({ sourceRoomID = channelID }) => sourceRoomID === channelID),
  );
  const standing = useMemo(
    () => (hasNewGift ? { ...known, isCurrentUserSubscribed: true } : known),
    [known, hasNewGift],
  );
  return useMemo(
    () => ({ chatStore, canSend, viewer, standing, isModerator: standing.isCurrentUserModerator }),
    [chatStore, canSend, viewer, standing],
  );
}
