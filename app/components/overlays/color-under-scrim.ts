import { processColor } from 'react-native';

/** Alpha from 0 to 1, then red, green and blue from 0 to 255. */
type Argb = readonly [number, number, number, number];

function parse(color: string): Argb | null {
  const parsed = processColor(color);
  if (typeof parsed !== 'number') return null;
  const argb = parsed >>> 0;
  return [(argb >>> 24) / 255, (argb >>> 16) & 255, (argb >>> 8) & 255, argb & 255];
}

/** The opaque colour that is seen where a colour on an opaque backdrop is covered by a translucent scrim. */
export function colorUnderScrim(color: string, backdrop: string, scrim: string): string {
  const [top, under, over] = [parse(color), parse(backdrop), parse(scrim)];
  if (!top || !under || !over) return color;
  const channels = ([1, 2, 3] as const).map((at) => {
    const seen = top[at] * top[0] + under[at] * (1 - top[0]);
    return Math.round(over[at] * over[0] + seen * (1 - over[0]));
  });
  return `rgb(${channels.join(', ')})`;
}
