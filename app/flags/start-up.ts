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

/** The configuration that is built into the app. */
export const SHIPPED_EPPO_CONFIG: EppoConfig = shippedConfig;

/** How long experiments wait for the service's configuration. A later response still applies. */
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
  // Not awaited: unreadable storage must not delay the service's configuration.
  void cache.load().then((stored) => {
    cached = usableCachedConfig(stored, environment, shippedConfig);
    if (cached && !hasFetched) flags.setClient(build(cached), 'cache');
  });

  const fetched = await loadEppoConfig(environment);
  // An intermediate cache may serve a configuration older than ours.
  if (fetched && !isOlderThanKnownConfig(fetched.createdAt, [shippedConfig.createdAt, cached?.createdAt])) {
    hasFetched = true;
    flags.setClient(build(fetched), 'network');
    if (!cached || !sameFlags(cached, fetched)) cache.save(fetched);
  }
  settle();
}
