import { type AnalyticsClient, clock, endpoints } from '#app/platform';
import settings from '../../settings.json';
import type { OfflineInit } from './assignment';
import { type EntityType, entityTypeFromId } from './entity-types';
import { createEppoAssignmentLogger } from './exposures';
import type { EppoClient } from './flags';

export const EPPO_SDK_KEYS = settings.experiments.sdkKeys;

export type EppoEnvironment = keyof typeof EPPO_SDK_KEYS;

/** The experiment service's description of every flag, its variants and whom they are for. */
export interface EppoConfig {
  flags: Readonly<Record<string, unknown>> | null;
  createdAt?: string;
  environment?: { name?: string };
}

export function eppoConfigUrl(environment: EppoEnvironment = 'production'): string {
  const query = new URLSearchParams({
    sdkName: 'vexora-rn',
    sdkVersion: '3.1.2',
    apiKey: EPPO_SDK_KEYS[environment],
  });
  return `${endpoints().staticAssets}/eppo/api/flag-config/v1/config?${query}`;
}

/** Fetches the flags' configuration. Null when there is no usable one, whatever the reason. */
export async function loadEppoConfig(
  environment: EppoEnvironment = 'production',
  fetch: typeof globalThis.fetch = globalThis.fetch,
): Promise<EppoConfig | null> {
  try {
    const response = await fetch(eppoConfigUrl(environment), { headers: { 'Cache-Control': 'no-cache' } });
    return response.ok ? parseEppoConfig(await response.text()) : null;
  } catch {
    return null;
  }
}

const CALLBACK_CALL = /^[A-Za-z_$][\w$]*\((.*)\);?$/s;

/** Parses a configuration: the bare document, or one that is wrapped as a callback call. */
export function parseEppoConfig(text: string): EppoConfig | null {
  const body = text.trim();
  try {
    const config = JSON.parse(CALLBACK_CALL.exec(body)?.[1] ?? body);
    return typeof config.flags === 'object' ? config : null;
  } catch {
    return null;
  }
}

export function extractFlagEntityTypes({ flags }: EppoConfig): ReadonlyMap<string, EntityType> {
  const types = new Map<string, EntityType>();
  for (const [name, flag] of Object.entries(flags ?? {})) {
    const type = entityTypeFromId((flag as { entityId?: unknown } | null)?.entityId);
    if (type) types.set(name, type);
  }
  return types;
}

export function createEppoClient({
  offlineInit,
  config,
  analytics,
}: {
  offlineInit: OfflineInit;
  config: EppoConfig;
  analytics: Pick<AnalyticsClient, 'track'>;
}): EppoClient {
  const client = offlineInit({
    flagsConfiguration: config.flags ?? {},
    isObfuscated: false,
    assignmentLogger: createEppoAssignmentLogger(analytics),
  });
  return Object.assign(client, {
    flagEntityTypes: extractFlagEntityTypes(config),
    ...(config.createdAt && { createdAt: config.createdAt }),
  });
}

/** How far the service's clock may be ahead of the phone's. */
const MAX_AHEAD_MS = 24 * 60 * 60_000;

/**
 * When a document was made. A missing or wrong time gives NaN, which is neither earlier nor later than anything: a date in
 * the future would otherwise shut out all later documents.
 */
function timeOf(text: string | null | undefined): number {
  const time = Date.parse(text ?? '');
  return time > clock().now() + MAX_AHEAD_MS ? Number.NaN : time;
}

/** The cached document, when it is of this environment and newer than the reference. */
export function usableCachedConfig(
  cached: EppoConfig | null | undefined,
  environment: string = 'production',
  reference?: EppoConfig | null,
): EppoConfig | null {
  if (!cached || String(cached.environment?.name).toLowerCase() !== environment) return null;
  const createdAt = timeOf(cached.createdAt);
  if (Number.isNaN(createdAt) || createdAt <= timeOf(reference?.createdAt)) return null;
  return cached;
}

export function isOlderThanKnownConfig(
  createdAt: string | null | undefined,
  known: readonly (string | null | undefined)[],
): boolean {
  return known.some((other) => timeOf(other) > timeOf(createdAt));
}

function isSame(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b || Array.isArray(a) !== Array.isArray(b)) {
    return false;
  }
  const [left, right] = [a, b] as [Record<string, unknown>, Record<string, unknown>];
  const names = Object.keys(left);
  return (
    names.length === Object.keys(right).length &&
    names.every((name) => Object.hasOwn(right, name) && isSame(left[name], right[name]))
  );
}

/** Whether two configurations define the same flags identically. */
export const sameFlags = (a: EppoConfig, b: EppoConfig): boolean => isSame(a.flags, b.flags);
