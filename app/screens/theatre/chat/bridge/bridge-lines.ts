import type { ChatEvent, ChatStore } from '#app/chat';

/** A held message that has to make room can't be decided any more. So all that a raid's insults bring must fit. */
export const MAX_BRIDGE_LINES = 300;

/** Replaces the line of that key in its place, or appends one and drops the oldest when the list is full. */
export function upsertBridgeLine(
  chatStore: ChatStore,
  key: string,
  build: (existing: ChatEvent | undefined) => ChatEvent,
): void {
  chatStore.getState().updateBridgeLines((entries) => {
    const existing = entries.find((entry) => entry.key === key);
    const next = { key, line: build(existing?.line) };
    if (existing) return entries.map((entry) => (entry === existing ? next : entry));
    return [...entries.slice(1 - MAX_BRIDGE_LINES), next];
  });
}

export function removeBridgeLine(chatStore: ChatStore, key: string): void {
  chatStore.getState().updateBridgeLines((entries) => entries.filter((entry) => entry.key !== key));
}
