import { createContext, useContext } from 'react';
import type { CheerLookup } from '#app/chat';

const Cheermotes = createContext<CheerLookup>(new Map());

export const ChatCheermoteProvider = Cheermotes.Provider;
/** The channel's cheermotes. Without a provider, no word counts as a cheer. */
export const useChatCheermoteLookup = (): CheerLookup => useContext(Cheermotes);
