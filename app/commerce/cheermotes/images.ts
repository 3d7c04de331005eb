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
