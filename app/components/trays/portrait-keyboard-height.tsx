import { createContext, type ReactNode, useContext, useState } from 'react';

/** Not reactive: a tray reads the height when it opens. */
export interface PortraitKeyboardHeightStore {
  set(height: number): void;
  get(): number;
}

export function createPortraitKeyboardHeightStore(): PortraitKeyboardHeightStore {
  let height = 0;
  return {
    set(next) {
      height = next;
    },
    get: () => height,
  };
}

const Context = createContext<PortraitKeyboardHeightStore>({ set() {}, get: () => 0 });

/** Remembers how high the keyboard is, for the trays that take its place. */
export function PortraitKeyboardHeightProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createPortraitKeyboardHeightStore);
  return <Context value={store}>{children}</Context>;
}

export const usePortraitKeyboardHeightStoreApi = (): PortraitKeyboardHeightStore => useContext(Context);

/** The height when the calling tray opened; a keyboard measured later doesn't move it. */
export function usePortraitKeyboardHeightAtOpen(): number {
  const store = usePortraitKeyboardHeightStoreApi();
  const [height] = useState(store.get);
  return height;
}
