// On our hosts `keyboardRoom` is always 0; only `inputSurfaceOpen` matters.
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { resolveMessageRegionKeyboardInset } from '#app/chat-lines';
import { clock, type KeyboardFrame, keyboard, lifecycle, useLatestRef } from '#app/platform';

// Keyboard overlap. This host resizes its window for the keyboard, so nothing is covered; on other hosts
// these two functions would measure it.
const mountKeyboardOverlap = (_enabled: boolean): number => 0;
export const useSettledKeyboardOverlap = (_enabled: boolean): number => 0;

/** The overlap of an opening keyboard; null when unknown. */
const overlapForEventFrame = ({ height }: KeyboardFrame): number | null =>
  Number.isFinite(height) ? Math.max(0, height) : null;

/** Whether a keyboard event is ours: while another app is in front, it belongs to that app. */
const isOwnKeyboardEvent = (): boolean => lifecycle().getState() === 'active';

/** Calls back when the app resumes and the keyboard has gone without a hide event. */
export function useKeyboardAbsentOnResume(onAbsent: () => void, { enabled }: { enabled: boolean }): void {
  const latest = useLatestRef(onAbsent);
  useEffect(() => {
    if (!enabled) return;
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'active' && !keyboard().isVisible()) latest.current();
    });
    return () => subscription.remove();
  }, [enabled, latest]);
}

/** A keyboard that opens later than this after a claim isn't the composer's. */
const CLAIM_WINDOW_MS = 1000;
const NO_CLAIM = Number.NEGATIVE_INFINITY;

/** What covers the lower part of the chat while the viewer types or uses a tray. */
export interface InputSurfaceState {
  /** Points that the message region gives up to the keyboard. */
  keyboardRoom: number;
  /** Whether the keyboard or a tray is open, or the composer is focused. */
  inputSurfaceOpen: boolean;
  /** When the composer last claimed the keyboard. */
  composerClaimAt: number;
}

const createSurfaceStore = (state: Partial<InputSurfaceState> = {}): StoreApi<InputSurfaceState> =>
  createStore(() => ({ keyboardRoom: 0, inputSurfaceOpen: false, composerClaimAt: NO_CLAIM, ...state }));

const NO_SURFACE = createSurfaceStore();
const SurfaceContext = createContext<StoreApi<InputSurfaceState> | null>(null);

interface InputSurface {
  /** Whether to track the keyboard. */
  enabled: boolean;
  composerBottomInset: number;
  trayOpen: boolean;
  inputFocused: boolean;
}

export interface InputSurfaceProviderProps extends InputSurface {
  children?: ReactNode;
}

/** Whether the input covers part of the chat. A focused composer counts until its keyboard has come and gone. */
const isSurfaceOpen = (
  room: number,
  { trayOpen, inputFocused }: InputSurface,
  ownsKeyboard = false,
  isBacked = false,
): boolean => trayOpen || (room > 0 && (ownsKeyboard || inputFocused)) || (inputFocused && !isBacked);

export function InputSurfaceProvider({ children, ...surface }: InputSurfaceProviderProps) {
  const [store] = useState(() => {
    const keyboardOverlap = mountKeyboardOverlap(surface.enabled);
    const keyboardRoom = resolveMessageRegionKeyboardInset({ ...surface, keyboardOverlap });
    return createSurfaceStore({ keyboardRoom, inputSurfaceOpen: isSurfaceOpen(keyboardRoom, surface) });
  });
  return (
    <SurfaceContext value={store}>
      <InputSurfaceTracker store={store} {...surface} />
      {children}
    </SurfaceContext>
  );
}

function InputSurfaceTracker({ store, ...surface }: InputSurface & { store: StoreApi<InputSurfaceState> }) {
  const { enabled, inputFocused } = surface;
  const keyboardOverlap = useSettledKeyboardOverlap(enabled);
  const keyboardRoom = resolveMessageRegionKeyboardInset({ ...surface, keyboardOverlap });
  const [ownsKeyboard, setOwnsKeyboard] = useState(false);
  const [wasBacked, setBacked] = useState(false);
  if (ownsKeyboard && keyboardOverlap === 0) setOwnsKeyboard(false);
  const isBacked = inputFocused && (wasBacked || keyboardRoom > 0);
  if (isBacked !== wasBacked) setBacked(isBacked);
  const inputSurfaceOpen = isSurfaceOpen(
    keyboardRoom,
    surface,
    ownsKeyboard && keyboardOverlap > 0,
    isBacked,
  );

  useLayoutEffect(() => {
    store.setState({ keyboardRoom, inputSurfaceOpen });
  }, [store, keyboardRoom, inputSurfaceOpen]);

  useEffect(() => {
    if (!enabled) return;
    const subscription = keyboard().subscribe('willChangeFrame', (frame) => {
      const overlap = overlapForEventFrame(frame);
      if (overlap === null || (overlap > 0 && !isOwnKeyboardEvent())) return;
      const isClaimed = clock().now() - store.getState().composerClaimAt <= CLAIM_WINDOW_MS;
      if (overlap > 0 && isClaimed) store.setState({ composerClaimAt: NO_CLAIM });
      setOwnsKeyboard((owned) => overlap > 0 && (owned || isClaimed));
    });
    return () => subscription.remove();
  }, [enabled, store]);
  return null;
}

export const useInputSurfaceSelector = <T,>(select: (state: InputSurfaceState) => T): T =>
  useStore(useContext(SurfaceContext) ?? NO_SURFACE, select);

/** Returns a function for the composer to call right before it opens the keyboard. */
export function useClaimComposerKeyboard(): () => void {
  const store = useContext(SurfaceContext);
  return useMemo(() => () => store?.setState({ composerClaimAt: clock().now() }), [store]);
}

/** Returns a function that withdraws the composer's claim, so that another field's keyboard can't use it. */
export function useReleaseComposerKeyboardClaim(): () => void {
  const store = useContext(SurfaceContext);
  return useMemo(() => () => store?.setState({ composerClaimAt: NO_CLAIM }), [store]);
}
