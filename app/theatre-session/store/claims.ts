import type { Change } from './change';

export interface ClaimFacts {
  /** The group whose introduction each channel has shown. */
  collabBannerShownByChannel: ReadonlyMap<string, string>;
}

export const INITIAL_CLAIMS: ClaimFacts = { collabBannerShownByChannel: new Map() };

/** Claims that deduplicate reports from several mounted copies of a component. */
export function claimActions(change: Change<ClaimFacts>, get: () => ClaimFacts) {
  // Not state: nothing renders from these.
  const reported = new Map<string, Set<string>>();
  const reporters = new Map<string, unknown>();
  return {
    /** True for the first claim of the pair only. */
    claimAvailabilityReport(name: string, key: string): boolean {
      const keys = reported.get(name) ?? new Set();
      reported.set(name, keys);
      if (keys.has(key)) return false;
      keys.add(key);
      return true;
    },
    /** True for the one owner who reports this kind. */
    claimTelemetryReporter(kind: string, owner: unknown): boolean {
      if (!reporters.has(kind)) reporters.set(kind, owner);
      return reporters.get(kind) === owner;
    },
    releaseTelemetryReporter(kind: string, owner: unknown): void {
      if (reporters.get(kind) === owner) reporters.delete(kind);
    },
    markCollabBannerShown: (channelKey: string, groupId: string) =>
      change({
        collabBannerShownByChannel: new Map(get().collabBannerShownByChannel).set(channelKey, groupId),
      }),
  };
}
