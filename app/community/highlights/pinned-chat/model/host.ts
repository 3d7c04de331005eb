import { createContext, useContext } from 'react';
import type { usePinnedChatHostValue } from '#app/moderation/actions';

/** What a pin's card needs of the chat around it: the viewer, badges, and a moderator's actions. */
export type PinnedChatHost = ReturnType<typeof usePinnedChatHostValue>;

const Context = createContext<PinnedChatHost | null>(null);

export const PinnedChatHostProvider = Context.Provider;
export const usePinnedChatHostOrNull = () => useContext(Context);
