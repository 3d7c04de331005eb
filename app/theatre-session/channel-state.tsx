import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  useContext,
  useEffect,
} from 'react';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import {
  type AnalyticsProperties,
  useKeyedState,
  useLatestRef,
  useTrack,
  useViewerVisit,
} from '#app/platform';

/** A piece of state that was declared by `channelState`. */
export interface ChannelState<T> {
  readonly initial: T;
}

interface Cell<T> {
  store: StoreApi<T>;
  set: Dispatch<SetStateAction<T>>;
}

function createCell<T>({ initial }: ChannelState<T>): Cell<T> {
  const store = createStore<T>(() => initial);
  return { store, set: (next) => store.setState(next, true) };
}

const CellsContext = createContext<Map<unknown, unknown> | null>(null);

/**
 * Holds the state of one viewer in a channel. Another viewer or channel starts with the initial values. A viewer whom the
 * service names late is still the same one.
 */
export function ChannelStateProvider({ channel, children }: { channel: string; children?: ReactNode }) {
  const [cells] = useKeyedState([channel, useViewerVisit()], new Map<unknown, unknown>());
  return <CellsContext value={cells}>{children}</CellsContext>;
}

/** Declares a piece of state for `useChannelState`, at module level. */
export const channelState = <T,>(initial: T): ChannelState<T> => ({ initial });

function useCell<T>(state: ChannelState<T>): Cell<T> {
  const cells = useContext(CellsContext) as Map<ChannelState<T>, Cell<T>> | null;
  if (!cells) throw new Error('useChannelState must be used within a ChannelProvider');
  const cell = cells.get(state) ?? createCell(state);
  cells.set(state, cell);
  return cell;
}

/**
 * `useState` for what the viewer has begun in a screen's channel: a reply, a form, an open sheet. It belongs to the
 * channel and the viewer instead of the component, so a rotation, the small player or a closed column ends nothing: the
 * next component that asks for `state` goes on with it.
 *
 * It ends when the screen closes, or shows another channel or viewer. A setter that is called later changes nothing
 * that shows.
 */
export function useChannelState<T>(state: ChannelState<T>): [T, Dispatch<SetStateAction<T>>] {
  const { store, set } = useCell(state);
  return [useStore(store), set];
}

/** A part of the value of `useChannelState`, for a component that needn't render with the rest. */
export const useChannelStatePart = <T, Part>(state: ChannelState<T>, select: (value: T) => Part): Part =>
  useStore(useCell(state).store, select);

/** The setter of `useChannelState` alone, for a component that needn't render with the value. */
export const useSetChannelState = <T,>(state: ChannelState<T>): Dispatch<SetStateAction<T>> =>
  useCell(state).set;

const impressions = channelState<ReadonlySet<string>>(new Set());

/**
 * Tracks that the viewer has seen something: once for each `subject` in a visit to the channel. A rotation or the small player
 * mounts a card again, but the viewer sees nothing new. Without a subject, nothing shows.
 */
export function useVisitImpression(
  event: string,
  subject: string | null | undefined,
  properties: AnalyticsProperties,
): void {
  const { store, set } = useCell(impressions);
  const track = useTrack();
  const latest = useLatestRef(properties);
  useEffect(() => {
    const key = `${event} ${subject}`;
    if (!subject || store.getState().has(key)) return;
    set((seen) => new Set(seen).add(key));
    track(event, latest.current);
  }, [track, event, subject, store, set, latest]);
}
