import { useMemo } from 'react';
import { createViewerStore } from '#app/platform';
import type { ChatReader } from '../model/read-message';
import { useChatLineHost } from './host-context';

/** The filtered messages that the viewer has asked to see. They stay visible wherever they show. */
const useRevealedMessages = createViewerStore<{ ids: ReadonlySet<string> }>(() => ({ ids: new Set() }));

export const revealFilteredMessage = (id: string): void =>
  useRevealedMessages.setState(({ ids }) => ({ ids: new Set([...ids, id]) }));

/** The surface's viewer as `readMessage` takes them, with the messages that they have revealed. */
export function useChatReader(): ChatReader & ReturnType<typeof useChatLineHost> {
  const host = useChatLineHost();
  const revealedIds = useRevealedMessages(({ ids }) => ids);
  return useMemo(() => ({ ...host, revealedIds }), [host, revealedIds]);
}
