/**
 * The prize, a paper owl, as plain shapes. The stills are SVGs of them; `tools/art/trovik.ts` draws them into the clips.
 * The app expects a box of 2500 with the rope at x 1351, and a body of 922 by 1177 that is centred on x 1278 and ends at y 1859.
 */
import type { Shape } from '../../images/shapes';

export const STAGES = ['HEALTHY', 'DETERIORATED', 'ALMOST_BROKEN'] as const;
export type DamageStage = (typeof STAGES)[number];

export const BREAK_CLIP = { file: 'Trovik_Breaking_546x1092AND_new.webm', size: 546, seconds: 3 };
export const MARKER_CLIPS = [63, 64, 65].map((number, look) => ({
  file: `Trovik_HitMarker${number}_352x704AND.webm`,
  size: 352,
  seconds: 0.5,
  look,
}));

const BOX = 2500;
const CENTRE = { x: 1278, y: 1270 };
const [INK, CREAM, VIOLET, PLUM, PINK, GOLD, TEAL] = [
  '#2a1450',
  '#fff6e0',
  '#9b6bff',
  '#6a3fd0',
  '#ff7ab8',
  '#ffc93d',
  '#2fd4c4',
] as const;
const SWEETS = [PINK, GOLD, TEAL, CREAM, VIOLET];

type Layer = [path: string, fill: string];

/** Something that stays in one piece when the prize bursts. Its place is measured from the body's centre. */
interface Part {
  x: number;
  y: number;
  /** The part's angle in radians. */
  turn?: number;
  scale?: number;
  opacity?: number;
  layers: Layer[];
}

const oval = (x: number, y: number, rx: number, ry = rx) =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;

/** A fraction that looks random, and is the same in every run. */
const scatter = (index: number, salt: number) =>
  Math.abs(Math.sin(index * 12.9898 + salt * 78.233) * 43758.5) % 1;

const star = (points: number, outer: number, inner: number) =>
  `M${Array.from({ length: 2 * points }, (_, index) => {
    const [angle, radius] = [(index * Math.PI) / points, index % 2 ? inner : outer];
    return `${Math.round(Math.sin(angle) * radius)} ${Math.round(-Math.cos(angle) * radius)}`;
  }).join('L')}Z`;

const sweet = (index: number, x: number, y: number): Part => ({
  x,
  y,
  turn: scatter(index, 1) * 3,
  layers: [
    [
      index % 3 ? `${oval(0, 0, 48, 38)}M-36 0l-52-36v72ZM36 0l52-36v72Z` : star(5, 70, 34),
      SWEETS[index % 5] ?? GOLD,
    ],
    [oval(-12, -12, 14, 8), '#ffffff'],
  ],
});

const ROPE: Part = {
  x: 73,
  y: -CENTRE.y,
  layers: [
    ['M-22 0h44v790h-44Z', '#7a4a22'],
    [Array.from({ length: 13 }, (_, twist) => `M-22 ${twist * 58}l44 22v28l-44-22Z`).join(''), '#e3b46d'],
    [oval(0, 752, 48, 40), '#7a4a22'],
  ],
};

const SHELL: Part = {
  x: 0,
  y: 0,
  layers: [
    ['M0-512C270-512 425-330 425 10S265 545 0 545-425 350-425 10-270-512 0-512Z', INK],
    ['M0-488C255-488 401-315 401 10S250 521 0 521-401 335-401 10-255-488 0-488Z', VIOLET],
  ],
};

/** The belly's paper fringe, from the bottom row up, so that each row overlaps the one below. */
const FRINGE: Part[] = [
  { y: 385, count: 3, fill: PINK },
  { y: 275, count: 4, fill: TEAL },
  { y: 165, count: 5, fill: GOLD },
  { y: 55, count: 6, fill: PINK },
].flatMap(({ y, count, fill }) =>
  Array.from(
    { length: count },
    (_, index): Part => ({
      x: (index - (count - 1) / 2) * 116,
      y,
      layers: [
        ['M-58-30h116v96a58 58 0 0 1-116 0Z', PLUM],
        ['M-56-36h112v88a56 56 0 0 1-112 0Z', fill],
      ],
    }),
  ),
);

