import { hashOf } from '../../world/random';

/** The rarities by position; a chest result's tier is the position plus one. */
export const TIERS = [
  { tier: 'UNKNOWN', suffix: '', color: '#b9a48c', weight: 0 },
  { tier: 'UNCOMMON', suffix: 'Moss', color: '#4cc38a', weight: 4 },
  { tier: 'RARE', suffix: 'Frost', color: '#5aa9ff', weight: 3 },
  { tier: 'EPIC', suffix: 'Dusk', color: '#c58bff', weight: 2 },
  { tier: 'DIVINE', suffix: 'Sun', color: '#ffc247', weight: 1 },
];

const COLLECTIONS = [
  { name: 'Wickling', firstId: 881_010 },
  { name: 'Burrowby', firstId: 881_020 },
  { name: 'Tuftle', firstId: 881_030 },
  { name: 'Glimmet', firstId: 881_040 },
  { name: 'Puddock', firstId: 881_050 },
  { name: 'Snerrow', firstId: 881_060 },
  { name: 'Fennip', firstId: 881_070 },
  { name: 'Dozelet', firstId: 881_080 },
  { name: 'Crumbin', firstId: 881_090 },
  { name: 'Quibbet', firstId: 881_100 },
];

export const SEASON_ID = 'lantern-season';

/** The season's emotes. The app's rarity catalogue lists the same ids and tokens. */
export const POOL = COLLECTIONS.flatMap(({ name, firstId }) =>
  TIERS.map(({ tier, suffix, color, weight }, position) => ({
    id: String(firstId + position),
    token: name + suffix,
    tier,
    chestTier: position + 1,
    weight,
    look: { hash: hashOf(name), color },
  })),
);

export type PoolEmote = (typeof POOL)[number];
