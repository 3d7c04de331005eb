/*
 * Works out which badges belong to the partner collection, which of them the viewer has, and the
 * texts and images to show for them. `liveCollectionSources` splits the campaigns into first
 * partners and sections, the two lists that `collectCollectionBadges` turns into ordered badges.
 * Images, earned rewards and owned badges come from separate data and are joined to those badges
 * by the key of `partnerNameKey`, so each lookup has to go through `keyOf`.
 * `buildPartnerCollection` comes last and merges badges, earned ids and art into slots.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { clock } from '#app/platform';
import { isEvolutionGroup, rewardsOf } from './groups';
import { isPartnerCampaign, type PartnerFlags } from './partner-config';
import {
  EVOLUTION_SELECTOR_OVERRIDES,
  isBallName,
  localizedPartnerName,
  partnerDisplayName,
  partnerNameKey,
} from './partner-names';
import type { DropReward, DropRewardGroup, DropsCampaign, Entity, Optional } from './records';
import { hasPassed } from './time';

const messages = defineMessages({
  title: { id: 'BadgeCollection.title', defaultMessage: 'Wispling Badge Collection' },
  category: { id: 'BadgeCollection.category', defaultMessage: 'Wisplings' },
  description: {
    id: 'BadgeCollection.description',
    defaultMessage:
      'Open Wisp Balls and Night-Out Balls, and evolve your Wisplings, to complete your Wispling Badge Collection before the campaigns end.',
  },
});

type Maybe<T> = T | null | undefined;
export type CollectionCampaign = Pick<
  DropsCampaign,
  'id' | 'status' | 'startAt' | 'imageURL' | 'rewardGroups'
>;
type Campaigns = readonly Maybe<CollectionCampaign>[];

export type OwnedBadge = Optional<{ setID: string; title: string; imageURL: string }>;
export type EarnedRewardNode = Optional<{ campaign: Entity; item: DropReward }>;

export interface CollectionBadge {
  /** The badge's name key (see `partnerNameKey`). */
  id: string;
  /**
   * The spelling for display, with aliases corrected but not yet localized.
   */
  name: string;
  /**
   * Absent if the reward names no badge set; `ownedCollectionIDs` then matches by name.
   */
  badgeSetID?: string;
}

export interface BadgeCollection {
  id: string;
  title: string;
  categoryLabel: string;
  description: string;
  thumbnailURL: string;
  earnedCount: number;
  totalCount: number;
  slots: { id: string; name: string; iconURL: string; earned: boolean }[];
}

const groupsIn = (campaigns: Campaigns) => campaigns.flatMap((campaign) => campaign?.rewardGroups ?? []);
const poolOf = (reward: DropReward) => reward.pool?.rewards ?? [];
const keyOf = (name: Maybe<string>) => partnerNameKey(name ?? '');
/**
 * A group name that is blank after trimming gives way to the reward's own name.
 */
const formNameOf = (group: DropRewardGroup, reward: DropReward) => group.name?.trim() || reward.name;

/**
 * A TEST campaign is live whatever its start date; an ACTIVE one must also have started by `now`.
 */
export const isLiveCollectionCampaign = (campaign: Maybe<CollectionCampaign>, now = clock().now()): boolean =>
  campaign?.status === 'TEST' || (campaign?.status === 'ACTIVE' && hasPassed(campaign.startAt, now));

/** The campaigns that make up the collection. While evolutions run, the ended ones count too. */
export function liveCollectionSources(
  firstPartners: Campaigns,
  { nightsOut, evolutions }: { nightsOut: Campaigns; evolutions: Maybe<CollectionCampaign> },
  now = clock().now(),
) {
  const isEvolutionLive = isLiveCollectionCampaign(evolutions, now);
  // Doubles as a type guard, so both filters below also drop null entries.
  const counts = (campaign: Maybe<CollectionCampaign>): campaign is CollectionCampaign =>
    !!campaign && (isEvolutionLive || isLiveCollectionCampaign(campaign, now));
  const partners = firstPartners.filter(counts);
  const sections = [...nightsOut, evolutions].filter(counts);
  // The sum tells whether something is live: without live evolutions both lists hold live
  // campaigns only, and with them the evolution campaign itself is in `sections`.
  return { firstPartners: partners, sections, hasLiveCampaign: partners.length + sections.length > 0 };
}

