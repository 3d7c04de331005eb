/*
 * Keeps the candidates of each channel and derives from them the one tag that the screen shows. A
 * request for channels starts the loaders, each response adds a candidate for its rank, and
 * publishing ranks the channel again and updates the state where the tag has changed. Changes to
 * the Trovik gate or the experiment arm rank the held candidates again without a request. A
 * generation number, raised by each reset, keeps late responses out.
 */
import type { ApolloClient } from '@apollo/client';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { shallow } from 'zustand/vanilla/shallow';
import { noop, type ReportError } from '#app/platform';
import type { CommerceIndicatorGates } from './gates';
import type { CommerceIndicator, CommerceIndicators } from './indicator';
import { createLoaders, forgetSharedAnswers } from './loaders';
import { buildMockCommerceIndicators } from './mock';
import {
  type Candidates,
  type CommerceIndicatorReport,
  dependsOnExperiment,
  type Rank,
  rankCandidates,
  rankOf,
} from './ranking';

const CHUNK_SIZE = 100;
const NO_INDICATORS: CommerceIndicators = new Map();

interface CommerceIndicatorState {
  /** The shown tags by channel id. An unchanged indicator keeps its identity. */
  indicators: CommerceIndicators;
  /** Loads the channels that the store hasn't seen since the last reset, and once more those that have failed to load. */
  ensureChannels(channelIds: readonly string[]): void;
  setGates(gates: CommerceIndicatorGates): void;
  setMock(mock: boolean): void;
  rederiveExperimentArm(): void;
  setExperimentReader(reader: () => boolean): void;
  /** Forgets everything and loads the last requested channels again. */
  reset(): void;
}

/**
 * The report isn't reactive: subscribers hear of changed tags, not of changed reports.
 */
export interface CommerceIndicatorStore extends StoreApi<CommerceIndicatorState> {
  /** Which kinds competed for a channel's tag. Outside the state, because only analytics read it. */
  getReport(channelId: string): CommerceIndicatorReport | undefined;
}

export interface CommerceIndicatorStoreOptions {
  client: ApolloClient;
  gates: CommerceIndicatorGates;
  reportError: ReportError;
  readExperimentTreatment(): boolean;
  mock?: boolean;
}

