/*
 * Draws two decorative pictures as vectors, with fixed colours that don't follow the theme. The
 * siren is a square of whatever size the caller asks for, and the stage takes the full width of
 * its parent. In both, shapes are painted in the order they are written, so moving an element
 * changes what covers what.
 */
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { useSvgId } from '#app/components';

/** A siren that has gone quiet. */
export function AlarmSiren({ size }: { size: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 116 116">
      <G stroke="#bf94ff" strokeWidth={6} strokeLinecap="round">
        <Path d="M58 12v10M24 26l7 8M92 26l-7 8M11 58h10M95 58h10" />
      </G>
      <Path d="M34 84V62a24 24 0 0 1 48 0v22z" fill="#ff6b8a" />
      <Path
        d="M44 76V62a14 14 0 0 1 14-14"
        stroke="#ffd1db"
        strokeWidth={6}
        strokeLinecap="round"
        fill="none"
      />
      <Rect x={24} y={82} width={68} height={18} rx={6} fill="#53535f" />
      <Rect x={24} y={82} width={68} height={6} rx={3} fill="#7a7a88" />
    </Svg>
  );
}

/** A stage after the last act: the curtain is half drawn and one lamp is still on. */
export function QuietStage() {
  // The id ties the gradient in Defs to the fill that refers to it by url; if the two differ, the
  // light beam loses its colour.
  const light = useSvgId('quietStage');
  // Only the width is given, so the height comes from aspectRatio: a parent 195 wide gives 246.5.
  // The ratio repeats the viewBox, and changing one alone would make slice crop the picture.
  return (
    <Svg
      width="100%"
      viewBox="0 0 390 493"
      style={{ aspectRatio: 390 / 493 }}
      preserveAspectRatio="xMidYMid slice"
    >
      <Defs>
        <LinearGradient id={light} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0%" stopColor="#ffe9a8" stopOpacity={0.7} />
          <Stop offset="100%" stopColor="#ffe9a8" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Rect width={390} height={493} fill="#1c1330" />
      <Path d="M195 60 300 400H90z" fill={`url(#${light})`} />
      <Ellipse cx={195} cy={402} rx={118} ry={22} fill="#4b367c" />
      <Rect x={0} y={420} width={390} height={73} fill="#2a1d47" />
      <Path d="M0 0h96c-6 150-30 290-96 420z" fill="#772ce8" />
      <Path d="M390 0h-96c6 150 30 290 96 420z" fill="#772ce8" />
      <Path d="M32 0c0 130-8 240-32 330V0zM358 0c0 130 8 240 32 330V0z" fill="#5c16c5" />
      <Circle cx={195} cy={52} r={16} fill="#ffe9a8" />
      <Rect x={191} y={300} width={8} height={100} rx={4} fill="#adadb8" />
      <Rect x={181} y={272} width={28} height={44} rx={14} fill="#efeff1" />
    </Svg>
  );
}
