import type { CheerConfig, CheermoteTierNode } from './query';

export interface CheermoteImage {
  background: 'dark' | 'light';
  animation: 'animated' | 'static';
  extension: string;
  scale: number;
}

/** Fills in a cheermote's URL template. Replacer functions keep values such as "$&" literal. */
export function buildCheermoteImageUrl(
  template: string,
  prefix: string,
  amount: number,
  { background, animation, extension, scale }: CheermoteImage,
): string {
  return template
    .replace('PREFIX', () => prefix.toLowerCase())
    .replace('BACKGROUND', background)
    .replace('ANIMATION', animation)
    .replace('TIER', String(amount))
    .replace('SCALE', String(scale))
    .replace('EXTENSION', () => extension);
}

/** The image scale for a pixel ratio, from 1 to 4. */
export const cheermoteScaleForPixelRatio = (pixelRatio: number): number =>
  Math.min(4, Math.max(1, Math.ceil(pixelRatio)));

interface TierImagesInput {
  config: CheerConfig | null | undefined;
  /** The cheermote's URL template. Without one, the tier's own first image is used for all four. */
  template: string | null | undefined;
  prefix: string;
  tier: CheermoteTierNode;
  scale: number;
}

/** A tier's four images. `missing` stands in for them where it has none. */
export function buildTierImages<Missing>(
  { config, template, prefix, tier, scale }: TierImagesInput,
  missing: Missing,
) {
  function urlOf(background: CheermoteImage['background'], animation: CheermoteImage['animation']) {
    if (!template) return tier.images?.find((image) => image?.url)?.url ?? missing;
    const extension =
      config?.displayConfig?.types?.find((type) => type?.animation === animation)?.extension ||
      (animation === 'animated' ? 'gif' : 'png');
    return buildCheermoteImageUrl(template, prefix, tier.zibs ?? 0, {
      background,
      animation,
      extension,
      scale,
    });
  }
  return {
    imageURLDark: urlOf('dark', 'animated'),
    imageURLLight: urlOf('light', 'animated'),
    imageURLDarkStatic: urlOf('dark', 'static'),
    imageURLLightStatic: urlOf('light', 'static'),
  };
}
