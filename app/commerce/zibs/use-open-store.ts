import { useMaybeTheatreSelector, type ZibsStoreRequest } from '#app/theatre-session';

/** Opens the theatre's Zibs store. Undefined outside a theatre, where there is no store to open. */
export const useOpenZibsStore = (): ((request: ZibsStoreRequest) => void) | undefined =>
  useMaybeTheatreSelector((state) => state.setZibsStore, undefined);
