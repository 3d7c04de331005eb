import { use, useEffect, useSyncExternalStore } from 'react';
import { Platform } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import {
  createListeners,
  hasKeys,
  joinSubscriptions,
  type KeyboardEvent,
  keyboard,
  noop,
  useKeyedState,
} from '#app/platform';

const subscribeToNothing = () => noop;

function follow(events: readonly KeyboardEvent[], listener: () => void): () => void {
  const subscription = joinSubscriptions(...events.map((event) => keyboard().subscribe(event, listener)));
  return () => subscription.remove();
}

const subscribeToMoves = (onChange: () => void) => follow(['didShow', 'didHide'], onChange);
const readHeight = () => keyboard().metrics()?.height ?? 0;

/** How many points of the window the keyboard covers, once it has finished moving. */
export function useKeyboardHeight(enabled = true): number {
  const height = useSyncExternalStore(
    enabled ? subscribeToMoves : subscribeToNothing,
    enabled ? readHeight : () => 0,
  );
  // Android measures the keyboard from the navigation bar, which our windows reach below. A surface that the host has
  // shrunk for the keyboard ends above both.
  const belowBar = Platform.OS === 'android' ? (use(SafeAreaInsetsContext)?.bottom ?? 0) : 0;
  return height > 0 ? height + belowBar : 0;
}

/**
 * How many points of the window the keyboard covers. On iOS, which reports each move ahead, it changes as the keyboard starts to
 * move. For a window of its own: the host shrinks the others.
 */
export function useComingKeyboardHeight(enabled = true): number {
  const height = useKeyboardHeight(enabled);
  const [coming, setComing] = useKeyedState<number | null>(`${enabled} ${height}`, null);
  useEffect(() => {
    if (!enabled) return;
    const subscription = joinSubscriptions(
      keyboard().subscribe('willShow', (frame) => setComing(frame.height)),
      keyboard().subscribe('willHide', () => setComing(0)),
    );
    return () => subscription.remove();
  }, [enabled, setComing]);
  return coming ?? height;
}

// Shared by all subscribers. Without will-show events the latch stays unset, and the keyboard is queried.
let latch: boolean | null = null;
const subscribers = createListeners(() => {
  const subscription = joinSubscriptions(
    keyboard().subscribe('willShow', () => latchTo(true)),
    keyboard().subscribe('willHide', () => latchTo(false)),
    keyboard().subscribe('didShow', tellWhileOpen),
    keyboard().subscribe('didHide', tellWhileOpen),
  );
  return () => {
    subscription.remove();
    latch = null;
  };
});

function latchTo(next: boolean): void {
  if (latch === next) return;
  latch = next;
  subscribers.notify();
}

function tellWhileOpen(): void {
  if (latch === null) subscribers.notify();
}

function subscribeToLatch(onChange: () => void): () => void {
  const subscriber = subscribers.add(onChange);
  return () => subscriber.remove();
}

const readLatch = () => latch ?? keyboard().isVisible();

/** Whether the keyboard is up or on its way up. */
export const useKeyboardUp = (enabled = true): boolean =>
  useSyncExternalStore(enabled ? subscribeToLatch : subscribeToNothing, enabled ? readLatch : () => false);

/**
 * Whether the keyboard has appeared since `enabled` turned true. One that was already open doesn't count, nor does the bar that
 * tablets show all the time while one types on a hardware keyboard.
 */
export function useIsKeyboardVisible(enabled: boolean): boolean {
  const [isVisible, setVisible] = useKeyedState(enabled, false);
  useEffect(() => {
    if (!enabled) return;
    const subscription = joinSubscriptions(
      keyboard().subscribe('didShow', (frame) => setVisible(hasKeys(frame))),
      keyboard().subscribe('didHide', () => setVisible(false)),
    );
    return () => {
      subscription.remove();
      // A hidden component, such as chat beside the mini player, wouldn't notice that the keyboard closes.
      setVisible(false);
    };
  }, [enabled, setVisible]);
  return isVisible;
}

/** The lift of a panel whose text field the keyboard would cover. The phone moves such panels by itself. */
export const useHugFieldLift = (_panel: HugFieldPanel) => NO_LIFT;

export interface HugFieldPanel {
  enabled: boolean;
  panelRef: unknown;
  panelTop: number;
  bodyRef: unknown;
  contentRef: unknown;
  gap: number;
}

const NO_LIFT = { lift: 0, reportSheetTop: (_top: number) => {} };

export const liftForField = (a: number, b: number, c: number, d: number, e: number): number =>
  Math.max(0, a + b + c + e - d);
