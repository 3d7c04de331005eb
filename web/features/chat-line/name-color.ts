/*
 * Adjusts a chatter's name colour until it contrasts enough with the theme's background. The text
 * is parsed into bytes, measured with the WCAG contrast formula, and scaled in Lab lightness step
 * by step while the contrast is too low. Adjusted results are kept in a cache per theme, which
 * lives as long as the module.
 */
import { convertLab65ToRgb, convertRgbToLab65, parseHex, parseRgbLegacy } from 'culori/fn';
import { type PageTheme, pageStore } from '#web/platform';

/** Red, green and blue, each from 0 to 255. */
type Channels = readonly [number, number, number];

const MIN_CONTRAST = 4.5;
/**
 * Bounds the loop, so it ends even for a colour that never reaches the contrast.
 */
const MAX_STEPS = 51;
/** Scaling can't lighten a colour whose channels are all below this. */
const NEAR_BLACK = 36;
const GREY_FOR_NEAR_BLACK = '7A7A7A';

/**
 * The step's direction follows the background: 0.9 darkens on light, 1.1 lightens on dark. The
 * caches are separate because one colour gets a different result in each theme.
 */
const THEMES = {
  light: { background: [250, 249, 250], lightnessStep: 0.9, cache: new Map<string, string>() },
  dark: { background: [15, 14, 17], lightnessStep: 1.1, cache: new Map<string, string>() },
} as const;

/**
 * Scaling in Lab can leave the RGB range, so a share of 1.2 is clamped to 255.
 */
const toByte = (share: number) => Math.round(Math.min(1, Math.max(0, share)) * 255);

const toChannels = ({ r, g, b }: Record<'r' | 'g' | 'b', number>): Channels => [
  toByte(r),
  toByte(g),
  toByte(b),
];

/**
 * Without the padding, blue would come out as `FF` instead of `0000FF`.
 */
const toHex = ([red, green, blue]: Channels) =>
  ((red << 16) | (green << 8) | blue).toString(16).padStart(6, '0').toUpperCase();

/** The channels of a hex or rgb() colour. Any other text reads as black. */
export function parseColor(text: string): Channels {
  const color = parseHex(text) ?? parseRgbLegacy(text);
  return color ? toChannels(color) : [0, 0, 0];
}

function linear(channel: number): number {
  const share = channel / 255;
  return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
}

const luminance = ([red, green, blue]: Channels) =>
  0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);

/**
 * Sorting by luminance makes the argument order irrelevant. The result runs from 1 for equal
 * colours to 21 for black on white.
 */
function contrast(one: Channels, other: Channels): number {
  const [a, b] = [luminance(one), luminance(other)];
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

function scaleLightness([red, green, blue]: Channels, factor: number): Channels {
  const lab = convertRgbToLab65({ r: red / 255, g: green / 255, b: blue / 255 });
  return toChannels(convertLab65ToRgb({ ...lab, l: lab.l * factor }));
}

/** A chatter's name colour, lightened or darkened until it is readable in the theme. Six hex digits, no "#". */
export function readableNameColor(color: string, theme: PageTheme = pageStore.getState().theme): string {
  const { background, lightnessStep, cache } = THEMES[theme];
  let channels = parseColor(color);
  // The key is the normalised colour, so `#fff` and `rgb(255, 255, 255)` share one entry.
  const key = toHex(channels);
  const cached = cache.get(key);
  if (cached) return cached;
  if (theme === 'dark' && channels.every((channel) => channel < NEAR_BLACK)) return GREY_FOR_NEAR_BLACK;
  // A colour that is readable already comes back unchanged and isn't cached.
  if (contrast(channels, background) > MIN_CONTRAST) return key;

  for (let step = 0; step < MAX_STEPS && contrast(channels, background) < MIN_CONTRAST; step++) {
    channels = scaleLightness(channels, lightnessStep);
  }
  const adjusted = toHex(channels);
  cache.set(key, adjusted);
  return adjusted;
}

export function __resetNameColorsForTests(): void {
  for (const { cache } of Object.values(THEMES)) cache.clear();
}
