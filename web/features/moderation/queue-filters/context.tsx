/*
 * Holds which caught-message reasons the queue shows, and shares them through a context. The
 * stored preference is the single source: it is checked against a schema when read, updated by
 * merging partial changes, and summed up in two flags for the consumers.
 */
import { type ReactNode, use, useCallback, useEffect, useMemo } from 'react';
import * as v from 'valibot';
import { noop } from '#app/platform';
import { createNamedContext, usePreference } from '#web/platform';
import { CaughtMessageReasonType } from './vocabulary';

export type VodeDerQueueFilters = Record<CaughtMessageReasonType, boolean>;

export const defaultVodeDerQueueFilters = (): VodeDerQueueFilters => ({
  [CaughtMessageReasonType.VodeDer]: true,
  [CaughtMessageReasonType.ChannelBlockedTerm]: true,
  [CaughtMessageReasonType.ChannelBlockedLink]: true,
  [CaughtMessageReasonType.Baseline]: true,
});

/**
 * Repairs at two levels. A bad flag, such as 0, becomes true and leaves the others alone, while a
 * record that is no object at all, such as "x", is replaced by the defaults.
 */
const STORED_FILTERS = v.fallback(
  v.object(v.entriesFromList(Object.values(CaughtMessageReasonType), v.fallback(v.boolean(), true))),
  defaultVodeDerQueueFilters,
);

interface VodeDerQueueFiltersContextValue {
  filters: VodeDerQueueFilters;
  updateFilters(changes: Partial<VodeDerQueueFilters>): void;
  allOptionsEnabled: boolean;
  someOptionsEnabled: boolean;
}

/**
 * Without a provider, every reason counts as enabled and updates do nothing.
 */
const { Context } = createNamedContext<VodeDerQueueFiltersContextValue>('VodeDerQueueFiltersContextValue', {
  filters: defaultVodeDerQueueFilters(),
  updateFilters: noop,
  allOptionsEnabled: true,
  someOptionsEnabled: true,
});

export const useVodeDerQueueFilters = (): VodeDerQueueFiltersContextValue => use(Context);

/** Provides the reasons that the moderator wants to see in the queue. They are kept across visits. */
export function VodeDerQueueFiltersProvider({ children }: { children: ReactNode }) {
  const [filters, update] = usePreference<VodeDerQueueFilters>('vodederQueueFilters', STORED_FILTERS);
  // Merges into the current record rather than the rendered one, so several updates in a row do
  // not undo each other.
  const updateFilters = useCallback(
    (changes: Partial<VodeDerQueueFilters>) => update((current) => ({ ...current, ...changes })),
    [update],
  );

  // Writes the stored record back with missing reasons added and unknown keys dropped.
  useEffect(() => updateFilters({}), [updateFilters]);

  // With one of the four reasons off, `allOptionsEnabled` is false and `someOptionsEnabled` is
  // true.
  const value = useMemo(() => {
    const flags = Object.values(filters);
    return {
      filters,
      updateFilters,
      allOptionsEnabled: flags.every(Boolean),
      someOptionsEnabled: flags.some(Boolean),
    };
  }, [filters, updateFilters]);
  return <Context value={value}>{children}</Context>;
}
