import { roleColors } from './color-roles';
import { coreTokens, type ThemeName, type TokenMap } from './core-tokens';
import { chatEventLineColor } from './local-tokens';
import { orchid, vexoraPurple } from './palette';

const SOURCE = 'in @vexora/core-ui-tokens';

function toNumber(name: string, value: unknown): number {
  const number = typeof value === 'string' ? Number(value) : value;
  if (typeof number !== 'number' || Number.isNaN(number)) {
    throw new Error(
      `@vexora-rn/tokens: expected numeric token "${name}" ${SOURCE}, got ${JSON.stringify(value)}`,
    );
  }
  return number;
}

/** A token's value, which must be equal in all three themes: screens build their styles only once. */
export function sizeThemeIndependent(name: string, maps: Record<ThemeName, TokenMap> = coreTokens): number {
  const dark = toNumber(name, maps.dark[name]);
  const light = toNumber(name, maps.light[name]);
  const overlay = toNumber(name, maps.overlay[name]);
  if (dark !== light || dark !== overlay) {
    throw new Error(
      `@vexora-rn/tokens: token "${name}" is not theme-independent across the mobile maps ` +
        `(dark=${dark}, light=${light}, overlay=${overlay}); surface it per-theme instead of reading dark.`,
    );
  }
  return dark;
}

const ELEVATIONS = [1, 2, 3, 4, 5] as const;
export type ThemeShadows = Record<`elevation${(typeof ELEVATIONS)[number]}`, string>;

export function toThemeShadows(map: TokenMap): ThemeShadows {
  return Object.fromEntries(
    ELEVATIONS.map((step) => {
      const name = `shadow-elevation-${step}`;
      const value = map[name];
      if (typeof value !== 'string') {
        throw new Error(
          `@vexora-rn/tokens: expected shadow token "${name}" ${SOURCE}, got ${JSON.stringify(value)}`,
        );
      }
      return [`elevation${step}`, value];
    }),
  ) as ThemeShadows;
}

type FixedRole =
  'backgroundMessageHighlighted' | 'backgroundZibsCharity' | 'backgroundCorvaleNotice' | 'borderZibsCharity';
export type ColorRole = keyof typeof roleColors | FixedRole;
export type ThemeColors = Readonly<Record<ColorRole, string>>;

export function toThemeColors(name: ThemeName): ThemeColors {
  const map = coreTokens[name];
  const roles = Object.keys(roleColors).map((role) => [role, map[role]]);
  return {
    ...(Object.fromEntries(roles) as Record<keyof typeof roleColors, string>),
    // The second colour suits light pages and video alike.
    backgroundMessageHighlighted: name === 'dark' ? orchid.s1 : 'rgba(194, 91, 224, 0.2)',
    backgroundZibsCharity: chatEventLineColor.zibsCharityBackground,
    backgroundCorvaleNotice: chatEventLineColor.corvaleNoticePanel,
    borderZibsCharity: vexoraPurple.purple7,
  };
}
