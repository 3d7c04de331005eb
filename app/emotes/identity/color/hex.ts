import { HEX_COLOR } from '#app/chat/util';

/** A colour whose channels run from 0 to 255, and may be fractional. */
export interface RgbColor {
  red: number;
  green: number;
  blue: number;
}

/** Typed text as "#RRGGBB" in upper case, or null when it isn't a colour. */
export function normalizeHexColor(text: string): string | null {
  const hex = text.trim().replace(/^#?/, '#').toUpperCase();
  return HEX_COLOR.test(hex) ? hex : null;
}

const toDigits = (channel: number) =>
  Math.round(Math.min(255, Math.max(0, channel)))
    .toString(16)
    .padStart(2, '0');

export const rgbToHex = ({ red, green, blue }: RgbColor): string =>
  `#${[red, green, blue].map(toDigits).join('')}`.toUpperCase();

export function hexToRgb(hex: string): RgbColor {
  const channelAt = (start: number) => Number.parseInt(hex.slice(start, start + 2), 16);
  return { red: channelAt(1), green: channelAt(3), blue: channelAt(5) };
}
