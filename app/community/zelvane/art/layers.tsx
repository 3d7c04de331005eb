import Svg, { Circle, Defs, Ellipse, Path, RadialGradient, Stop } from 'react-native-svg';
import { useSvgId } from '#app/components';

export const ZELVANE_SPARKLE_ASPECT_RATIO = 4;
export const SHARED_SPRITE_SIZE = { width: 420, height: 236 };
export const AURA_SIZE = { width: 164, height: 70 };

const STAR = 'M0-4Q.6-.6 4 0 .6.6 0 4-.6.6-4 0-.6-.6 0-4';

/** The sparks, mostly along the edges and clear of the text. */
const SPARKS = [
  [16, 8, 1.2],
  [12, 55, 0.8],
  [52, 58, 1.1],
  [63, 6, 0.7],
  [98, 7, 1],
  [128, 59, 0.7],
  [156, 5, 0.6],
  [182, 55, 1.2],
  [214, 9, 0.9],
  [244, 58, 0.6],
] as const;

export const Sparkle = () => (
  <Svg width="100%" height="100%" viewBox="0 0 256 64">
    {SPARKS.map(([x, y, scale]) => (
      <Path key={x} d={STAR} fill="#fff" transform={`translate(${x} ${y}) scale(${scale})`} />
    ))}
  </Svg>
);

const RING_RADII = [30, 46, 64, 84, 106];

/** Two sets of rings that run into each other, for the channels of a shared train. */
export const SharedSprite = () => (
  <Svg {...SHARED_SPRITE_SIZE} viewBox="0 0 420 236">
    {[
      { x: 150, color: '#528bff' },
      { x: 200, color: '#d972f8' },
    ].flatMap(({ x, color }) =>
      RING_RADII.map((radius) => (
        <Circle
          key={`${x}:${radius}`}
          cx={x}
          cy={118}
          r={radius}
          fill="none"
          stroke={color}
          strokeWidth={5}
          strokeOpacity={12 / radius - 0.06}
        />
      )),
    )}
  </Svg>
);

/** A glow behind a variant's icon. */
export function Aura({ color }: { color: string }) {
  const id = useSvgId('aura');
  return (
    <Svg {...AURA_SIZE} viewBox="0 0 164 70">
      <Defs>
        <RadialGradient id={id}>
          <Stop offset={0} stopColor={color} />
          <Stop offset={0.35} stopColor={color} stopOpacity={0.35} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={82} cy={35} rx={82} ry={35} fill={`url(#${id})`} />
    </Svg>
  );
}
