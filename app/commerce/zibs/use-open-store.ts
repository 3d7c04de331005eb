import { createContext, useContext } from 'react';
import { useMaybeTheatreSelector, type ZibsStoreRequest } from '#app/theatre-session';

type OpenZibsStore = (request: ZibsStoreRequest) => void;

/** Provided by a screen that mounts the Zibs store without a theatre. */
export const OpenZibsStoreContext = createContext<OpenZibsStore | undefined>(undefined);

/** Opens the screen's Zibs store. Undefined on a screen that has none. */
export function useOpenZibsStore(): OpenZibsStore | undefined {
  const openInTheatre = useMaybeTheatreSelector((state) => state.setZibsStore, undefined);
  return useContext(OpenZibsStoreContext) ?? openInTheatre;
}
