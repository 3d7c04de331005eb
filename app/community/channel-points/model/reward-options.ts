import { PixelRatio } from 'react-native';
import type { AutomaticReward, CustomReward, PointsImage, PointsSettings } from './query';
import { getPointsSettings, type MaybeAnswer } from './selectors';

export type RewardLimits = Pick<
  CustomReward,
  | 'cooldownExpiresAt'
  | 'maxPerStreamSetting'
  | 'maxPerUserPerStreamSetting'
  | 'globalCooldownSetting'
  | 'redemptionsRedeemedCurrentStream'
>;

/** One tile of the points tray. */
export interface RewardOption extends RewardLimits {
  id: string;
  kind: 'automatic' | 'custom';
  automaticType?: string;
  title: string;
  prompt: string | null;
  /** The reward's price: in Zibs for a power-up, else in points. */
  cost: number;
  pricingType: string | null;
  zibsCost: number | null;
  backgroundColor: string | null;
  imageURL: string | null;
  heroImageURL: string | null;
  isRedeemable: boolean;
  isInStock: boolean;
  isPaused: boolean;
  isSubOnly: boolean;
  isHiddenForSubs: boolean;
  isUserInputRequired: boolean;
}

/** What chat needs to name and price the reward of a redemption. */
export interface RewardSnapshot {
  name: string;
  cost: number;
  pricingType: string | null;
  isHighlighted: boolean;
}

/** Display names by automatic reward type. */
export type AutomaticRewardNames = { fallback: string } & Record<string, string | undefined>;

type MaybeSettings = PointsSettings | null | undefined;
type Reward = AutomaticReward | CustomReward;

export const getAutomaticRewardName = (type: string, names: AutomaticRewardNames): string =>
  names[type] ?? names.fallback;

export function tileImageURLForDensity(
  image: PointsImage | null | undefined,
  fallback: string | null,
  density: number,
): string | null {
  if (!image) return fallback;
  const { url, url2x, url4x } = image;
  if (density > 2) return url4x || url2x || url || fallback;
  return (density > 1 ? url2x || url4x || url : url || url2x || url4x) || fallback;
}

/** Whether a reward costs Zibs in place of points. */
export const isPowerUp = ({ pricingType }: Pick<RewardOption, 'pricingType'>): boolean =>
  pricingType === 'ZIBS';

const enabled = <T extends Reward>(rewards: readonly (T | null)[] | null): T[] =>
  (rewards ?? []).filter((reward): reward is T => reward !== null && reward.isEnabled !== false);

const byCost = (a: RewardOption, b: RewardOption): number =>
  a.cost - b.cost || Number(a.id > b.id) - Number(a.id < b.id);

function commonFields(reward: Reward, settings: PointsSettings) {
  const image = reward.image ?? reward.defaultImage;
  const fallback = settings.image?.url ?? null;
  return {
    id: reward.id,
    pricingType: reward.pricingType,
    zibsCost: reward.zibsCost,
    imageURL: tileImageURLForDensity(image, fallback, PixelRatio.get()),
    heroImageURL: tileImageURLForDensity(image, fallback, 4),
    isInStock: reward.isInStock !== false,
    cooldownExpiresAt: reward.cooldownExpiresAt,
    maxPerStreamSetting: reward.maxPerStreamSetting,
    maxPerUserPerStreamSetting: reward.maxPerUserPerStreamSetting,
    globalCooldownSetting: reward.globalCooldownSetting,
    redemptionsRedeemedCurrentStream: reward.redemptionsRedeemedCurrentStream,
  };
}

const automaticOption = (
  reward: AutomaticReward,
  settings: PointsSettings,
  names: AutomaticRewardNames,
): RewardOption => ({
  ...commonFields(reward, settings),
  kind: 'automatic',
  automaticType: reward.type,
  title: getAutomaticRewardName(reward.type, names),
  prompt: null,
  cost: reward.cost ?? reward.defaultCost,
  backgroundColor: reward.backgroundColor || reward.defaultBackgroundColor,
  isRedeemable: reward.isInStock !== false,
  isPaused: false,
  isSubOnly: false,
  isHiddenForSubs: reward.isHiddenForSubs === true,
  isUserInputRequired: false,
});

const customOption = (reward: CustomReward, settings: PointsSettings): RewardOption => ({
  ...commonFields(reward, settings),
  kind: 'custom',
  title: reward.title,
  prompt: reward.prompt,
  cost: reward.cost,
  backgroundColor: reward.backgroundColor,
  isRedeemable: reward.isInStock !== false && !reward.isPaused,
  isPaused: reward.isPaused === true,
  isSubOnly: reward.isSubOnly === true,
  isHiddenForSubs: false,
  isUserInputRequired: reward.isUserInputRequired === true,
});

/** The rewards that cost points, cheapest first. */
export function buildRewardOptionsFromSettings(
  settings: MaybeSettings,
  names: AutomaticRewardNames,
): RewardOption[] {
  if (!settings?.isEnabled) return [];
  return [
    ...enabled(settings.automaticRewards).map((reward) => automaticOption(reward, settings, names)),
    ...enabled(settings.customRewards).map((reward) => customOption(reward, settings)),
  ]
    .filter((option) => !isPowerUp(option))
    .sort(byCost);
}

/** The custom rewards that cost Zibs, cheapest first. */
export function buildPowerUpOptionsFromSettings(settings: MaybeSettings, isEnabled: boolean): RewardOption[] {
  if (!isEnabled || !settings?.isEnabled) return [];
  return enabled(settings.customRewards)
    .filter(isPowerUp)
    .map((reward) => {
      const cost = reward.zibsCost ?? 0;
      return { ...customOption(reward, settings), cost, zibsCost: cost };
    })
    .sort(byCost);
}

export const buildRewardOptions = (answer: MaybeAnswer, names: AutomaticRewardNames): RewardOption[] =>
  buildRewardOptionsFromSettings(getPointsSettings(answer), names);

export const buildPowerUpOptions = (answer: MaybeAnswer, isEnabled: boolean): RewardOption[] =>
  buildPowerUpOptionsFromSettings(getPointsSettings(answer), isEnabled);

/** Every reward by its id, disabled ones too: chat may still show their redemptions. */
export function buildRewardSnapshotMap(
  settings: MaybeSettings,
  names: AutomaticRewardNames,
): Map<string, RewardSnapshot> {
  const snapshots = new Map<string, RewardSnapshot>();
  for (const reward of settings?.automaticRewards ?? []) {
    if (!reward) continue;
    snapshots.set(reward.id, {
      name: getAutomaticRewardName(reward.type, names),
      cost: isPowerUp(reward)
        ? (reward.zibsCost ?? reward.defaultZibsCost ?? 0)
        : (reward.cost ?? reward.defaultCost),
      pricingType: reward.pricingType,
      isHighlighted: reward.type === 'SEND_HIGHLIGHTED_MESSAGE',
    });
  }
  for (const reward of settings?.customRewards ?? []) {
    if (!reward) continue;
    snapshots.set(reward.id, {
      name: reward.title,
      cost: isPowerUp(reward) ? (reward.zibsCost ?? 0) : reward.cost,
      pricingType: reward.pricingType,
      isHighlighted: false,
    });
  }
  return snapshots;
}
