import { creatorAccentProgressColor } from '#app/community/kernel';
import { useTheme } from '#app/components';
import type { LottieColorFilter } from '#app/components/lottie';

/** The marquee's accent for a channel's colour; the brand colour if that is unusable. */
export function useMarqueeAccentColor(color: string): string {
  const { appearance, colors } = useTheme();
  return creatorAccentProgressColor(color, appearance === 'dark') ?? colors.fillBrand;
}

const ringFilters = new Map<string, readonly LottieColorFilter[]>();

/** Tints the rings around the avatar. One colour always gives the same list, so the player isn't reloaded. */
export function creatorRingColorFilters(color: string | undefined): readonly LottieColorFilter[] | undefined {
  if (!color) return undefined;
  const filters =
    ringFilters.get(color) ?? [1, 2, 3].map((ring) => ({ keypath: `Creator Color Ring ${ring}`, color }));
  ringFilters.set(color, filters);
  return filters;
}
