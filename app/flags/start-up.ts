import { type AnalyticsClient, clock } from '#app/platform';
import { offlineInit } from './assignment';
import {
  createEppoClient,
  type EppoConfig,
  type EppoEnvironment,
  isOlderThanKnownConfig,
  loadEppoConfig,
  sameFlags,
  usableCachedConfig,
} from './config';
import { createEppoConfigCache } from './config-cache';
import type { EppoFlags } from './flags';
import shippedConfig from './shipped-config.json';

/** How long experiments hold their decision for the service's answer. A later answer still counts. */
const SETTLE_MS = 5000;

/**
 * Gives the flags their configuration: the shipped one at once, then that of the last run, then the service's. Ends
 * when the service has answered or failed.
 */
export async function startEppoConfiguration({
  flags,
  analytics,
  environment = 'production',
}: {
  flags: EppoFlags;
  analytics: Pick<AnalyticsClient, 'track'>;
  environment?: EppoEnvironment;
}): Promise<void> {
  const build = (config: EppoConfig) => createEppoClient({ offlineInit, config, analytics });
  const settle = () => {
    clock().clearTimeout(limit);
    flags.setStartupPending(false);
    flags.finishInitialization();
  };
  flags.setClientFactory(() => build(shippedConfig));
  flags.setStartupPending(true);
  const limit = clock().setTimeout(settle, SETTLE_MS);

  const cache = createEppoConfigCache();
  let cached = null as EppoConfig | null;
  let hasFetched = false;
  // Not awaited: a store that can't be read must not hold back the service's answer.
  void cache.load().then((stored) => {
    cached = usableCachedConfig(stored, environment, shippedConfig);
    if (cached && !hasFetched) flags.setClient(build(cached), 'cache');
  });

  const fetched = await loadEppoConfig(environment);
  // A server on the way may hand out a document that is older than ours.
  if (fetched && !isOlderThanKnownConfig(fetched.createdAt, [shippedConfig.createdAt, cached?.createdAt])) {
    hasFetched = true;
    flags.setClient(build(fetched), 'network');
    if (!cached || !sameFlags(cached, fetched)) cache.save(fetched);
  }
  settle();
}
