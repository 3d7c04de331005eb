export interface IndexableBadge {
  setID?: string | null;
  version?: string | null;
  clickAction?: string | null;
}

type BadgeList<Badge> = readonly (Badge | null)[] | null | undefined;

/** Badges by set id, then by version. A subscriber badge also names the channel that its tap subscribes to. */
type BadgesBySet<Badge> = Map<string, Map<string, Badge & { channelName?: string }>>;

const withoutNulls = <Badge>(badges: BadgeList<Badge>) => (badges ?? []).filter((badge) => badge !== null);

/** Finds a badge by set and version. A channel's own badge wins over the global one. */
export class BadgeSetsIndex<Badge extends IndexableBadge = IndexableBadge> {
  readonly count: number;
  readonly loading: boolean;
  readonly globalsBySet: BadgesBySet<Badge> = new Map();
  readonly channelsBySet: BadgesBySet<Badge> = new Map();

  constructor(
    globalBadges: BadgeList<Badge>,
    channelBadges: BadgeList<Badge>,
    channelName: string,
    loading = false,
  ) {
    const [globals, channels] = [withoutNulls(globalBadges), withoutNulls(channelBadges)];
    this.count = globals.length + channels.length;
    this.loading = loading;
    this.indexBadges(globals, this.globalsBySet, channelName);
    this.indexBadges(channels, this.channelsBySet, channelName);
  }

  indexBadges(badges: readonly Badge[], bySet: BadgesBySet<Badge>, channelName: string): void {
    for (const badge of badges) {
      const setID = badge.setID ?? '';
      const indexed = channelName && badge.clickAction === 'SUBSCRIBE' ? { ...badge, channelName } : badge;
      bySet.set(setID, (bySet.get(setID) ?? new Map()).set(badge.version ?? '', indexed));
    }
  }

  getBadge(setID: string, version: string) {
    return this.channelsBySet.get(setID)?.get(version) ?? this.globalsBySet.get(setID)?.get(version);
  }
}

export const emptyBadgeSetsIndex = /* @__PURE__ */ new BadgeSetsIndex<never>([], null, '');

/** The version that somebody wears of each set. The record has no prototype, since set ids come from outside. */
export function badgeVersionsBySet(badges: BadgeList<IndexableBadge>): Record<string, string> {
  const versions: Record<string, string> = Object.create(null);
  for (const { setID, version } of withoutNulls(badges)) versions[setID ?? ''] = version ?? '';
  return versions;
}
