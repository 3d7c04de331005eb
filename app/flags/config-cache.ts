/*
 * Keeps the flag configuration in storage between runs, for use at the next start.
 */
import { createStorageKey, setStorageValue, whenStorageHydrated } from '#app/storage';
import type { EppoConfig } from './config';

/**
 * The check also passes null flags, since typeof null is "object"; missing flags fail it.
 */
export const eppoConfigCache = createStorageKey<EppoConfig | null>(
  'eppoConfigCache',
  null,
  (value) => typeof (value as EppoConfig | null)?.flags === 'object',
);

/** The last configuration of an earlier run. */
export const createEppoConfigCache = () => ({
  load: (): Promise<EppoConfig | null> => whenStorageHydrated(eppoConfigCache),
  save: (config: EppoConfig): void => setStorageValue(eppoConfigCache, config),
});