/** Adds an image under its name's key, unless the name has one already. */
function addArt(art: Map<string, string>, name: Maybe<string>, imageURL: Maybe<string>): void {
  // The first image for a key stays, so the order in which callers add images decides which one is
  // shown.
  if (name && imageURL && !art.has(keyOf(name))) art.set(keyOf(name), imageURL);
}

export function collectArt(campaigns: Campaigns) {
  const artByBadgeID = new Map<string, string>();
  for (const reward of groupsIn(campaigns).flatMap(rewardsOf)) {
    // The reward goes before its pool, so its own image wins over a pool entry with the same key.
    for (const { name, thumbnailURL } of [reward, ...poolOf(reward)])
      addArt(artByBadgeID, name, thumbnailURL);
  }
  return { artByBadgeID, collectionImageURL: campaigns.find((one) => one?.imageURL)?.imageURL ?? undefined };
}

export function withSectionArt(base: ReadonlyMap<string, string>, sections: Campaigns): Map<string, string> {
  // Works on a copy: the caller's map stays as it is, and its images take precedence over those of
  // the sections.
  const art = new Map(base);
  for (const group of groupsIn(sections)) {
    for (const reward of rewardsOf(group)) {
      for (const { name, thumbnailURL } of poolOf(reward)) addArt(art, name, thumbnailURL);
      // A reward without a pool is a form itself. It is filed under the name that
      // `collectCollectionBadges` gives an evolution, or the badge would find no image.
      if (poolOf(reward).length === 0) addArt(art, formNameOf(group, reward), reward.thumbnailURL);
    }
  }
  return art;
}

/** The images of the viewer's badges, by name key. */
export function ownedBadgeArt(badges: Maybe<readonly Maybe<OwnedBadge>[]>): Map<string, string> {
  const art = new Map<string, string>();
  for (const badge of badges ?? []) addArt(art, badge?.title, badge?.imageURL);
  return art;
}

/** Every badge of the collection once, each form followed by its evolutions. */
export function collectCollectionBadges(firstPartners: Campaigns, sections: Campaigns): CollectionBadge[] {
  // Shared by bases and evolutions, so a form that turns up in several campaigns yields one badge,
  // at its first place.
  const seen = new Set<string>();
  // Returns a list of one badge, or an empty list for a missing or repeated name, so that
  // `flatMap` drops the latter.
  function newBadge(reward: DropReward, name = reward.name): CollectionBadge[] {
    const id = keyOf(name);
    if (!name || seen.has(id)) return [];
    seen.add(id);
    return [{ id, name: partnerDisplayName(name), badgeSetID: reward.dropDetail?.badge?.setID || undefined }];
  }

  // A reward with a pool stands for the pool's entries, and any other reward is a badge itself. A
  // ball without a pool, such as "Wisp Ball", adds nothing, as it is not a form.
  const partnerRewards = groupsIn(firstPartners)
    .flatMap(rewardsOf)
    .flatMap((reward) =>
      poolOf(reward).length > 0 || isBallName(reward.name ?? '') ? poolOf(reward) : reward,
    );
  const sectionRewards = groupsIn(sections).flatMap(rewardsOf).flatMap(poolOf);
  const bases = [...partnerRewards, ...sectionRewards].flatMap((reward) => newBadge(reward));

  // Evolutions by the key of the form they come from. An override for the reward goes before the
  // group's lane. The loop registers every evolution in `seen` before the walk below starts, which
  // `withEvolutions` relies on to tell lanes from forms.
  const evolutionsFrom = new Map<string, CollectionBadge[]>();
  for (const group of groupsIn(sections).filter(isEvolutionGroup)) {
    for (const reward of rewardsOf(group).filter((one) => poolOf(one).length === 0)) {
      const from = keyOf(EVOLUTION_SELECTOR_OVERRIDES.get(reward.id)?.name ?? group.lane);
      evolutionsFrom.set(from, [
        ...(evolutionsFrom.get(from) ?? []),
        ...newBadge(reward, formNameOf(group, reward)),
      ]);
    }
  }

  // The entry is deleted before the recursion, so each evolution is listed once and forms that
  // refer to each other can't loop forever.
  function takeEvolutions(key: string): CollectionBadge[] {
    const badges = evolutionsFrom.get(key) ?? [];
    evolutionsFrom.delete(key);
    return badges.flatMap(withEvolutions);
  }
  // Lists a badge, then its evolutions depth first. With Mosspaw filed under "mosskit" and a
  // further form under "mosspaw", Mosskit gives Mosskit, Mosspaw and that form.
  function withEvolutions(badge: CollectionBadge): CollectionBadge[] {
    // A lane may be named after its form with a suffix: "name#2".
    const lanes = [...evolutionsFrom.keys()].filter(
      (key) => !seen.has(key) && key.split(/[^a-z0-9]/)[0] === badge.id,
    );
    return [badge, ...[badge.id, ...lanes].flatMap(takeEvolutions)];
  }
  // Evolutions whose source form isn't in the collection go at the end. The keys are copied first
  // because `takeEvolutions` deletes from the map; a key already taken gives an empty list.
  return [...bases.flatMap(withEvolutions), ...[...evolutionsFrom.keys()].flatMap(takeEvolutions)];
}

