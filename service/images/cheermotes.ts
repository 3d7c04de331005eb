import type { Drawing } from '../part';
import { hashOf } from '../world/random';
import { darker, lighter } from './color';

/** The colour of each tier, the highest tier first. */
const TIER_COLORS = [
  [10_000, '#ff3d5a'],
  [5000, '#2f7bff'],
  [1000, '#1db8a6'],
  [100, '#a05cff'],
] as const;

const loop = (type: string, values: string, seconds: number) =>
  `<animateTransform attributeName="transform" type="${type}" values="${values}" dur="${seconds}s" repeatCount="indefinite"/>`;

/** A shape around the origin, at most 45 from it, and the way it moves. */
interface Figure {
  draw(color: string): string;
  motion: string;
}

const FIGURES = new Map<string, Figure>(
  Object.entries({
    cheer: {
      draw: (color) =>
        `<path d="M0-42 36-10 0 44-36-10Z" fill="${color}"/><path d="M0-42 14-10 0 44-14-10Z" fill="${lighter(color, 0.45)}"/><path d="M-36-10h72L0-42Z" fill="${lighter(color, 0.25)}" opacity=".7"/>`,
      motion: loop('scale', '1 1;1 1;.15 1;1 1', 1.6),
    },
    hooray: {
      draw: (color) =>
        `<path d="M0 26q-7 9 0 18" stroke="${lighter(color, 0.3)}" stroke-width="3" fill="none"/><path d="M0 20-6 29h12Z" fill="${darker(color, 0.2)}"/><ellipse cy="-9" rx="28" ry="32" fill="${color}"/><ellipse cx="-11" cy="-21" rx="6" ry="9" fill="${lighter(color, 0.6)}"/>`,
      motion: loop('rotate', '-12 0 40;12 0 40;-12 0 40', 1.8),
    },
    spark: {
      draw: (color) =>
        `<path d="M0-44Q7-7 44 0 7 7 0 44-7 7-44 0-7-7 0-44Z" fill="${color}"/><circle r="8" fill="${lighter(color, 0.7)}"/>`,
      motion: loop('rotate', '0;90', 0.9),
    },
    bonus: {
      draw: (color) =>
        `<circle r="38" fill="${color}"/><path d="M-18 0h36M0-18v36" stroke="${lighter(color, 0.7)}" stroke-width="10" stroke-linecap="round"/>`,
      motion: loop('scale', '1;.8;1', 1.2),
    },
  }),
);

/** A channel's own cheermote: a heart with its initial. */
const heartOf = (prefix: string): Figure => ({
  draw: (color) =>
    `<path d="M0 40C-62-4-28-52 0-22 28-52 62-4 0 40Z" fill="${color}"/><text y="16" text-anchor="middle" font-family="sans-serif" font-weight="800" font-size="36" fill="#fff">${/[a-z]/.exec(prefix)?.[0].toUpperCase() ?? ''}</text>`,
  motion: loop('scale', '.9;1.08;.9;1.02;.9;.9', 1.1 + (hashOf(prefix) % 5) / 10),
});

/** Draws /actions/<prefix>/<background>/<animation>/<tier>/<scale>. */
export function cheermote(path: string): Drawing {
  const [, , prefix = '', , animation, tier] = path.split('/');
  const color = TIER_COLORS.find(([zibs]) => Number(tier) >= zibs)?.[1] ?? '#97a0af';
  const { draw, motion } = FIGURES.get(prefix) ?? heartOf(prefix);
  const body = `<g transform="translate(50 50)"><g>${animation === 'animated' ? motion : ''}${draw(color)}</g></g>`;
  return { width: 100, height: 100, body };
}
