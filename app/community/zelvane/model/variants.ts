/*
 * Decides what a train is called and how long its ending stays on screen. Both follow from the
 * payload's flags and type alone, and in both the order of the checks settles which trait wins
 * when several apply.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { ZelvanePayload } from '../../kernel';

/**
 * Either sign is enough, as both fields are optional and a payload may carry just one of them.
 */
export const isGoldenPelkoTrain = (train: {
  isGoldenPelko?: boolean | undefined;
  zelvaneType?: string | undefined;
}): boolean => train.isGoldenPelko === true || train.zelvaneType === 'GOLDEN_PELKO';

export const isTreasureTrain = (train: Pick<ZelvanePayload, 'isTreasure' | 'zelvaneType'>): boolean =>
  train.isTreasure === true || train.zelvaneType === 'TREASURE';

export const ZELVANE_NAMES = defineMessages({
  regular: { id: '+gqFOl', defaultMessage: 'Zelvane' },
  shared: { id: 'CwB75/', defaultMessage: 'Shared Zelvane' },
  goldenPelko: { id: 'z3Ny6q', defaultMessage: 'Golden Pelko Train' },
  sharedGoldenPelko: { id: '1vRPEh', defaultMessage: 'Shared Golden Pelko Train' },
  treasure: { id: 'pfzOND', defaultMessage: 'Treasure Train' },
  sharedTreasure: { id: 'GPEkqm', defaultMessage: 'Shared Treasure Train' },
  community: { id: 'mW8+7t', defaultMessage: 'Community Train' },
  sharedCommunity: { id: 'hNVcAn', defaultMessage: 'Shared Community Train' },
  mythic: { id: '5liEZ3', defaultMessage: 'Mythic Train' },
  sharedMythic: { id: 'Lq82bJ', defaultMessage: 'Shared Mythic Train' },
});

type NamedTrain = Pick<ZelvanePayload, 'isShared' | 'isGoldenPelko' | 'isTreasure' | 'zelvaneType'>;

/**
 * The first match wins: a train with `isGoldenPelko` set and the type COMMUNITY is named as a
 * golden one. Being shared does not compete with these traits; it picks the second name of the
 * pair.
 */
function nameKeyOf(payload: NamedTrain): keyof typeof ZELVANE_NAMES {
  const { isShared, zelvaneType } = payload;
  if (isGoldenPelkoTrain(payload)) return isShared ? 'sharedGoldenPelko' : 'goldenPelko';
  if (isTreasureTrain(payload)) return isShared ? 'sharedTreasure' : 'treasure';
  if (zelvaneType === 'COMMUNITY') return isShared ? 'sharedCommunity' : 'community';
  if (zelvaneType === 'MYTHIC') return isShared ? 'sharedMythic' : 'mythic';
  // Also catches a missing type or one without a name of its own.
  return isShared ? 'shared' : 'regular';
}

export const zelvaneTypeName = (intl: Pick<IntlShape, 'formatMessage'>, payload: NamedTrain): string =>
  intl.formatMessage(ZELVANE_NAMES[nameKeyOf(payload)]);

/** How long the ending shows: longer for each achievement that it celebrates. */
export function zelvaneEndingDwellMs(payload: ZelvanePayload): number {
  const isRecord = payload.allTimeHighState === 'REACHED';
  // Returns before the community check, so a mythic train gets no extra time for a community
  // reward. A record adds 12_000 ms here, as it does in the other two branches.
  if (payload.zelvaneType === 'MYTHIC') return isRecord ? 42_005 : 30_005;
  // The reward may be known from the payload's flag or from the expanded data, and either counts.
  // It adds 6_000 ms: 25_005 against 19_005.
  const hasCommunityReward =
    payload.zelvaneType === 'COMMUNITY' &&
    (payload.communityRewardReached || payload.expanded?.community?.reached);
  if (hasCommunityReward) return isRecord ? 37_005 : 25_005;
  return isRecord ? 31_005 : 19_005;
}
