import { createContext, Fragment, type ReactNode, useContext, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useLatestRef } from '#app/platform';
import { TouchArea } from '../core';

interface InSheetOverlay {
  children: ReactNode;
  onDismiss(): void;
}

/** Publishes an overlay above a sheet's content under the control's id; null removes it. */
export type PublishInSheetOverlay = (id: string, overlay: InSheetOverlay | null) => void;

const PublishContext = createContext<PublishInSheetOverlay | null>(null);

export const InSheetOverlayProvider = ({
  publish,
  children,
}: {
  publish: PublishInSheetOverlay;
  children?: ReactNode;
}) => <PublishContext value={publish}>{children}</PublishContext>;

interface InSheetOverlaySlotProps extends InSheetOverlay {
  id: string;
}

/** Renders its children above the surrounding sheet while mounted. */
export function InSheetOverlaySlot({ id, onDismiss, children }: InSheetOverlaySlotProps) {
  const publish = useContext(PublishContext);
  const dismiss = useLatestRef(onDismiss);
  useLayoutEffect(() => {
    publish?.(id, { children, onDismiss: () => dismiss.current() });
  }, [publish, id, children, dismiss]);
  useLayoutEffect(() => () => publish?.(id, null), [publish, id]);
  return null;
}

/** The overlay store of one sheet, which provides `publish` and renders the layer over its content. */
export function createInSheetOverlays() {
  const store = createStore<ReadonlyMap<string, InSheetOverlay>>(() => new Map());
  const publish: PublishInSheetOverlay = (id, overlay) => {
    // Existing overlays keep their order; new ones go on top.
    const overlays = new Map(store.getState());
    if (overlay) overlays.set(id, overlay);
    else overlays.delete(id);
    store.setState(overlays, true);
  };
  return { publish, store };
}

export type InSheetOverlays = ReturnType<typeof createInSheetOverlays>;

/** Whether something lies over the content, which is then out of reach. */
export const useHasInSheetOverlay = ({ store }: InSheetOverlays): boolean =>
  useStore(store, (overlays) => overlays.size > 0);

/** Fills its parent. A tap beside an overlay dismisses it. */
export function InSheetOverlayLayer({ overlays }: { overlays: InSheetOverlays }) {
  return [...useStore(overlays.store)].map(([id, { children, onDismiss }]) => (
    <Fragment key={id}>
      <TouchArea onPress={onDismiss} style={StyleSheet.absoluteFill} testID={`${id}-beside`} />
      {children}
    </Fragment>
  ));
}