export function earnedCollectionIDsFromInventory(
  nodes: Maybe<readonly Maybe<EarnedRewardNode>[]>,
  badgeIDs: ReadonlySet<string>,
  flags: PartnerFlags,
): Set<string> {
  const earned = new Set<string>();
  for (const node of nodes ?? []) {
    if (!node?.item) continue;
    const pool = poolOf(node.item);
    // A pool doesn't tell which of its rewards the viewer got, unless it holds only one.
    const isCertain = pool.length === 1 && (!node.campaign || isPartnerCampaign(node.campaign.id, flags));
    // The item's own name is tried before the pool entry, and a node adds one id at most. For a
    // ball with a single pool entry, the ball's name matches no badge, so the entry's name
    // decides.
    const id = [node.item, ...(isCertain ? pool : [])]
      .map(({ name }) => keyOf(name))
      .find((key) => badgeIDs.has(key));
    if (id) earned.add(id);
  }
  return earned;
}

/** Matches the viewer's badges by set id, and by name where a collection badge has none. */
export function ownedCollectionIDs(
  owned: Maybe<readonly Maybe<OwnedBadge>[]>,
  badges: readonly CollectionBadge[],
): Set<string> {
  // The name is tried only against badges without a set id, so an owned badge that shares a name
  // but has another set id doesn't count.
  const matchOf = (own: Maybe<OwnedBadge>) =>
    badges.find(({ badgeSetID }) => badgeSetID && badgeSetID === own?.setID) ??
    badges.find(({ id, badgeSetID }) => !badgeSetID && id === keyOf(own?.title));
  return new Set(owned?.flatMap((own) => matchOf(own)?.id ?? []));
}

interface CollectionContent {
  badges: readonly CollectionBadge[];
  earnedBadgeIDs: ReadonlySet<string>;
  artByBadgeID: ReadonlyMap<string, string>;
  collectionImageURL?: string;
}

export function buildPartnerCollection(intl: IntlShape, content: CollectionContent): BadgeCollection {
  const slots = content.badges.map(({ id, name }) => ({
    id,
    name: localizedPartnerName(intl, name.trim()),
    iconURL: content.artByBadgeID.get(id) ?? '',
    earned: content.earnedBadgeIDs.has(id),
  }));
  // The count is taken from the slots, not from `earnedBadgeIDs`, so ids outside the collection
  // can't push it above `totalCount`.
  return {
    id: 'partner-badge-collection',
    title: intl.formatMessage(messages.title),
    categoryLabel: intl.formatMessage(messages.category),
    description: intl.formatMessage(messages.description),
    thumbnailURL: content.collectionImageURL ?? '',
    earnedCount: slots.filter(({ earned }) => earned).length,
    totalCount: slots.length,
    slots,
  };
}
