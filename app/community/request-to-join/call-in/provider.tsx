import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { noop } from '#app/platform';
import type { Collaborators, RtjQueue, RtjRequestLocation } from '../model';

/** A channel's queue that isn't closed, and the guests and invited viewers of its call. */
export interface RtjSession {
  channelID: string;
  queue: RtjQueue;
  collaborators: Collaborators | null | undefined;
}

interface CallInStoreState {
  /** The channel's current session. `RequestToJoinHighlightService` writes it, because it holds the queries. */
  session: RtjSession | null;
  /** What the sheet was last opened for. It stays while the sheet closes. */
  request: { queueID: string; location: RtjRequestLocation } | null;
  isOpen: boolean;
}

const createCallInStore = () =>
  createStore<CallInStoreState>(() => ({ session: null, request: null, isOpen: false }));

interface CallInContext {
  store: ReturnType<typeof createCallInStore>;
  openRtjCallIn(queueID: string, location: RtjRequestLocation): void;
}

const Context = createContext<CallInContext>({ store: createCallInStore(), openRtjCallIn: noop });

/** Holds a theatre's queue and the state of its call-in sheet. */
export function RtjCallInProvider({ children }: { children?: ReactNode }) {
  const [value] = useState((): CallInContext => {
    const store = createCallInStore();
    return {
      store,
      openRtjCallIn: (queueID, location) => store.setState({ request: { queueID, location }, isOpen: true }),
    };
  });
  return <Context value={value}>{children}</Context>;
}

/** Returns `openRtjCallIn`, which opens the call-in sheet. Outside a provider it does nothing. */
export const useRtjCallIn = (): Pick<CallInContext, 'openRtjCallIn'> => useContext(Context);

export const useCallInStoreApi = () => useContext(Context).store;

export const useCallInSelector = <Value,>(select: (state: CallInStoreState) => Value): Value =>
  useStore(useCallInStoreApi(), select);
