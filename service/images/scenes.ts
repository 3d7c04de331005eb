/*
 * Turns a game's name into a small SVG picture, returned as markup without the enclosing svg
 * element. The exported function looks up which drawing the game uses, hands it the size, the
 * colour and a newly seeded generator, and gets one string back. Order in the markup is depth:
 * what comes later covers what came before. Random numbers are used up in the order the code runs,
 * so a call that is added, removed or moved changes the rest of that picture.
 */
import { createRandom } from '../world/random';
import { darker, lighter, mix } from './color';

/** What a scene is drawn from: its size, its colour, and numbers that are the same every time. */
interface Canvas {
  width: number;
  height: number;
  color: string;
  random(): number;
}

const rect = (x: number, y: number, width: number, height: number, fill: string, more = '') =>
  `<rect x="${x.toFixed(1)}" y="${y.toFixed(1)}" width="${width.toFixed(1)}" height="${height.toFixed(1)}" fill="${fill}" ${more}/>`;

const disc = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${fill}" ${more}/>`;

const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/**
 * The gradient's id is fixed, so one document should hold one sky: a second would reuse the name
 * `s`, and both fills would look up the same id.
 */
const sky = ({ width, height }: Canvas, top: string, bottom: string) =>
  `<defs><linearGradient id="s" x2="0" y2="1"><stop offset="0" stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs>${rect(0, 0, width, height, 'url(#s)')}`;

/** A row of hills across the picture. */
function hills({ width, height, random }: Canvas, base: number, rise: number, fill: string): string {
  const steps = 5;
  let path = `M0 ${height}V${(height * base).toFixed(1)}`;
  for (let step = 1; step <= steps; step++) {
    // With random numbers from 0 to 1, a point lies up to 0.7 of `rise` above the base line or 0.3
    // below it. Base 0.5 and rise 0.16 give 0.388 to 0.548 of the height, as y grows downwards.
    const [x, y] = [(width * step) / steps, height * (base - (random() - 0.3) * rise)];
    // The control point is level with the end point, and S mirrors it for the next piece, so the
    // pieces join without a kink.
    path += `S${(x - width / steps / 2).toFixed(1)} ${y.toFixed(1)} ${x.toFixed(1)} ${y.toFixed(1)}`;
  }
  return `<path d="${path}V${height}Z" fill="${fill}"/>`;
}

/**
 * `board`, `sea` and `corridor` take no random numbers, so the seed makes no difference to them.
 */
