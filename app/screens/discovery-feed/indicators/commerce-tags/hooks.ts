/*
 * Connects the indicator store to React. `useCommerceIndicatorStore` creates a screen's store and
 * passes it flags and channel ids through effects, and `CommerceIndicatorStoreContext` hands a
 * store to the components below. Those either subscribe to one channel's tag or take a reader that
 * looks at the store when called, which suits event handlers because it causes no renders.
 */
import { useApolloClient } from '@apollo/client/react';
import { createContext, useCallback, useContext, useEffect, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { COMMERCE_INDICATORS_FLAG, MOCK_COMMERCE_INDICATORS_FLAG } from '#app/flags';
import { devFlagOverridesController, useFlagBoolean, useFlags } from '#app/platform';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import {
  COMMERCE_INDICATORS_EXPERIMENT_FLAG,
  COMMERCE_INDICATORS_HOLDOUT_FLAG,
  resolveCommerceIndicatorGates,
  TROVIK_INDICATOR_FLAG,
} from './gates';
import { type CommerceIndicator, resolveCommerceIndicatorAnalyticsType } from './indicator';
import {
  type CommerceIndicatorStore,
  createCommerceIndicatorStore,
  INERT_COMMERCE_INDICATOR_STORE,
} from './store';

type ChannelId = string | null | undefined;

export const CommerceIndicatorStoreContext = createContext<CommerceIndicatorStore | null>(null);

/**
 * Outside a provider the hooks fall back on the inert store, so a component that shows tags can be
 * rendered without one.
 */
const useStoreHandle = () => useContext(CommerceIndicatorStoreContext) ?? INERT_COMMERCE_INDICATOR_STORE;

/** Creates a screen's store and keeps it in step with the flags. `channelIds` is compared by identity. */
export function useCommerceIndicatorStore(
  channelIds: readonly string[],
  enabled = true,
): CommerceIndicatorStore {
  const client = useApolloClient();
  const flags = useFlags();
  const reportError = useReportErrorToSentryAndKavel();
  // Without flags the variant is `control`, which turns every gate off.
  const variant = useMemo(() => flags?.getString(COMMERCE_INDICATORS_FLAG, 'control') ?? 'control', [flags]);
  const holdout = useFlagBoolean(COMMERCE_INDICATORS_HOLDOUT_FLAG, false);
  const trovik = useFlagBoolean(TROVIK_INDICATOR_FLAG, false);
  const mock = useFlagBoolean(MOCK_COMMERCE_INDICATORS_FLAG, false);
  const gates = useMemo(
    () => resolveCommerceIndicatorGates(variant, holdout, trovik),
    [variant, holdout, trovik],
  );
  // A callback and not a flag hook: only viewers who meet such a tag may enter the experiment.
  const readExperimentTreatment = useCallback(
    () => flags?.getBoolean(COMMERCE_INDICATORS_EXPERIMENT_FLAG, false) ?? false,
    [flags],
  );
  // The initialiser runs once, so the store and what it holds outlive changes of the flags. Later
  // gates, mock settings and experiment readers arrive through the effects below, while the client
  // and `reportError` stay those of the first render.
  const [store] = useState(() =>
    createCommerceIndicatorStore({ client, gates, reportError, readExperimentTreatment, mock }),
  );

  // The reader is replaced before the subscriptions start, so that a change of the flags is
  // evaluated with the current one. Not every flags object offers `subscribe`, hence the optional
  // calls here and in the cleanup.
  useEffect(() => {
    const { setExperimentReader, rederiveExperimentArm } = store.getState();
    setExperimentReader(readExperimentTreatment);
    const overrides = devFlagOverridesController.subscribe(rederiveExperimentArm);
    const configuration = flags?.subscribe?.(rederiveExperimentArm);
    return () => {
      overrides.remove();
      configuration?.remove();
    };
  }, [store, flags, readExperimentTreatment]);

  // Gates and mock mode are set first, so that the channels are requested under the current
  // settings. A `channelIds` array built anew on each render would run this effect each time.
  // Turning `enabled` off only stops further requests from here.
  useEffect(() => {
    const { setGates, setMock, ensureChannels } = store.getState();
    setGates(gates);
    setMock(mock);
    if (enabled) ensureChannels(channelIds);
  }, [store, gates, mock, enabled, channelIds]);

  return store;
}

/** A channel's tag. Re-renders only when that channel's tag changes. */
export const useCommerceIndicator = (channelId: ChannelId): CommerceIndicator | undefined =>
  useStore(useStoreHandle(), ({ indicators }) => indicators.get(channelId ?? ''));

/**
 * Selects a boolean, so a tag that changes its content without appearing or disappearing causes no
 * render.
 */
export const useHasCommerceIndicator = (channelId: ChannelId): boolean =>
  useStore(useStoreHandle(), ({ indicators }) => indicators.has(channelId ?? ''));

/** Reads a channel's report at call time, without subscribing. */
export const useCommerceIndicatorReportReader = () => useStoreHandle().getReport;

/**
 * For callers that hold the store itself, such as the screen that creates it and stands above the
 * provider.
 */
export const createCommerceIndicatorTypeReader = (store: CommerceIndicatorStore) => (channelId: ChannelId) =>
  resolveCommerceIndicatorAnalyticsType(store.getState().indicators.get(channelId ?? ''));

/** Reads the analytics type of a channel's tag at call time, without subscribing. */
export function useCommerceIndicatorTypeReader() {
  const store = useStoreHandle();
  // Keeps the reader's identity for as long as the store stays the same, so it can be a dependency
  // of callbacks and effects.
  return useMemo(() => createCommerceIndicatorTypeReader(store), [store]);
}
