import { SHIPPED_EPPO_CONFIG } from '#app/flags';
import { isRecord, PEMMARO_WATERMARK_FLAG } from '#app/platform';
import { DEBUG_SWITCHES, DECLARED_FLAGS, type DeclaredFlag, type FlagVariant } from './declared-flags';

export interface FlagCatalogEntry extends DeclaredFlag {
  variants: readonly FlagVariant[];
  source: 'rn-debug' | 'eppo';
}

/** The flag that the catalogue leaves out: forcing it off would lock a staff viewer out of the tab that undoes it. */
const EXCLUDED_KEY = PEMMARO_WATERMARK_FLAG;
const LISTED_TYPES = ['BOOLEAN', 'STRING', 'INTEGER', 'NUMERIC', 'JSON'] as const;

const byKey = (a: DeclaredFlag, b: DeclaredFlag) => a.key.localeCompare(b.key);

function configEntry(key: string, flag: unknown): FlagCatalogEntry | null {
  if (key === EXCLUDED_KEY || !isRecord(flag)) return null;
  const variationType = LISTED_TYPES.find((type) => type === flag.variationType);
  if (!variationType) return null;
  const variations = (flag.variations ?? {}) as Record<string, { key?: string; value: FlagVariant['value'] }>;
  const variants = Object.entries(variations).map(([name, { key = name, value }]) => ({ key, value }));
  return { key, variationType, variants, source: 'eppo' };
}

/** Lists each key once: a debug switch hides any other flag, and a configured flag hides a declared one. */
export function buildFlagCatalog(
  switches: readonly { key: string; label: string }[],
  declared: readonly DeclaredFlag[],
  configured: Readonly<Record<string, unknown>>,
): FlagCatalogEntry[] {
  const debugKeys = new Set(switches.map(({ key }) => key));
  const debugEntries = switches.map(
    (flag): FlagCatalogEntry => ({ ...flag, variationType: 'BOOLEAN', variants: [], source: 'rn-debug' }),
  );
  const declaredEntries = declared
    .filter(({ key }) => !debugKeys.has(key) && !Object.hasOwn(configured, key))
    .map((flag): FlagCatalogEntry => ({ ...flag, variants: flag.variants ?? [], source: 'eppo' }));
  const configEntries = Object.entries(configured)
    .filter(([key]) => !debugKeys.has(key))
    .flatMap(([key, flag]) => configEntry(key, flag) ?? []);
  return [...debugEntries, ...declaredEntries.sort(byKey), ...configEntries.sort(byKey)];
}

let catalog: readonly FlagCatalogEntry[] | undefined;

export function getFlagCatalog(): readonly FlagCatalogEntry[] {
  catalog ??= buildFlagCatalog(DEBUG_SWITCHES, DECLARED_FLAGS, SHIPPED_EPPO_CONFIG.flags ?? {});
  return catalog;
}
