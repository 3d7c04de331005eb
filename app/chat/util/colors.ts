import { contrastRatio } from '#app/platform';

export const DEFAULT_USER_COLORS = [
  '#FF0000',
  '#0000FF',
  '#008000',
  '#B22222',
  '#FF7F50',
  '#9ACD32',
  '#FF4500',
  '#2E8B57',
  '#DAA520',
  '#D2691E',
  '#5F9EA0',
  '#1E90FF',
  '#FF69B4',
  '#8A2BE2',
  '#00FF7F',
] as const;

/** The colour of a name whose owner never chose one; always the same for the same name. */
export function getAssignedUserColor(name: string): string {
  let hash = 0;
  for (let index = 0; index < name.length; index++) {
    hash = (Math.imul(31, hash) + name.charCodeAt(index)) | 0;
  }
  return DEFAULT_USER_COLORS[Math.abs(hash % DEFAULT_USER_COLORS.length)] ?? DEFAULT_USER_COLORS[0];
}

// Contrast is checked against the card backgrounds, the worst case for names.
const DARK_BACKGROUND = [0x24, 0x21, 0x28];
const LIGHT_BACKGROUND = [0xeb, 0xe8, 0xf0];
// An image under a 70 % scrim of the page's colour: white in the dark theme, black in the light one.
const DARK_OVER_IMAGE = [0x57, 0x55, 0x59];
const LIGHT_OVER_IMAGE = [0xac, 0xab, 0xae];
const READABLE_CONTRAST = 4.5;

/**
 * Moves "#RRGGBB" towards white or black until it reads well on the theme's background,
 * or on any image under a 70 % scrim. Without "#".
 */
export function increaseColorContrast(
  color: string,
  isDarkTheme: boolean,
  ground: 'page' | 'image' = 'page',
): string {
  const hex = /^#([0-9a-f]{6})$/i.exec(color)?.[1];
  if (!hex) return isDarkTheme ? 'ffffff' : '000000';
  const original = [0, 2, 4].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));
  const [dark, light] =
    ground === 'image' ? [DARK_OVER_IMAGE, LIGHT_OVER_IMAGE] : [DARK_BACKGROUND, LIGHT_BACKGROUND];
  const [background, end] = isDarkTheme ? [dark, 255] : [light, 0];
  let readable = original;
  for (let share = 0.05; contrastRatio(readable, background) < READABLE_CONTRAST; share += 0.05) {
    readable = original.map((channel) => Math.round(channel + (end - channel) * share));
  }
  return readable.map((channel) => channel.toString(16).padStart(2, '0')).join('');
}

/** `increaseColorContrast` for a style: takes the theme's appearance, and returns the colour with "#". */
export const readableColor = (
  color: string,
  appearance: 'dark' | 'light',
  ground?: 'page' | 'image',
): string => `#${increaseColorContrast(color, appearance === 'dark', ground)}`;

export const HEX_COLOR = /^#[A-Fa-f0-9]{6}$/;