const SCENES: Record<string, (canvas: Canvas) => string> = {
  road(canvas) {
    const { width: w, height: h, color, random } = canvas;
    const horizon = h * 0.52;
    const tree = () => {
      const [x, size] = [random() * w, 5 + random() * 9];
      return (
        rect(x - 1, horizon - 2, 2, 6, '#5b3a29') +
        disc(x, horizon - size * 0.6, size * 0.6, mix('#2f8f4e', color, 0.25))
      );
    };
    // The trees go on before the road, which hides those in its way. The road narrows from 90% of
    // the width at the bottom to 4% at the horizon.
    return `${sky(canvas, darker(color, 0.35), '#ffd08a')}${disc(w * 0.7, horizon - 8, 13, '#fff0c2')}${hills(canvas, 0.5, 0.16, mix(color, '#3b2a63', 0.6))}${rect(0, horizon, w, h, '#3f9a55')}${times(9, tree)}<path d="M${w * 0.48} ${horizon}h${w * 0.04}L${w * 0.95} ${h}H${w * 0.05}Z" fill="#3a3746"/><path d="M${w * 0.498} ${horizon}h${w * 0.004}L${w * 0.53} ${h}H${w * 0.47}Z" fill="#ffe9a8" stroke-dasharray="4"/>`;
  },
  board(canvas) {
    const { width: w, height: h, color } = canvas;
    const size = Math.max(w, h) / 9;
    // The grid starts one tile outside the top left corner, as the board is turned and enlarged
    // afterwards. If the longer side is 180, a tile is 20; index 23 is column 3, row 2, an odd
    // sum, so it is drawn at 40, 20. Even tiles stay empty and show the light ground.
    const tiles = times(100, (index) => {
      const [column, row] = [index % 10, Math.floor(index / 10)];
      return (column + row) % 2
        ? rect(column * size - size, row * size - size, size, size, darker(color, 0.25))
        : '';
    });
    const piece = (x: number, y: number, fill: string) =>
      `<g transform="translate(${x} ${y})" fill="${fill}" stroke="#1b1425" stroke-width=".8"><path d="M-8 14h16l-4-6q-3-6 0-10h-8q3 4 0 10Z"/><circle cy="-7" r="6"/></g>`;
    return `${rect(0, 0, w, h, lighter(color, 0.62))}<g transform="rotate(-14 ${w / 2} ${h / 2}) scale(1.15)">${tiles}</g>${piece(w * 0.3, h * 0.42, '#fff8ea')}${piece(w * 0.62, h * 0.3, '#2a2035')}${piece(w * 0.55, h * 0.68, '#fff8ea')}`;
  },
  sea(canvas) {
    const { width: w, height: h, color } = canvas;
    // The waves lie at 0.58, 0.69, 0.80 and 0.91 of the height. Each is filled down to the bottom
    // edge, so they must be drawn from far to near.
    const wave = (index: number) => {
      const y = h * (0.58 + index * 0.11);
      const fill = mix('#1b6ca8', index % 2 ? color : '#0b2545', 0.28 + index * 0.08);
      return `<path d="M0 ${y}q${w / 8} ${-7 - index} ${w / 4} 0t${w / 4} 0t${w / 4} 0t${w / 4} 0V${h}H0Z" fill="${fill}"/>`;
    };
    const x = w * 0.74;
    return `${sky(canvas, mix('#11264f', color, 0.25), '#ffb88a')}${disc(w * 0.3, h * 0.5, 12, '#ffe8c0')}<path d="M${x - 5} ${h * 0.6}l 2-32h7l 2 32Z" fill="#fff3e6"/>${rect(x - 4, h * 0.6 - 22, 9.5, 6, '#e5484d')}${disc(x + 0.5, h * 0.6 - 35, 4, '#ffe27a')}<path d="M${x} ${h * 0.6 - 35}L 0 ${h * 0.16}v18Z" fill="#ffe27a" opacity=".28"/>${times(4, wave)}`;
  },
  town(canvas) {
    const { width: w, height: h, color, random } = canvas;
    // Takes the row first, so that `times` can supply the index. Row 1 stands lower and half a
    // house to the left: at a width of 140 a house takes 20, and the row starts at -10.
    const house = (row: number) => (index: number) => {
      const [size, top] = [w / 7, h * (0.42 + row * 0.2 + random() * 0.13)];
      const x = index * size - (row * size) / 2;
      const wall = mix(lighter(color, 0.35), ['#f7d6a0', '#e88d67', '#8fb8de'][index % 3] ?? '#fff', 0.6);
      return `${rect(x, top, size - 1, h, wall)}<path d="M${x - 1} ${top}L${x + size / 2} ${top - 11}L${x + size} ${top}Z" fill="${darker(color, 0.3 + random() * 0.3)}"/>${rect(x + 4, top + 5, 4, 5, '#fff2b0')}${rect(x + size - 10, top + 5, 4, 5, '#fff2b0')}`;
    };
    return `${sky(canvas, lighter(color, 0.45), '#fff4df')}${hills(canvas, 0.55, 0.25, '#9cc69b')}${times(8, house(0))}${times(9, house(1))}`;
  },
  night(canvas) {
    const { width: w, height: h, color, random } = canvas;
    const star = () =>
      disc(
        random() * w,
        random() * h * 0.75,
        0.3 + random() * 0.9,
        '#fff',
        `opacity="${0.4 + random() * 0.6}"`,
      );
    return `${sky(canvas, '#0a0a24', mix('#33256b', color, 0.4))}${times(50, star)}<g transform="rotate(-18 ${w * 0.62} ${h * 0.34})">${disc(w * 0.62, h * 0.34, 13, lighter(color, 0.4))}<ellipse cx="${w * 0.62}" cy="${h * 0.34}" rx="23" ry="5" fill="none" stroke="#ffe6b0" stroke-width="2"/></g>${hills(canvas, 0.82, 0.16, '#171532')}${hills(canvas, 0.93, 0.1, '#0c0b1e')}`;
  },
  room(canvas) {
    const { width: w, height: h, color, random } = canvas;
    const book = (index: number) =>
      rect(
        w * 0.06 + index * 4.6,
        h * 0.3 - 9 - random() * 5,
        4,
        16,
        mix(['#e07a5f', '#81b29a', '#f2cc8f', '#3d405b'][index % 4] ?? color, color, 0.25),
      );
    return `${rect(0, 0, w, h, mix(darker(color, 0.45), '#5b3a4a', 0.3))}${rect(w * 0.62, h * 0.1, w * 0.28, h * 0.34, '#ffcf8f', 'rx="2"')}${disc(w * 0.76, h * 0.25, 6, '#fff2d0')}${rect(w * 0.755, h * 0.1, 1.5, h * 0.34, '#6b4636')}${times(7, book)}${rect(w * 0.04, h * 0.3 + 2, w * 0.3, 2.5, '#c08552')}${disc(w * 0.45, h * 0.04, 22, '#ffe3a3', 'opacity=".22"')}<path d="M${w * 0.45 - 7} ${h * 0.1}h14l-4-7h-6Z" fill="#ffe3a3"/>${rect(0, h * 0.84, w, h * 0.2, '#a56a43')}${rect(0, h * 0.84, w, 2, '#d09a68')}`;
  },
  arena(canvas) {
    const { width: w, height: h, color, random } = canvas;
    const tower = (index: number) => {
      const [x, top] = [(w * index) / 6 + 4, h * (0.2 + random() * 0.35)];
      const glow = index % 2 ? '#59e1ff' : '#ff5fa2';
      return `${rect(x, top, w / 12, h, darker(color, 0.6))}${rect(x + 2, top + 4, 2, h, glow, 'opacity=".8"')}${disc(x + w / 24, top, 3.5, glow)}`;
    };
    const ray = (index: number) =>
      `<path d="M${w / 2} ${h * 0.66}L${(w * index) / 8 - w * 0.2 + (index - 4) * 20} ${h}" stroke="#59e1ff" stroke-width=".7" opacity=".6"/>`;
    // Squaring the index puts the floor lines at 0.72, 0.75, 0.84 and 0.99 of the height, so the
    // gaps widen towards the viewer.
    return `${sky(canvas, '#120b2e', mix(color, '#2b0f54', 0.35))}${times(6, tower)}${rect(0, h * 0.7, w, h, '#150d33')}${times(12, ray)}${times(4, (index) => rect(0, h * (0.72 + index * index * 0.03), w, 0.7, '#59e1ff', 'opacity=".6"'))}`;
  },
  stage(canvas) {
    const { width: w, height: h, color, random } = canvas;
    // The list holds one colour for each of the four lights and has no fallback, so another light
    // needs another colour.
    const light = (index: number) => {
      const x = w * (0.15 + index * 0.24);
      return `<path d="M${x} 0L${x - 26 + random() * 16} ${h * 0.9}h32Z" fill="${['#ff8fd0', '#ffd98f', '#8fd0ff', '#c69bff'][index]}" opacity=".26"/>`;
    };
    // The bars differ in height but share a foot at 0.82 of the height. Their width, w / 28 - 2,
    // is positive only if the canvas is wider than 56; at 280 it is 8.
    const bar = (index: number) => {
      const tall = h * (0.06 + random() * 0.26);
      return rect(
        (index * w) / 28 + 1,
        h * 0.82 - tall,
        w / 28 - 2,
        tall,
        lighter(color, 0.35),
        'rx="1" opacity=".75"',
      );
    };
    return `${sky(canvas, darker(color, 0.8), darker(color, 0.4))}${times(4, light)}${times(28, bar)}${rect(0, h * 0.83, w, h * 0.2, '#140d22')}`;
  },
  corridor(canvas) {
    const { width: w, height: h, color } = canvas;
    const [x, y] = [w / 2, h * 0.46];
    // The frames shrink to 1, 0.8, 0.6, 0.4 and 0.2 of the canvas around the point x, y. The first
    // fills the whole picture, so the largest has to come first or it would cover the others.
    const frame = (index: number) => {
      const part = 1 - index * 0.2;
      return rect(
        x - (w / 2) * part,
        y - y * part,
        w * part,
        h * part,
        mix('#07080f', darker(color, 0.5), index * 0.2),
        'stroke="#000" stroke-width=".6"',
      );
    };
    return `${times(5, frame)}<path d="M${x - 5} ${y + h * 0.1}h10L${x + 26} ${h}H${x - 26}Z" fill="#ffdd9a" opacity=".2"/>${rect(x - 5, y - h * 0.1, 10, h * 0.2, '#ffdd9a')}${disc(w * 0.2, h * 0.55, 1.4, '#ff4d4d')}${disc(w * 0.2 + 6, h * 0.55, 1.4, '#ff4d4d')}`;
  },
  forest(canvas) {
    const { width: w, height: h, color, random } = canvas;
    // A higher row is nearer: its trees stand lower and are larger, with sizes from 10 to 16 in
    // row 0 and 24 to 30 in row 2.
    const fir = (row: number) => () => {
      const [x, size, y] = [random() * w, 10 + row * 7 + random() * 6, h * (0.62 + row * 0.14)];
      const fill = mix('#1f5d3f', row === 2 ? '#0d2f24' : color, row === 2 ? 0.6 : 0.18);
      return `<path d="M${x} ${y - size * 2}l${size * 0.6} ${size * 2}h${-size * 1.2}Z" fill="${fill}"/>`;
    };
    return `${sky(canvas, lighter(color, 0.55), '#fdf3d8')}${disc(w * 0.24, h * 0.26, 9, '#fff6d6')}${hills(canvas, 0.6, 0.22, '#8fbf9a')}${times(10, fir(0))}${hills(canvas, 0.76, 0.1, '#4f8f62')}${times(8, fir(1))}${hills(canvas, 0.92, 0.08, '#23513a')}${times(5, fir(2))}`;
  },
};

