/*
 * Draws the callout's header picture as a single SVG, from back to front: a flat background, two
 * faint circles, the sparkles, then the variant's figure on top. The per-variant colours and
 * figures sit in one table that both exports read, so the band around the picture can take the
 * same colour as the picture itself.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import type { FollowCalloutVariant } from './variants';

/**
 * The Svg has no viewBox, so the figures' coordinates are plain units of this 280 by 132 area,
 * with its centre at (140, 66). Changing the size crops or shifts the drawings instead of scaling
 * them.
 */
export const GRAPHIC_WIDTH = 280;
export const GRAPHIC_HEIGHT = 132;

const INK = '#1D1B3A';
const GOLD = '#FFC857';
const CORAL = '#FF6B81';
/**
 * Spread into stroked paths. Props written after the spread win, so the arm can widen its stroke
 * to 14, and the star has to set its fill after the spread or it would be drawn hollow.
 */
const LINE = { fill: 'none', strokeWidth: 4, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * Centres of the sparkles. For [34, 66] the path starts 7 units above, at (34, 59), and curves
 * through (41, 66), (34, 73) and (27, 66) back to its start. Joined, they need just one Path.
 */
const SPARKLES = [
  [34, 66],
  [88, 22],
  [78, 110],
  [198, 26],
  [196, 108],
  [250, 76],
]
  .map(([x, y]) => `M${x} ${y}m0-7q1 6 7 7q-6 1-7 7q-1-6-7-7q6-1 7-7z`)
  .join('');

const SCENES: Record<FollowCalloutVariant, { background: string; figure?: ReactNode }> = {
  // A ringing bell.
  variant_a: {
    background: '#3B4CCA',
    figure: (
      <G transform="rotate(12 140 66)">
        <Circle cx={140} cy={98} r={9} fill={CORAL} />
        <Path
          d="M140 28c-17 0-27 13-27 30v18l-9 14q-2 5 4 5h64q6 0 4-5l-9-14V58c0-17-10-30-27-30z"
          fill={GOLD}
        />
        <Path d="M100 40q-7 10-7 22M180 40q7 10 7 22" stroke="#FFFFFF" {...LINE} />
      </G>
    ),
  },
  // No figure: the channel's emotes take its place.
  variant_b: { background: '#FFB3C1' },
  // An arm that holds up a heart.
  variant_c: {
    background: '#0F8B8D',
    figure: (
      <>
        <Path d="M140 76c-44-24-26-62 0-44c26-18 44 20 0 44z" fill={CORAL} />
        <Path d="M140 132V98q-20-2-26-22M140 98q20-2 26-22" stroke={GOLD} {...LINE} strokeWidth={14} />
        <Rect x={127} y={114} width={26} height={24} rx={4} fill={INK} />
      </>
    ),
  },
  // A smiling star.
  variant_d: {
    background: '#2B2D6E',
    figure: (
      <>
        <Path
          d="M140 26l13 26 29 4-21 21 5 29-26-14-26 14 5-29-21-21 29-4z"
          stroke={GOLD}
          {...LINE}
          strokeWidth={8}
          fill={GOLD}
        />
        <Path d="M131 63v4M149 63v4M132 76q8 7 16 0" stroke={INK} {...LINE} />
      </>
    ),
  },
};

export const artBackground = (variant: FollowCalloutVariant): string => SCENES[variant].background;

export function CalloutArt({ variant }: { variant: FollowCalloutVariant }) {
  const { background, figure } = SCENES[variant];
  return (
    <Svg width={GRAPHIC_WIDTH} height={GRAPHIC_HEIGHT}>
      <Rect width={GRAPHIC_WIDTH} height={GRAPHIC_HEIGHT} fill={background} />
      <Circle cx={140} cy={66} r={96} fill="#FFFFFF" opacity={0.08} />
      <Circle cx={140} cy={66} r={58} fill="#FFFFFF" opacity={0.12} />
      <Path d={SPARKLES} fill="#FFFFFF" opacity={0.8} />
      {figure}
    </Svg>
  );
}
