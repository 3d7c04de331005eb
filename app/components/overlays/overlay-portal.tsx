import {
  createContext,
  Fragment,
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';
import { createListeners } from '#app/platform';
import { zIndex } from '../theme';

type Entries = readonly (readonly [key: string, element: ReactNode])[];

function createPortalStore() {
  let entries: Entries = [];
  const listeners = createListeners();
  return {
    get: () => entries,
    subscribe(listener: () => void) {
      const subscription = listeners.add(listener);
      return () => subscription.remove();
    },
    set(key: string, element: ReactNode) {
      const at = entries.findIndex(([other]) => other === key);
      if (at < 0 && element === null) return;
      // Existing entries keep their order; new ones go on top.
      if (at < 0) entries = [...entries, [key, element]];
      else if (element === null) entries = entries.filter(([other]) => other !== key);
      else entries = entries.map((entry) => (entry[0] === key ? [key, element] : entry));
      listeners.notify();
    },
  };
}

type PortalStore = ReturnType<typeof createPortalStore>;

const PortalContext = createContext<PortalStore | null>(null);

/** The overlays of each open window, the top window's last. */
const useWindows = create<readonly PortalStore[]>(() => []);

function OpenWindow({ store }: { store: PortalStore }) {
  useLayoutEffect(() => {
    useWindows.setState((windows) => [...windows, store], true);
    return () => useWindows.setState((windows) => windows.filter((other) => other !== store), true);
  }, [store]);
  return null;
}

/** The window that was on top when the caller mounted. Once that has closed, the one that is then on top. */
export function useTopWindow(): PortalStore | undefined {
  const windows = useWindows();
  const [top, setTop] = useState(windows.at(-1));
  if (top && !windows.includes(top)) setTop(windows.at(-1));
  return top;
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: zIndex.overlay } });

function OverlayLayer({ store }: { store: PortalStore }) {
  const entries = useSyncExternalStore(store.subscribe, store.get, store.get);
  if (entries.length === 0) return null;
  return (
    <View pointerEvents="box-none" style={styles.layer}>
      {entries.map(([key, element]) => (
        <Fragment key={key}>{element}</Fragment>
      ))}
    </View>
  );
}

interface OverlayProviderProps {
  /** Whether the children are the content of a sheet or another window. */
  isWindow?: boolean;
  children?: ReactNode;
}

/** Holds what floats above its children, such as tooltips. Each sheet and dialog has one of its own. */
export function OverlayProvider({ isWindow = false, children }: OverlayProviderProps) {
  const [store] = useState(createPortalStore);
  return (
    <PortalContext value={store}>
      {/* Before the content, so that windows opened by the content lie above. */}
      {isWindow && <OpenWindow store={store} />}
      {children}
      <OverlayLayer store={store} />
    </PortalContext>
  );
}

/** Renders the element in the given window or the nearest `OverlayProvider`, for as long as the caller passes one. */
export function useOverlayPortal(element: ReactElement | null | undefined, window?: PortalStore): void {
  const nearest = useContext(PortalContext);
  const store = window ?? nearest;
  const key = useId();
  useLayoutEffect(() => store?.set(key, element ?? null), [store, key, element]);
  useEffect(() => () => store?.set(key, null), [store, key]);
}