function eye(side: number, damage: number): Part {
  const looks: Layer[][] = [
    [
      [oval(-side * 14, 6, 78), INK],
      [oval(-side * 14 + 26, -22, 24), '#ffffff'],
    ],
    [
      [oval(-side * 20, 22, 52), INK],
      [`M${-side * 120}-112L${side * 128}-46v34L${-side * 120}-78Z`, INK],
    ],
    [['M-84-54l30-30 54 54 54-54 30 30-54 54 54 54-30 30-54-54-54 54-30-30 54-54Z', INK]],
  ];
  return {
    x: side * 172,
    y: -175,
    layers: [[oval(0, 0, 186), TEAL], [oval(0, 0, 146), CREAM], ...(looks[damage] ?? [])],
  };
}

/** The ear, the foot and the wing of one side. */
const limbs = (side: number, damage: number): Record<'behind' | 'before', Part[]> => ({
  behind: [
    {
      x: side * 270,
      y: -400,
      turn: damage === 2 && side < 0 ? -0.5 : 0,
      layers: [
        [`M${-side * 150}-40L${side * 100}-188L${side * 110} 120Z`, INK],
        [`M${-side * 105}-38L${side * 78}-148L${side * 86} 90Z`, PINK],
      ],
    },
    {
      x: side * 150,
      y: 530,
      layers: [
        [oval(0, 0, 104, 59), INK],
        [oval(-44, 2, 36) + oval(0, 6, 36) + oval(44, 2, 36), GOLD],
      ],
    },
  ],
  before: [
    {
      x: side * 375,
      y: 150,
      turn: side * (0.16 - 0.1 * damage),
      layers: [
        [oval(0, 0, 80, 215), INK],
        [oval(0, 0, 58, 192), PLUM],
      ],
    },
  ],
});

const BEAK: Part = {
  x: 0,
  y: -30,
  layers: [
    ['M0-84l84 62L0 112-84-22Z', INK],
    ['M0-56l54 40L0 70-54-16Z', '#ff9a2e'],
  ],
};

const hole = (x: number, y: number, scale: number): Part => ({
  x,
  y,
  scale,
  layers: [['M-150-20l60-30 10-70 70 40 70-50 10 70 80 20-50 50 30 80-90-20-50 60-40-70-90 10 30-50Z', INK]],
});

const crack = (x: number, y: number, turn: number): Part => ({
  x,
  y,
  turn,
  layers: [['M-26 0h52l-38 66 56 42-50 62 14 80-46-92 40-46-52-36Z', INK]],
});

const DAMAGE: Part[][] = [
  [],
  [crack(-60, -500, 0), hole(150, 250, 0.85), sweet(1, 150, 255), crack(-250, 330, -2.4)],
  [
    crack(-60, -500, 0),
    crack(330, -310, 0.7),
    crack(0, 530, 3.1),
    hole(130, 260, 1.3),
    hole(-170, 200, 1),
    sweet(1, 90, 230),
    sweet(2, 180, 310),
    sweet(3, -170, 200),
  ],
];

function bodyParts(stage: DamageStage): Part[] {
  const damage = STAGES.indexOf(stage);
  const [left, right] = [limbs(-1, damage), limbs(1, damage)];
  return [
    ...left.behind,
    ...right.behind,
    SHELL,
    ...FRINGE,
    ...left.before,
    ...right.before,
    eye(-1, damage),
    eye(1, damage),
    BEAK,
    ...(DAMAGE[damage] ?? []),
  ];
}

function toShapes(parts: Part[], unit: number, centre: { x: number; y: number }): Shape[] {
  return parts.flatMap(({ x, y, turn = 0, scale = 1, opacity = 1, layers }) => {
    const [cos, sin] = [Math.cos(turn) * scale * unit, Math.sin(turn) * scale * unit];
    const matrix = [cos, sin, -sin, cos, (centre.x + x) * unit, (centre.y + y) * unit];
    return opacity > 0 && scale > 0 ? layers.map(([path, fill]) => ({ path, fill, opacity, matrix })) : [];
  });
}

export const prize = (stage: DamageStage, size: number): Shape[] =>
  toShapes([ROPE, ...bodyParts(stage)], size / BOX, CENTRE);

