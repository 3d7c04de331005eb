import { createContext, useContext } from 'react';
import type { ChatStore } from '#app/chat';

/** What all pieces of one theatre's chat share. */
export interface TheatreChatCoordination {
  chatStore: ChatStore;
}

const CoordinationContext = createContext<TheatreChatCoordination | null>(null);

export const TheatreChatCoordinationProvider = CoordinationContext.Provider;

export function useTheatreChatCoordinationContext(): TheatreChatCoordination {
  const coordination = useContext(CoordinationContext);
  if (coordination) return coordination;
  throw new Error('useTheatreChatCoordinationContext must be used within a TheatreChatCoordinationProvider');
}
