import type { ApolloClient } from '@apollo/client';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { noop, type ReportError } from '#app/platform';
import { buildMockWatchStreakIndicators } from '#app/storage';
import { reportGqlFailure } from '#app/telemetry';
import { fetchBatchWatchStreaks, type WatchStreaks } from './queries';

interface WatchStreakIndicator {
  channelID: string;
  count: number;
}

/** Streaks by channel id. */
type WatchStreakIndicators = ReadonlyMap<string, WatchStreakIndicator>;

export const EMPTY_WATCH_STREAK_INDICATORS: WatchStreakIndicators = new Map();

interface WatchStreakIndicatorState {
  indicators: WatchStreakIndicators;
  /** Grows with every published response, also one that changes no count. */
  answerGeneration: number;
  /** Requests the viewer's streaks, once until the next reset. After a failure, the next call tries again. */
  fetch(): void;
  setEnabled(enabled: boolean): void;
  /** Names the channels on screen. Only mock mode needs them: the request covers all channels. */
  ensureChannels(channelIds: readonly string[]): void;
  setMock(mock: boolean): void;
  /** Loads again. The shown counts and the claimed impressions stay until the response arrives. */
  reset(options?: { keepImpressions?: boolean }): void;
  /** True the first time for a key, so that its impression is reported once. */
  claimImpression(key: string): boolean;
}

export type WatchStreakIndicatorStore = StoreApi<WatchStreakIndicatorState>;

export interface WatchStreakIndicatorStoreOptions {
  client: ApolloClient;
  enabled: boolean;
  reportError: ReportError;
  mock?: boolean;
  /** The screen's name in error reports. */
  surface?: string;
}

function buildWatchStreakIndicators(streaks: WatchStreaks): WatchStreakIndicators {
  const indicators = new Map<string, WatchStreakIndicator>();
  for (const streak of streaks ?? []) {
    if (!streak?.channel || streak.value <= 0) continue;
    indicators.set(streak.channel.id, { channelID: streak.channel.id, count: streak.value });
  }
  return indicators.size > 0 ? indicators : EMPTY_WATCH_STREAK_INDICATORS;
}

const indicatorsEqual = (a: WatchStreakIndicators, b: WatchStreakIndicators): boolean =>
  a.size === b.size && [...a].every(([id, { count }]) => b.get(id)?.count === count);

/** The viewer's watch streaks, for one list of channels. Sends nothing until `fetch` is called. */
export function createWatchStreakIndicatorStore(
  options: WatchStreakIndicatorStoreOptions,
): WatchStreakIndicatorStore {
  const { client, reportError, surface = 'feed' } = options;
  let { enabled, mock = false } = options;
  const known = new Set<string>();
  const claimed = new Set<string>();
  let generation = 0;
  let startedGeneration = -1;
  let forgetsImpressions = false;

  function publish(next: WatchStreakIndicators, isAnswer: boolean): void {
    const { indicators, answerGeneration } = store.getState();
    const isSame = indicatorsEqual(indicators, next);
    if (isSame && !isAnswer) return;
    if (isAnswer && forgetsImpressions) {
      forgetsImpressions = false;
      claimed.clear();
    }
    store.setState({
      indicators: isSame ? indicators : next,
      answerGeneration: answerGeneration + Number(isAnswer),
    });
  }

  /** Returns false if this generation has started already. */
  function start(): boolean {
    const isFirst = startedGeneration !== generation;
    startedGeneration = generation;
    return isFirst;
  }

  async function fetch(): Promise<void> {
    if (!enabled || mock || !start()) return;
    const startedIn = generation;
    const streaks = await fetchBatchWatchStreaks(client).catch((error) => {
      reportGqlFailure(reportError, error, { operation: 'BatchGetWatchStreaks', surface });
      if (startedIn === generation) startedGeneration = -1;
      return null;
    });
    if (startedIn === generation) publish(buildWatchStreakIndicators(streaks), true);
  }

  function ensureChannels(channelIds: readonly string[]): void {
    for (const id of channelIds) known.add(id);
    if (enabled && mock) publish(buildMockWatchStreakIndicators([...known]), start());
  }

  /** Drops a request in flight, and loads again if the store is enabled. */
  function restart(): void {
    generation++;
    ensureChannels([]);
    void fetch();
  }

  function reset({ keepImpressions = false } = {}): void {
    forgetsImpressions ||= !keepImpressions;
    restart();
  }

  const store = createStore<WatchStreakIndicatorState>(() => ({
    indicators: EMPTY_WATCH_STREAK_INDICATORS,
    answerGeneration: 0,
    fetch,
    ensureChannels,
    reset,
    setEnabled(next) {
      if (next === enabled) return;
      enabled = next;
      if (!enabled) publish(EMPTY_WATCH_STREAK_INDICATORS, false);
      restart();
    },
    setMock(next) {
      if (next === mock) return;
      mock = next;
      publish(EMPTY_WATCH_STREAK_INDICATORS, false);
      reset();
    },
    claimImpression(key) {
      if (claimed.has(key)) return false;
      claimed.add(key);
      return true;
    },
  }));
  return store;
}

/** A store without streaks, which the hooks read outside a provider. */
export const INERT_WATCH_STREAK_INDICATOR_STORE = createStore<WatchStreakIndicatorState>(() => ({
  indicators: EMPTY_WATCH_STREAK_INDICATORS,
  answerGeneration: 0,
  fetch: noop,
  setEnabled: noop,
  ensureChannels: noop,
  setMock: noop,
  reset: noop,
  claimImpression: () => false,
}));
