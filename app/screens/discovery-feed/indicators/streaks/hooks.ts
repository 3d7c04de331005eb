import { useApolloClient } from '@apollo/client/react';
import { createContext, useContext, useEffect, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { useFlagBoolean } from '#app/platform';
import { MOCK_WATCH_STREAK_INDICATORS_FLAG } from '#app/storage';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import {
  createWatchStreakIndicatorStore,
  INERT_WATCH_STREAK_INDICATOR_STORE,
  type WatchStreakIndicatorStore,
} from './store';

type ChannelId = string | null | undefined;

export const WatchStreakIndicatorStoreContext = createContext<WatchStreakIndicatorStore | null>(null);

/** Whether the components below may show streaks. Analytics read their counts even if not. */
export const WatchStreakIndicatorVisibleContext = createContext(true);

/** Creates a list's store, and loads the viewer's streaks once `enabled` is true. */
export function useWatchStreakIndicatorStore(
  channelIds: readonly string[],
  enabled: boolean,
  surface?: string,
): WatchStreakIndicatorStore {
  const client = useApolloClient();
  const reportError = useReportErrorToSentryAndKavel();
  const mock = useFlagBoolean(MOCK_WATCH_STREAK_INDICATORS_FLAG, false);
  const [store] = useState(() =>
    createWatchStreakIndicatorStore({ client, enabled, reportError, mock, surface }),
  );
  useEffect(() => {
    const { setMock, setEnabled, ensureChannels, fetch } = store.getState();
    setMock(mock);
    setEnabled(enabled);
    ensureChannels(channelIds);
    fetch();
  }, [store, mock, enabled, channelIds]);
  return store;
}

/** The nearest store, without subscribing. */
export const useWatchStreakIndicatorStoreHandle = (): WatchStreakIndicatorStore =>
  useContext(WatchStreakIndicatorStoreContext) ?? INERT_WATCH_STREAK_INDICATOR_STORE;

export const createWatchStreakCountReader = (store: WatchStreakIndicatorStore) => (channelId: ChannelId) =>
  store.getState().indicators.get(channelId ?? '')?.count ?? null;

/** Reads a channel's count at call time, even while indicators are hidden. */
export function useWatchStreakCountReader() {
  const store = useWatchStreakIndicatorStoreHandle();
  return useMemo(() => createWatchStreakCountReader(store), [store]);
}

/** The count to show for a channel. Re-renders only when that count changes. */
export function useWatchStreakIndicator(channelId: ChannelId): number | null {
  const isVisible = useContext(WatchStreakIndicatorVisibleContext);
  return useStore(useWatchStreakIndicatorStoreHandle(), ({ indicators }) =>
    isVisible ? (indicators.get(channelId ?? '')?.count ?? null) : null,
  );
}

export const useHasWatchStreakIndicator = (channelId: ChannelId): boolean =>
  useWatchStreakIndicator(channelId) !== null;

export const useWatchStreakAnswerGeneration = (): number =>
  useStore(useWatchStreakIndicatorStoreHandle(), ({ answerGeneration }) => answerGeneration);

export const useWatchStreakIndicatorsPresent = (store: WatchStreakIndicatorStore): boolean =>
  useStore(store, ({ indicators }) => indicators.size > 0);