/** How far `value` has come from `from` to `to`, from 0 to 1. */
const ramp = (value: number, from: number, to: number) =>
  Math.min(1, Math.max(0, (value - from) / (to - from)));

/** Throws a part outwards and lets it flutter down. It fades before it reaches the edge of the clip. */
function thrown(part: Part, index: number, seconds: number): Part {
  const angle = Math.atan2(part.y - 120, part.x) + scatter(index, 2) - 0.5;
  const flight = (250 + 480 * scatter(index, 3)) * (1 - Math.exp(-5 * seconds));
  const y = part.y + Math.sin(angle) * flight * 0.7 + (230 + 260 * scatter(index, 4)) * seconds ** 1.7;
  return {
    ...part,
    x: part.x + Math.cos(angle) * flight,
    y,
    turn: (part.turn ?? 0) + (scatter(index, 5) - 0.5) * 9 * seconds,
    opacity: Math.min(1 - ramp(y, 620, 900), 1 - ramp(seconds, 1.9, 2.4)),
  };
}

const SWELL_SECONDS = 0.45;

/** A frame of the break clip: the prize trembles and swells, then bursts. The first frame is the last still. */
export function breakFrame(progress: number): Shape[] {
  const { size, seconds: duration } = BREAK_CLIP;
  const seconds = progress * duration - SWELL_SECONDS;
  const swell = ramp(seconds, -SWELL_SECONDS, 0) ** 2;
  const grow = 1 + 0.12 * swell;
  const tremble = seconds < 0 ? 26 * swell * Math.sin(seconds * 70) : 0;
  const body = bodyParts('ALMOST_BROKEN').map((part) => ({
    ...part,
    x: part.x * grow + tremble,
    y: part.y * grow,
    scale: (part.scale ?? 1) * grow,
  }));
  if (seconds < 0) return toShapes([ROPE, ...body], size / BOX, CENTRE);

  const rope = { ...ROPE, y: ROPE.y - 820 * ramp(seconds, 0.1, 0.9) ** 2 };
  const flash: Part = {
    x: 0,
    y: 0,
    scale: 0.7 + ramp(seconds, 0, 0.3) * 0.5,
    opacity: 1 - ramp(seconds, 0.08, 0.32),
    layers: [
      [star(12, 820, 470), GOLD],
      [star(12, 560, 340), CREAM],
    ],
  };
  const sweets = Array.from({ length: 46 }, (_, index) =>
    sweet(index, (scatter(index, 6) - 0.5) * 640, (scatter(index, 7) - 0.7) * 760),
  );
  // The shell, its holes and its cracks vanish in the flash.
  const paper = body.filter(({ layers }) => layers.length > 1 && layers !== SHELL.layers);
  const debris = [...sweets, ...paper].map((part, index) => thrown(part, index, seconds));
  return toShapes([rope, flash, ...debris], size / BOX, CENTRE);
}

const MARKER_LOOKS = [
  { points: 8, fill: GOLD },
  { points: 6, fill: PINK },
  { points: 11, fill: TEAL },
];

/** A frame of a hit marker: a star that pops and shrinks, inside a ring of sparks. */
export function markerFrame(look: number, size: number, progress: number): Shape[] {
  const { points = 8, fill = GOLD } = MARKER_LOOKS[look] ?? {};
  const out = 1 - (1 - progress) ** 4;
  const impact: Part = {
    x: 0,
    y: 0,
    turn: look + progress * 0.5,
    scale: (0.45 + 0.6 * out) * (1 - ramp(progress, 0.5, 0.95) ** 2),
    layers: [
      [star(points, 270, 150), INK],
      [star(points, 235, 130), fill],
      [star(points, 140, 78), '#ffffff'],
    ],
  };
  const sparks = Array.from({ length: points }, (_, index): Part => {
    const angle = look + (2 * Math.PI * (index + 0.5)) / points;
    const reach = 170 + 250 * out;
    return {
      x: Math.sin(angle) * reach,
      y: -Math.cos(angle) * reach,
      turn: angle,
      scale: 1 - progress,
      layers: [['M0-80l22 80L0 50-22 0Z', index % 2 ? fill : '#ffffff']],
    };
  });
  return toShapes([...sparks, impact], size / 1000, { x: 500, y: 500 });
}
