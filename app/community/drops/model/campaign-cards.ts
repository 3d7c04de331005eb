import { clock } from '#app/platform';
import { isCreatorLedCampaign } from './campaigns';
import {
  accountLinkURLOf,
  groupsOf,
  hasInGameReward,
  isDailyViewGroup,
  isEvolutionGroup,
  isPoolReward,
  progressOf,
  rewardsOf,
} from './groups';
import type { ClaimState, DropCategory, DropReward, DropRewardGroup, DropsCampaign } from './records';
import { resolveCategoryName, resolveDropDisplayName } from './texts';
import { isPastClaimWindow } from './time';

export type CampaignCardKind = 'subs' | 'watch' | 'nimbo';

export interface TierReward {
  id: string;
  name: string;
  brandName: string;
  iconURL: string;
  distributionType: string | null;
}

/** One reward group as a step of a card. */
export interface RewardTier {
  /** The reward group's id. */
  id: string;
  claimState: ClaimState;
  current: number;
  required: number;
  isCurrent: boolean;
  /** True if the reward is earned and waits to be claimed by hand. */
  isClaimable: boolean;
  accountLinkURL?: string;
  rewards: TierReward[];
}

/** The groups of one campaign that share a kind of requirement. */
export interface CampaignCard {
  id: string;
  kind: CampaignCardKind;
  displayName: string;
  /** The channel's current category, if every tier is limited to it. */
  gameName?: string;
  representativeReward?: TierReward;
  endAt: string;
  isCreatorLed: boolean;
  tiers: RewardTier[];
}

/** The kinds of card, in display order. */
const CARD_KINDS = [
  ['SUB', 'subs'],
  ['WATCH', 'watch'],
  ['NIMBO', 'nimbo'],
] as const;

const isOfType = (type: string) => (group: DropRewardGroup) =>
  group.progressCriteria?.requirementType === type && !isDailyViewGroup(group);

function claimStateOf({ self }: DropRewardGroup): ClaimState {
  if (self?.status === 'CLAIMED' || self?.status === 'FULFILLED') return 'claimed';
  if (self?.status === 'CLAIMABLE') return 'earned';
  return self?.status === 'IN_PROGRESS' ? 'in-progress' : 'locked';
}

/** Marks the first earned tier as current, else the unclaimed one that is furthest along. */
function markCurrentTier(tiers: readonly RewardTier[]): void {
  const share = ({ current, required }: RewardTier) => (required > 0 ? current / required : 0);
  const open = tiers.filter(({ claimState }) => claimState !== 'claimed');
  const tier =
    open.find(({ claimState }) => claimState === 'earned') ?? open.sort((a, b) => share(b) - share(a))[0];
  if (tier) tier.isCurrent = true;
}

/** The reward that stands for each brand: its last campaign's pool, else its first reward. */
function representativeRewards(campaigns: readonly DropsCampaign[]): Map<string, DropReward> {
  const byBrand = new Map<string, DropReward>();
  for (const campaign of campaigns) {
    if (!campaign.brandName) continue;
    const rewards = groupsOf(campaign).flatMap(rewardsOf);
    const reward = rewards.find(isPoolReward) ?? byBrand.get(campaign.brandName) ?? rewards[0];
    if (reward) byBrand.set(campaign.brandName, reward);
  }
  return byBrand;
}

interface CardContext {
  channelName?: string;
  currentCategory?: DropCategory | null;
  now?: number;
}

/** The cards of the plain groups. Daily drops, evolutions and rewards for top gifters have views of their own. */
export function buildCampaignCards(
  campaigns: readonly DropsCampaign[],
  { channelName, currentCategory, now = clock().now() }: CardContext = {},
): CampaignCard[] {
  const representatives = representativeRewards(campaigns);
  const open = campaigns.filter(({ endAt }) => !isPastClaimWindow(endAt, now));
  return CARD_KINDS.flatMap(([type, kind]) =>
    open.flatMap((campaign) => {
      const groups = groupsOf(campaign)
        .filter(isOfType(type))
        .filter(
          (group) => !isEvolutionGroup(group) && group.rewards?.length && group.self?.status !== 'EXPIRED',
        );
      if (groups.length === 0) return [];

      const { brandName } = campaign;
      const categories = groups.map((group) => group.progressCriteria?.categories ?? []);
      const [gameName, ...otherNames] = categories.map((listed) =>
        resolveCategoryName(listed, currentCategory),
      );
      const displayName = resolveDropDisplayName({
        brandName,
        channelName,
        categories: categories.flat(),
        currentCategory,
      });
      const describe = (reward: DropReward): TierReward => ({
        id: reward.id,
        name: reward.name ?? campaign.name ?? '',
        brandName: displayName,
        iconURL: reward.thumbnailURL || campaign.imageURL || '',
        distributionType: reward.distributionType ?? null,
      });
      const tiers = groups
        .map((group) => ({
          id: group.id,
          claimState: claimStateOf(group),
          ...progressOf(group),
          isCurrent: false,
          isClaimable: group.self?.status === 'CLAIMABLE' && hasInGameReward(group),
          accountLinkURL: accountLinkURLOf(group),
          rewards: rewardsOf(group).map(describe),
        }))
        .sort((a, b) => a.required - b.required);
      markCurrentTier(tiers);
      const representative = representatives.get(brandName ?? '');
      return {
        id: `${campaign.id}-${kind}`,
        kind,
        displayName,
        gameName: otherNames.every((name) => name === gameName) ? gameName : undefined,
        representativeReward: representative && describe(representative),
        endAt: campaign.endAt,
        isCreatorLed: isCreatorLedCampaign(campaign),
        tiers,
      };
    }),
  );
}

interface CardCounts {
  topSupporterCards?: number;
  subCards: number;
  watchCards: number;
  nimboCards: number;
}

/** The drops panel's height for one, two, or more cards. */
export function panelHeightFor(
  campaigns: readonly DropsCampaign[],
  { topSupporterCards = 0, subCards, watchCards, nimboCards }: CardCounts,
): number {
  const sections = CARD_KINDS.flatMap(([type]) =>
    campaigns.filter((one) => groupsOf(one).some(isOfType(type))),
  );
  const total = sections.length + Math.min(topSupporterCards, 1);
  const count = Math.max(total, subCards, watchCards, nimboCards, topSupporterCards);
  if (count >= 3) return 535;
  return count === 2 ? 435 : 335;
}

export const clampPanelHeight = (height: number, windowHeight: number): number =>
  Math.min(height, Math.max(200, windowHeight * 0.9 - 64));
