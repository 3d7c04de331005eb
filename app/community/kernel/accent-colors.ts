import { processColor } from 'react-native';
import { contrastRatio, relativeLuminance } from '#app/platform';

/** A colour as three channels from 0 to 255. */
export type Rgb = readonly [red: number, green: number, blue: number];
/** A colour as its hue in degrees, and its saturation and lightness in percent. */
export type Hsl = readonly [hue: number, saturation: number, lightness: number];

const WHITE: Hsl = [0, 0, 100];
const LIGHTNESS_STEP = 0.1;
const READABLE_CONTRAST = 4.5;
const DARK_LUMINANCE = 0.3;
const BRIGHT_LUMINANCE = 0.9;
const MAX_CACHED_ACCENTS = 512;

function toRgb([hue, saturation, lightness]: Hsl): Rgb {
  const light = lightness / 100;
  const reach = (saturation / 100) * Math.min(light, 1 - light);
  const channel = (offset: number) => {
    const sector = (offset + hue / 30) % 12;
    return Math.round(255 * (light - reach * Math.max(-1, Math.min(sector - 3, 9 - sector, 1))));
  };
  return [channel(0), channel(8), channel(4)];
}

function toHsl([red, green, blue]: Rgb): Hsl {
  const [max, min] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const chroma = max - min;
  const lightness = ((max + min) / 510) * 100;
  if (chroma === 0) return [0, 0, lightness];
  let sector = (red - green) / chroma + 4;
  if (max === red) sector = ((green - blue) / chroma + 6) % 6;
  else if (max === green) sector = (blue - red) / chroma + 2;
  return [sector * 60, (chroma / (255 - Math.abs(max + min - 255))) * 100, lightness];
}

/** Darkens or lightens a colour until its contrast with `reference` reaches `target`, or it is black or white. */
export function changeColor(color: Hsl, target: number, reference: Hsl = color, lighten = false): Hsl {
  const [hue, saturation] = color;
  const against = toRgb(reference);
  let lightness = color[2];
  while (
    (lighten ? lightness < 100 : lightness > 0) &&
    contrastRatio(toRgb([hue, saturation, lightness]), against) < target
  ) {
    lightness = lighten ? Math.min(100, lightness + LIGHTNESS_STEP) : Math.max(0, lightness - LIGHTNESS_STEP);
  }
  return [hue, saturation, lightness];
}

/** How much saturation an accent keeps. A faint tint near black or white has a high one, which would turn garish. */
function saturationScale(luminance: number): number {
  if (luminance < DARK_LUMINANCE) return 1 + (luminance / DARK_LUMINANCE - 1) ** 5;
  if (luminance <= BRIGHT_LUMINANCE) return 1;
  const headroom = (1 - luminance) / (1 - BRIGHT_LUMINANCE);
  return headroom * (2 - headroom);
}

/** Five shades of a colour, darkest first. White text is readable on the first three. */
export function accentColorGenerator(rgb: Rgb): [Rgb, Rgb, Rgb, Rgb, Rgb] {
  const luminance = relativeLuminance(rgb);
  const input = toHsl(rgb);
  let base: Hsl = [input[0], input[1] * saturationScale(luminance), input[2]];
  if (luminance < DARK_LUMINANCE) base = changeColor(base, 0.35 / (luminance + 0.05), input, true);
  const darker = (shade: Hsl, readableOn: Hsl) =>
    changeColor(changeColor(shade, 1.3), READABLE_CONTRAST, readableOn);
  const shade1 = changeColor(base, 1.1);
  const shade2 = darker(shade1, WHITE);
  const shade3 = darker(shade2, base);
  const shade4 = darker(shade3, shade1);
  return [toRgb(shade4), toRgb(shade3), toRgb(shade2), toRgb(shade1), toRgb(base)];
}

function computeAccent(color: string, dark: boolean): string | null {
  const argb = processColor(color);
  if (typeof argb !== 'number') return null;
  const shades = accentColorGenerator([(argb >>> 16) & 0xff, (argb >>> 8) & 0xff, argb & 0xff]);
  return `#${shades[dark ? 2 : 4].map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}

/** A cache, because computing one accent takes thousands of steps, too many for every render. */
const accents = new Map<string, string | null>();

/** The accent for a channel's colour in the dark or light appearance, or null if the text is no colour. */
export function creatorAccentProgressColor(colorText: string, dark: boolean): string | null {
  const text = colorText.trim().toLowerCase();
  if (!text) return null;
  const color = /^([0-9a-f]{3}){1,2}$/.test(text) ? `#${text}` : text;
  const key = `${color}:${dark ? 'd' : 'l'}`;
  const cached = accents.get(key);
  if (cached !== undefined) return cached;
  const accent = computeAccent(color, dark);
  const [oldest] = accents.keys();
  if (oldest && accents.size >= MAX_CACHED_ACCENTS) accents.delete(oldest);
  accents.set(key, accent);
  return accent;
}
