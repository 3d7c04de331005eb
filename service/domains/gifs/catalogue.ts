/*
 * Builds a fixed catalogue of 100 GIFs from 5 colours, 4 motions and 5 shapes, and draws any of
 * them as SVG. Rank decides a GIF's place, height, rating and whether it is broken, so the
 * catalogue is the same on each start.
 */
import { darker, lighter } from '../../images/color';

/**
 * Ordered from mildest to strictest limit: the provider allows every rating up to the one
 * requested.
 */
export const RATINGS = ['g', 'pg', 'pg-13'];

const COLORS = { red: '#e4572e', blue: '#3a86ff', green: '#6aa81e', pink: '#ff4d9d', gold: '#f4a259' };
const HEIGHTS = [200, 112, 150, 260, 134, 180, 100];
const WIDTH = 200;

/**
 * Shapes are drawn around 0,0, so that they turn and grow about their own centre.
 */
const SHAPES = {
  ball: '<circle r="30"/>',
  box: '<rect x="-27" y="-27" width="54" height="54" rx="8"/>',
  heart: '<path d="M0 32C-60-10-22-48 0-18 22-48 60-10 0 32Z"/>',
  star: '<path d="M0-36 11-13 36-10 18 8 22 33 0 21-22 33-18 8-36-10-11-13Z"/>',
  cat: '<path d="M-30-34-12-22H12L30-34V4a30 26 0 0 1-60 0Z"/>',
};

/** The type and the values of each motion's `animateTransform`. */
const MOTIONS = {
  bouncing: ['translate', '0 12;0 -12;0 12'],
  spinning: ['rotate', '0;360'],
  beating: ['scale', '0.8;1.2;0.8'],
  nodding: ['rotate', '-20;20;-20'],
};

const FACE =
  '<g fill="#1b1725"><circle cx="-9" cy="-4" r="3"/><circle cx="9" cy="-4" r="3"/><path d="M-8 5a8 8 0 0 0 16 0Z"/></g>';

/**
 * Index 3 is "bouncing red star". Its rank is 3 × 37 % 100 = 11, which gives height 134, rating g
 * and `isBroken`. The stride 37 shares no factor with 100, so no two GIFs get the same rank; a
 * change to the number of colours, motions or shapes must keep that true.
 */
const all = Object.entries(COLORS).flatMap(([colorName, color]) =>
  Object.entries(MOTIONS).flatMap(([motionName, motion]) =>
    Object.entries(SHAPES).map(([shapeName, shape]) => ({
      title: `${motionName} ${colorName} ${shapeName}`,
      color,
      motion,
      shape,
    })),
  ),
);

/** The GIFs in the order of the trending list. The stride mixes colours and shapes. */
export const GIFS = all
  .map((gif, index) => ({ ...gif, rank: (index * 37) % all.length }))
  .sort((a, b) => a.rank - b.rank)
  .map(({ rank, ...gif }) => ({
    ...gif,
    id: gif.title.replaceAll(' ', '-'),
    width: WIDTH,
    height: HEIGHTS[rank % HEIGHTS.length] ?? WIDTH,
    rating: rank % 10 === 9 ? 'pg-13' : 'g',
    /** Whether the GIF is listed without a usable size. */
    isBroken: rank % 23 === 11,
  }));

export type Gif = (typeof GIFS)[number];

export const gifWithId = (id: string): Gif | undefined => GIFS.find((gif) => gif.id === id);

/** An SVG stands in for the GIF: browsers animate both alike. */
export function drawGif(
  { width, height, color, shape, motion: [type, values] }: Gif,
  moves: boolean,
): string {
  // This animates the `g` around it and replaces that element's transform. The shift to the centre
  // therefore sits on an outer `g`, or the shape would jump to the corner.
  const motion = `<animateTransform attributeName="transform" type="${type}" values="${values}" dur="1.2s" repeatCount="indefinite"/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<rect width="100%" height="100%" fill="${darker(color, 0.45)}"/>
<g transform="translate(${width / 2} ${height / 2})"><g fill="${lighter(color, 0.35)}">${shape}${FACE}${moves ? motion : ''}</g></g></svg>`;
}