/** The commerce tags of one screen's channels. */
export function createCommerceIndicatorStore(options: CommerceIndicatorStoreOptions): CommerceIndicatorStore {
  let { gates, readExperimentTreatment, mock = false } = options;
  const loaders = createLoaders(options.client, options.reportError);
  // Channels that need no further request. They are added before the response, so overlapping
  // calls don't load a channel twice.
  const known = new Set<string>();
  /** Channels that have failed to load. They get one more try: else each page would ask a broken service for them all. */
  const failedOnce = new Set<string>();
  // Holds what was loaded even while the gates or the arm hide it, so that a later change can show
  // it at once.
  const candidates = new Map<string, Candidates>();
  const reports = new Map<string, CommerceIndicatorReport | undefined>();
  let requested: readonly string[] = [];
  let generation = 0;
  // Undefined until first read. A stored `false` isn't read again, because `??=` replaces only
  // null and undefined.
  let arm: boolean | undefined;

  function isTreatment(): boolean {
    if (mock) return true;
    arm ??= readExperimentTreatment();
    return arm;
  }

  // Copies the map at the first real change and sets the state at most once, so a response that
  // changes no tag notifies nobody.
  function publish(ids: Iterable<string>): void {
    const { indicators } = store.getState();
    let next: Map<string, CommerceIndicator> | undefined;
    for (const id of ids) {
      const { shown, report } = rankCandidates(candidates.get(id) ?? {}, gates.trovik || mock, isTreatment);
      reports.set(id, report);
      // Compares by content, so an equal indicator from a new response doesn't replace the old
      // object. Two absent ones count as equal too.
      if (shallow(indicators.get(id), shown)) continue;
      next ??= new Map(indicators);
      if (shown) next.set(id, shown);
      else next.delete(id);
    }
    if (next) store.setState({ indicators: next });
  }

  async function loadRank(rank: Rank, ids: string[]): Promise<void> {
    const startedIn = generation;
    // Starts with all ids and loses those that get an answer. The loaders don't reject, so what
    // remains afterwards is what failed.
    const failed = new Set(ids);
    await loaders[rank](ids, (loaded, found) => {
      if (startedIn !== generation) return;
      for (const id of loaded) {
        failed.delete(id);
        // Sets the rank even when `found` lacks the channel, which clears an earlier candidate of
        // that rank and leaves the others.
        candidates.set(id, { ...candidates.get(id), [rank]: found.get(id) });
      }
      publish(loaded);
    });
    if (startedIn !== generation) return;
    for (const id of failed) {
      // After a first failure the channel counts as new again, and the next call loads it. After a
      // second one it stays known until a reset.
      if (!failedOnce.has(id)) known.delete(id);
      failedOnce.add(id);
    }
  }

  // Celebrations and badge drops run alongside, while promotions wait for the Zelvanes to settle,
  // whether they loaded or failed. The promotion gate is read after that wait.
  async function load(ids: string[]): Promise<void> {
    const startedIn = generation;
    if (gates.streamEvent) void loadRank('streamEvent', ids);
    if (gates.creatorBadgeDrop) void loadRank('creatorBadgeDrop', ids);
    await loadRank('zelvane', ids);
    if (startedIn === generation && gates.creatorPromo) await loadRank('creatorPromo', ids);
  }

  function ensureChannels(channelIds: readonly string[]): void {
    // Remembered even if the gate is closed, because a reset loads this list again.
    requested = channelIds;
    if (mock) {
      for (const [id, indicator] of buildMockCommerceIndicators(channelIds)) {
        candidates.set(id, { [rankOf(indicator)]: indicator });
      }
      publish(channelIds);
    } else if (gates.zelvane) {
      const fresh = [...new Set(channelIds)].filter((id) => !known.has(id));
      for (const id of fresh) known.add(id);
      if (fresh.length > 0) void load(fresh);
    }
  }

  function setGates(next: CommerceIndicatorGates): void {
    const before = gates;
    gates = next;
    if (mock) return;
    // Needs no request: a Trovik is already held as a candidate, and the gate only decides whether
    // it may be shown.
    if (next.trovik !== before.trovik) publish(known);
    if (next.streamEvent && !before.streamEvent) {
      const ids = [...known];
      // The known channels add up over many pages, so they go out in slices: 250 ids make requests
      // of 100, 100 and 50.
      for (let start = 0; start < ids.length; start += CHUNK_SIZE) {
        void loadRank('streamEvent', ids.slice(start, start + CHUNK_SIZE));
      }
    }
    if (next.creatorBadgeDrop && !before.creatorBadgeDrop) void loadRank('creatorBadgeDrop', [...known]);
  }

  function rederiveExperimentArm(): void {
    const before = arm;
    arm = undefined;
    const affected = [...candidates].filter(([, own]) => dependsOnExperiment(own)).map(([id]) => id);
    // Reads the new arm only if some channel depends on it, since a read records an exposure.
    // Otherwise the arm stays unread until a candidate needs it.
    if (affected.length > 0 && !mock && isTreatment() !== before) publish(affected);
  }

  function reset(): void {
    // Comes before the clearing and the new load, so that responses to earlier requests no longer
    // match and are dropped.
    generation++;
    forgetSharedAnswers(options.client);
    known.clear();
    failedOnce.clear();
    candidates.clear();
    reports.clear();
    if (store.getState().indicators.size > 0) store.setState({ indicators: NO_INDICATORS });
    ensureChannels(requested);
  }

  const store = createStore<CommerceIndicatorState>(() => ({
    indicators: NO_INDICATORS,
    ensureChannels,
    setGates,
    // Goes through a reset, so that made-up and loaded candidates never mix.
    setMock(next) {
      if (next === mock) return;
      mock = next;
      reset();
    },
    rederiveExperimentArm,
    setExperimentReader(reader) {
      readExperimentTreatment = reader;
      rederiveExperimentArm();
    },
    reset,
  }));
  return { ...store, getReport: (channelId) => reports.get(channelId) };
}

/** A store without tags, which the hooks read outside a provider. */
export const INERT_COMMERCE_INDICATOR_STORE: CommerceIndicatorStore = {
  ...createStore<CommerceIndicatorState>(() => ({
    indicators: NO_INDICATORS,
    ensureChannels: noop,
    setGates: noop,
    setMock: noop,
    rederiveExperimentArm: noop,
    setExperimentReader: noop,
    reset: noop,
  })),
  getReport: () => undefined,
};
