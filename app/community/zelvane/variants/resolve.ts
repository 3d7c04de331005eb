import type { ThemeName } from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { isGoldenPelkoTrain, isTreasureTrain } from '../model';

/** How many emotes of its pool a Mythic train gives each contributor. */
export const MYTHIC_EMOTE_UNLOCK_COUNT = 1;

/** The look of one train. */
export interface ZelvaneVariant {
  theme: 'all_time_high' | 'golden_pelko' | 'mythic' | 'treasure' | 'community' | 'creator' | 'default';
  /** The way in which the progress fill grows. */
  direction: 'LTR' | 'RTL';
  sharedStyling: boolean;
  iconType: 'mythic' | 'treasure' | 'community' | null;
  /** The theme that is readable on the base paint. Absent: the surrounding one. */
  themeRegion?: ThemeName;
  creatorColorHex?: string;
}

type VariantSource = Pick<
  ZelvanePayload,
  | 'allTimeHighState'
  | 'isGoldenPelko'
  | 'zelvaneType'
  | 'creatorColorHex'
  | 'treasureDiscountReached'
  | 'isShared'
  | 'isTreasure'
>;

const REGIONS: Partial<Record<ZelvaneVariant['theme'], ThemeName>> = {
  golden_pelko: 'light',
  mythic: 'dark',
  community: 'overlay',
};

function themeOf(train: VariantSource): ZelvaneVariant['theme'] {
  if (train.allTimeHighState === 'REACHED' || train.allTimeHighState === 'APPROACHING')
    return 'all_time_high';
  if (isGoldenPelkoTrain(train)) return 'golden_pelko';
  if (train.zelvaneType === 'MYTHIC') return 'mythic';
  if (train.treasureDiscountReached) return 'treasure';
  if (train.zelvaneType === 'COMMUNITY') return 'community';
  return train.creatorColorHex?.trim() ? 'creator' : 'default';
}

function iconTypeOf(train: VariantSource): ZelvaneVariant['iconType'] {
  if (isGoldenPelkoTrain(train)) return null;
  if (train.zelvaneType === 'MYTHIC') return 'mythic';
  if (isTreasureTrain(train)) return 'treasure';
  return train.zelvaneType === 'COMMUNITY' ? 'community' : null;
}

export function resolveZelvaneVariant(train: VariantSource): ZelvaneVariant {
  const theme = themeOf(train);
  const themeRegion = REGIONS[theme];
  return {
    theme,
    direction: theme === 'golden_pelko' || theme === 'mythic' ? 'RTL' : 'LTR',
    sharedStyling: train.isShared === true && !isGoldenPelkoTrain(train),
    iconType: iconTypeOf(train),
    ...(themeRegion && { themeRegion }),
    ...(theme === 'creator' && { creatorColorHex: train.creatorColorHex }),
  };
}
