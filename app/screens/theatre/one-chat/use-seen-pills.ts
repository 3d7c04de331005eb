import { useState } from 'react';
import type { ChatStore } from '#app/chat';
import { useTheatreChatCoordinationContext } from '../chat/room';

/** By chat store, which outlives the overlay: a visit to the column must not replay the pills. */
const seenByChat = new WeakMap<ChatStore, ReadonlySet<string>>();

/** The highlights whose pill the viewer has seen in this channel, and a function that adds one. */
export function useSeenPills() {
  const { chatStore } = useTheatreChatCoordinationContext();
  const [seen, setSeen] = useState(() => seenByChat.get(chatStore) ?? new Set<string>());
  function markSeen(highlightId: string): void {
    const next = new Set(seen).add(highlightId);
    seenByChat.set(chatStore, next);
    setSeen(next);
  }
  return [seen, markSeen] as const;
}
