const HEX_COLOR = /^#[0-9a-f]{6}$/i;
const MAX_LUMA_UNDER_WHITE = 150_000;

const CHANNEL_STARTS = [1, 3, 5];
const channelAt = (color: string, start: number) => Number.parseInt(color.slice(start, start + 2), 16);

/** A channel's colour with its "#". Undefined for text that is no colour, so that the theme's can stand in. */
export function profileColor(hex: string | null | undefined): string | undefined {
  const color = hex?.replace(/^#?/, '#');
  return color && HEX_COLOR.test(color) ? color : undefined;
}

/** Mixes two "#RRGGBB" colours; `weight` is the share of the second. Any other input gives the first. */
export function blendHexColors(colorA: string, colorB: string, weight: number): string {
  if (!HEX_COLOR.test(colorA) || !HEX_COLOR.test(colorB)) return colorA;
  const share = Math.min(1, Math.max(0, weight));
  const digits = CHANNEL_STARTS.map((start) =>
    Math.round(channelAt(colorA, start) * (1 - share) + channelAt(colorB, start) * share)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${digits.join('')}`;
}

/** The text colour that reads best on a "#RRGGBB" background. */
export function contrastTextColor(color: string): 'black' | 'white' {
  if (!HEX_COLOR.test(color)) return 'white';
  const luma = 299 * channelAt(color, 1) + 587 * channelAt(color, 3) + 114 * channelAt(color, 5);
  return luma > MAX_LUMA_UNDER_WHITE ? 'black' : 'white';
}
