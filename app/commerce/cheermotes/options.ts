import { readableColor } from '#app/chat';
import type { Theme } from '#app/components';
import { buildTierImages } from './images';
import type { ChannelCheer, CheerConfig } from './query';

/** Palette tiles are large, so they take the largest image on every screen. */
const PALETTE_SCALE = 4;

/** One cheermote at one amount, as a tile offers it. */
export interface CheerOption {
  key: string;
  prefix: string;
  amount: number;
  /** The word that cheers this amount in chat. */
  token: string;
  imageURLDark: string | null;
  imageURLLight: string | null;
  imageURLDarkStatic: string | null;
  imageURLLightStatic: string | null;
  color: string | null;
  type: string;
  cheerable: boolean;
}

const namesOf = (prefix: string, amount: number) => ({
  key: `${prefix}-${amount}`,
  token: `${prefix}${amount}`,
  prefix,
  amount,
});

/** Every offered tier: by the display order of its cheermote's type, then by appearance, then by amount. */
export function flattenCheermotes(
  config: CheerConfig | null | undefined,
  channel: ChannelCheer | null | undefined,
): CheerOption[] {
  const ranks = new Map<string | null, number>(
    config?.displayConfig?.order?.map((type, rank) => [type, rank]),
  );
  const families = new Map<string, { rank: number; options: CheerOption[] }>();
  for (const group of [...(config?.groups ?? []), ...(channel?.cheerGroups ?? [])]) {
    for (const node of group?.nodes ?? []) {
      if (!node?.prefix) continue;
      const { prefix, type } = node;
      const family = families.get(prefix) ?? {
        rank: ranks.get(type) ?? Number.MAX_SAFE_INTEGER,
        options: [],
      };
      families.set(prefix, family);
      for (const tier of node.tiers ?? []) {
        if (!tier || tier.canShowInZibsCard === false) continue;
        const amount = tier.zibs ?? 0;
        if (family.options.some((option) => option.amount === amount)) continue;
        family.options.push({
          ...namesOf(prefix, amount),
          ...buildTierImages(
            { config, template: group.templateURL, prefix, tier, scale: PALETTE_SCALE },
            null,
          ),
          color: tier.color,
          type: type ?? '',
          cheerable: type !== 'DISPLAY_ONLY',
        });
      }
    }
  }
  return [...families.values()]
    .sort((a, b) => a.rank - b.rank)
    .flatMap(({ options }) => options.sort((a, b) => a.amount - b.amount));
}

interface CheerFamily {
  prefix: string;
  options: CheerOption[];
}

/** Groups options by their exact prefix, in the order of appearance. */
export function groupIntoFamilies(options: readonly CheerOption[]): CheerFamily[] {
  const families = new Map<string, CheerFamily>();
  for (const option of options) {
    const family = families.get(option.prefix) ?? { prefix: option.prefix, options: [] };
    family.options.push(option);
    families.set(option.prefix, family);
  }
  return [...families.values()];
}

/** Applies a channel's minimum: each cheermote's highest tier within it is lifted to it, and lower ones go. */
export function filterCheerOptionsByCheerMinimum(
  options: readonly CheerOption[],
  minimum: number,
): readonly CheerOption[] {
  if (minimum <= 1) return options;
  return groupIntoFamilies(options).flatMap(({ prefix, options }) => {
    const above = options.filter(({ amount }) => amount > minimum);
    const lifted = options[options.length - above.length - 1];
    return lifted ? [{ ...lifted, ...namesOf(prefix, minimum) }, ...above] : above;
  });
}

const isOfferedFamily = ({ options }: CheerFamily): boolean => options.every((option) => option.cheerable);

/** The options that the palette offers, with the "cheer" family first. */
export function selectPaletteCheerOptions(options: readonly CheerOption[]): CheerOption[] {
  const families = groupIntoFamilies(options).filter(isOfferedFamily);
  const plain = families.findIndex(({ prefix }) => prefix.toLowerCase() === 'cheer');
  if (plain > 0) families.unshift(...families.splice(plain, 1));
  return families.flatMap((family) => family.options);
}

/** The service's colours, which chat lines show too. Highest tier first. */
const AMOUNT_COLORS = [
  [10_000, '#f43021'],
  [5000, '#0099fe'],
  [1000, '#1db2a5'],
  [100, '#9c3ee8'],
] as const;

export const getAmountColor = (amount: number): string =>
  AMOUNT_COLORS.find(([threshold]) => amount >= threshold)?.[1] ?? '#979797';

/** The colour of an amount of Zibs, moved towards black or white until it reads well on the theme's surfaces. */
export const getReadableAmountColor = (amount: number, { appearance }: Theme): string =>
  readableColor(getAmountColor(amount), appearance);
