import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { Dimensions } from 'react-native';
import { hasKeys, joinSubscriptions, type KeyboardFrame, keyboard } from '#app/platform';

/** The keyboard's last known height. Not reactive: a tray reads it when it opens. */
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

/** Records the keyboard's height when it shows or resizes. Enable it only in portrait. */
export function useMeasurePortraitKeyboardHeight(enabled: boolean): void {
  const store = usePortraitKeyboardHeightStoreApi();
  useEffect(() => {
    if (!enabled) return;
    const remember = (frame: KeyboardFrame) => {
      // A rotation resizes an open keyboard before the next render can disable this.
      const window = Dimensions.get('window');
      if (hasKeys(frame) && window.width <= window.height) store.set(frame.height);
    };
    const subscription = joinSubscriptions(
      keyboard().subscribe('didShow', remember),
      keyboard().subscribe('didChangeFrame', remember),
    );
    return () => subscription.remove();
  }, [enabled, store]);
}

/** The height when the calling tray opened; a keyboard measured later doesn't move it. */
export function usePortraitKeyboardHeightAtOpen(): number {
  const store = usePortraitKeyboardHeightStoreApi();
  const [height] = useState(store.get);
  return height;
}
