import type { CheerOption } from '#app/commerce/cheermotes';

const REPRESENTATIVE_AMOUNT = 100;

export const paletteColumnCount = (width: number): number => (width > 700 ? 7 : 5);

export const capitalizePrefix = (prefix: string): string => prefix.charAt(0).toUpperCase() + prefix.slice(1);

const distanceOf = ({ amount }: CheerOption) => Math.abs(amount - REPRESENTATIVE_AMOUNT);

/** The option whose image stands for a cheermote; of two equally near, the earlier. `options` is not empty. */
export const representativeOf = (options: readonly CheerOption[]): CheerOption =>
  options.reduce((best, option) => (distanceOf(option) < distanceOf(best) ? option : best));

export function imageOf(option: CheerOption, appearance: 'dark' | 'light', isMoving: boolean): string | null {
  if (appearance === 'light') return isMoving ? option.imageURLLight : option.imageURLLightStatic;
  return isMoving ? option.imageURLDark : option.imageURLDarkStatic;
}
