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

const PortalContext = createContext<ReturnType<typeof createPortalStore> | null>(null);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: zIndex.overlay } });

function OverlayLayer({ store }: { store: ReturnType<typeof createPortalStore> }) {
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

/** Holds what floats above its children, such as tooltips. Each sheet and dialog has one of its own. */
export function OverlayProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createPortalStore);
  return (
    <PortalContext value={store}>
      {children}
      <OverlayLayer store={store} />
    </PortalContext>
  );
}

/** Renders the element in the nearest `OverlayProvider`, for as long as the caller passes one. */
export function useOverlayPortal(element: ReactElement | null | undefined): void {
  const store = useContext(PortalContext);
  const key = useId();
  useLayoutEffect(() => store?.set(key, element ?? null), [store, key, element]);
  useEffect(() => () => store?.set(key, null), [store, key]);
}
