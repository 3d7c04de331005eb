import { createContext, useContext } from 'react';
import type { CheerLookup } from '#app/chat';

const Cheermotes = createContext<CheerLookup>(new Map());

export const ChatCheermoteProvider = Cheermotes.Provider;
/** Without a provider no word is a cheer. */
export const useChatCheermoteLookup = (): CheerLookup => useContext(Cheermotes);
