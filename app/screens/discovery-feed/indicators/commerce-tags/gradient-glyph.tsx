import Svg, { Defs, LinearGradient, Mask, Rect, Stop } from 'react-native-svg';
import { type RawIcon, useSvgId } from '#app/components';

/** A glyph's colour or gradient. A gradient runs from top to bottom unless it is `horizontal`. */
export type GlyphFill =
  { kind: 'solid'; color: string } | { kind: 'gradient'; colors: readonly string[]; horizontal?: boolean };

/** An icon's shape, filled with a colour or a gradient. */
export function GradientGlyph({
  size,
  glyph: Glyph,
  fill,
}: {
  size: number;
  glyph: RawIcon;
  fill: GlyphFill;
}) {
  const id = useSvgId('glyph');
  if (fill.kind === 'solid') return <Glyph width={size} height={size} fill={fill.color} />;
  const { colors, horizontal } = fill;
  const stops = colors.map((color, index) => ({ color, offset: index / Math.max(1, colors.length - 1) }));
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Defs>
        <LinearGradient id={`${id}-fill`} x1={0} y1={0} x2={horizontal ? 1 : 0} y2={horizontal ? 0 : 1}>
          {stops.map(({ color, offset }) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
        <Mask id={`${id}-mask`}>
          <Glyph width={24} height={24} fill="#fff" />
        </Mask>
      </Defs>
      <Rect width={24} height={24} fill={`url(#${id}-fill)`} mask={`url(#${id}-mask)`} />
    </Svg>
  );
}