/**
 * The values must be keys of `SCENES`, which the type does not check: an unknown name ends in the
 * forest, as does a game that is not listed. `isAboutPeople` also depends on these names.
 */
const SCENE_OF_GAME: Record<string, string> = {
  'orchard-racer': 'road',
  'night-shift-courier': 'road',
  chess: 'board',
  'card-room': 'board',
  'paper-dragons': 'board',
  tidefall: 'sea',
  'last-ferry': 'sea',
  'moss-and-mortar': 'town',
  'lantern-keep': 'town',
  'night-sky': 'night',
  'small-talk': 'room',
  'home-cooking': 'room',
  'makers-bench': 'room',
  'code-garden': 'room',
  'open-easel': 'room',
  'five-wardens': 'arena',
  'speed-trials': 'arena',
  'studio-sessions': 'stage',
  'hollow-signal': 'corridor',
  'trail-cam': 'forest',
};

/** Whether a category is about its streamers, who then fill the picture. */
export const isAboutPeople = (game: string): boolean => ['room', 'stage'].includes(SCENE_OF_GAME[game] ?? '');

export function scene(game: string, width: number, height: number, color: string, seed: number): string {
  const draw = SCENES[SCENE_OF_GAME[game] ?? 'forest'] ?? SCENES.forest;
  // Each call gets its own generator, so the same arguments give the same picture, whatever was
  // drawn before.
  return draw?.({ width, height, color, random: createRandom(seed) }) ?? '';
}
