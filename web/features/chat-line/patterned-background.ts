import { parseColor } from './name-color';

const MIN_ROW_LENGTH = 100;
const WHITE = 'FFFFFF';
const FONT =
  'font-size="4rem" font-weight="600" font-family="Roobert,Helvetica Neue,Helvetica,Arial,sans-serif"';

/** Each row's position, and by how many thirds its text is rotated. */
const ROWS = [
  { x: 15, y: '27%', thirds: 0 },
  { x: 5, y: '60%', thirds: 2 },
  { x: 0, y: '93%', thirds: 1 },
];

const escapeXml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

function rowText(characters: readonly string[], offset: number): string {
  let row = [...characters.slice(offset), ...characters.slice(0, offset)].join('');
  while (row.length < MIN_ROW_LENGTH) row += row;
  return row;
}

/** The opacity of the white text. The lighter its background is, the more it needs. */
function opacityOn(color: string | null | undefined): number {
  if (!color) return 0.1;
  if (color === WHITE) return 0.3;
  const [red, green, blue] = parseColor(color);
  const sum = red + green + blue;
  if (sum > 714) return 0.9;
  if (sum > 610) return 0.4;
  return sum > 500 ? 0.2 : 0.1;
}

/** A CSS background image that repeats a text in three faint rows. `color` is the card's, as six hex digits. */
export function patternedTextBackground(text: string, color?: string | null): string | undefined {
  if (!text) return undefined;
  // By code point, so that rotating never splits an emoji. A lone surrogate can't be encoded in a URL.
  const characters = [...`${text.replace(/\p{Surrogate}/gu, '\uFFFD')} `];
  const third = Math.floor(characters.length / 3);
  const paint = `fill="${color === WHITE ? 'lightgrey' : 'white'}" opacity="${opacityOn(color)}"`;
  const rows = ROWS.map(
    ({ x, y, thirds }) =>
      `<text x="${x}" y="${y}" ${FONT} ${paint}>${escapeXml(rowText(characters, thirds * third))}</text>`,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" version="1.1" height="200px">${rows.join('')}</svg>`;
  return `url("data:image/svg+xml;utf8,${encodeURIComponent(svg)}")`;
}
