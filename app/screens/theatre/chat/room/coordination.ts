import { createContext, useContext } from 'react';
import type { ChatStore } from '#app/chat';
import type { useCurrentUserChatPermissions } from '#app/moderation/standing';

/** What all pieces of one chat panel share. */
export interface TheatreChatCoordination {
  chatStore: ChatStore;
  /** Whether the viewer is signed in, and the service accepts their token. */
  canSend: boolean;
  viewer: { id?: string; login?: string; displayName?: string | null };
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
