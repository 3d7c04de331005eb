const channels = (hex: string) => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));

/** A colour between two: 0 gives the first, 1 the second. */
export function mix(from: string, to: string, part: number): string {
  const other = channels(to);
  const mixed = channels(from).map((value, at) => Math.round(value + ((other[at] ?? 0) - value) * part));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

export const lighter = (hex: string, part: number) => mix(hex, '#ffffff', part);
export const darker = (hex: string, part: number) => mix(hex, '#0b0a12', part);

const PALETTE = [
  '#e4572e',
  '#3a86ff',
  '#8ac926',
  '#ff006e',
  '#7b2cbf',
  '#f4a259',
  '#0096c7',
  '#2a9d8f',
  '#ffb703',
];

/** Picks a colour for something that has none of its own. */
export const colorFor = (hash: number): string => PALETTE[hash % PALETTE.length] ?? '#3a86ff';
