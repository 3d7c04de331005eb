import { brandAccents, colorScale, type Theme, vexoraPurple } from '#app/components';
import { creatorAccentProgressColor } from '../../kernel';
import type { ZelvaneFill } from '../paint';
import type { ZelvaneVariant } from './resolve';

export interface ZelvaneVariantColors {
  base: ZelvaneFill;
  progress: ZelvaneFill;
  /** The fill of a complete level. */
  progressFilled: ZelvaneFill;
}

const ROLES = {
  athDarkFrom: '#c2185b',
  athDarkTo: '#c75000',
  athLightFrom: '#ff8fc4',
  athLightTo: '#ffb13d',
  communityBase: '#06302f',
  communityTint: '#12a59426',
  community: '#0a6660',
  mythicBase: '#160b38',
  mythic: '#4a24a8',
  sharedFrom: '#1d5fd1',
  sharedTo: '#9b33b8',
};

const solid = (color: string): ZelvaneFill => ({ kind: 'solid', color });
const gradient = (from: string, to: string): ZelvaneFill => ({ kind: 'gradient', from, to });
const evenly = (...colors: string[]) =>
  colors.map((color, index) => ({ offset: index / (colors.length - 1), color }));

const GOLDEN_SHIMMER: ZelvaneFill = {
  kind: 'shimmer',
  base: colorScale.orange14,
  stops: evenly('#ffc94d99', '#fff8e1e6', '#ffd36680', '#fffdf5e6', '#ffc94d99', '#fff3d1cc'),
  angleDeg: 99.04,
};

const MYTHIC_SHIMMER: ZelvaneFill = {
  kind: 'shimmer',
  base: ROLES.mythicBase,
  stops: evenly('#5b21b666', '#0e749066', '#160b3800', '#a21caf59', '#1d4ed859'),
  angleDeg: 90,
};

const COMMUNITY_BASE: ZelvaneFill = {
  kind: 'layered',
  base: ROLES.communityBase,
  from: ROLES.communityTint,
  to: ROLES.communityTint,
  diagonal: false,
};

export const SHARED_ZELVANE_TITLE_FILL = gradient(ROLES.sharedFrom, ROLES.sharedTo);

const paints = (base: ZelvaneFill, progress: ZelvaneFill, progressFilled = progress) => ({
  base,
  progress,
  progressFilled,
});

export function getZelvaneVariantColors(variant: ZelvaneVariant, theme: Theme): ZelvaneVariantColors {
  const dark = theme.appearance === 'dark';
  const plain = solid(theme.colors.backgroundBase);
  switch (variant.theme) {
    case 'all_time_high':
      return paints(
        plain,
        dark ? gradient(ROLES.athDarkFrom, ROLES.athDarkTo) : gradient(ROLES.athLightFrom, ROLES.athLightTo),
      );
    case 'treasure':
      return paints(plain, gradient(dark ? colorScale.blue7 : colorScale.blue10, brandAccents.vexoraPurple));
    case 'golden_pelko':
      return paints(GOLDEN_SHIMMER, solid(colorScale.orange12), GOLDEN_SHIMMER);
    case 'community':
      return paints(COMMUNITY_BASE, solid(ROLES.community));
    case 'mythic':
      return paints(MYTHIC_SHIMMER, solid(ROLES.mythic), MYTHIC_SHIMMER);
    default: {
      const accent = creatorAccentProgressColor(variant.creatorColorHex ?? '', dark);
      return paints(plain, solid(accent ?? (dark ? vexoraPurple.purple8 : vexoraPurple.purple10)));
    }
  }
}

/** A condensed card's colours. It has no title pill, so a shared train without a variant has the pill's fill. */
export function getCondensedZelvaneVariantColors(
  variant: ZelvaneVariant,
  theme: Theme,
): ZelvaneVariantColors {
  const colors = getZelvaneVariantColors(variant, theme);
  const isPlain = variant.theme === 'default' || variant.theme === 'creator';
  return variant.sharedStyling && isPlain ? paints(colors.base, SHARED_ZELVANE_TITLE_FILL) : colors;
}

/** Over the plain base the fill is translucent: at full strength, secondary text on it would be too faint. */
export const progressFillOpacity = (variant: ZelvaneVariant): number => (variant.themeRegion ? 1 : 0.5);
