/*
 * Draws two pictures as inline vectors, a sleeping cat and a toppled robot, from a shared set of
 * colours and one shared line style. The colours are fixed and do not follow the theme.
 */
import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

const FUR = '#f2a65a';
const STRIPES = '#d67f33';
const INK = '#3a2c3f';
const SLATE = '#8b8fa8';
/**
 * SVG fills paths with black by default, so open strokes need fill "none". The const assertion
 * keeps the literal types that the cap and join props expect.
 */
const LINE = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * Later shapes cover earlier ones: shadow, body, back stripes, tail, ears, head, face. The ears
 * come before the head so that it hides their base.
 */
export const SleepingCat = () => (
  <Svg width={140} height={140} viewBox="0 0 140 140">
    <Ellipse cx={70} cy={118} rx={62} ry={12} fill={SLATE} opacity={0.35} />
    <Path d="M38 118c-6-30 16-52 44-52s46 18 42 40c-1 8-8 12-16 12Z" fill={FUR} />
    <Path d="m82 68-3 13m17-11-5 12m17-5-7 10" stroke={STRIPES} strokeWidth={4} {...LINE} />
    <Path d="M121 106c-2 12-24 14-46 11" stroke={STRIPES} strokeWidth={11} {...LINE} />
    <Path d="m20 90 1-25 19 13m8 0 19-13 1 25" fill={STRIPES} />
    <Ellipse cx={44} cy={97} rx={27} ry={22} fill={FUR} />
    <Path d="M28 96q5 5 10 0m12 0q5 5 10 0m-20 10q4 4 8 0" stroke={INK} strokeWidth={2.5} {...LINE} />
    <Path d="M66 42h10L66 54h10m10-34h15L86 37h15" stroke={SLATE} strokeWidth={3} {...LINE} />
  </Svg>
);

/** A little robot that has tipped over. */
export const FallenMascot = () => (
  <Svg width={92} height={96} viewBox="0 0 92 96">
    <Ellipse cx={46} cy={87} rx={42} ry={6} fill={SLATE} opacity={0.35} />
    <G transform="rotate(-68 46 58)">
      <Path d="M46 34V22M36 80v12m20-12v9" stroke={SLATE} strokeWidth={5} {...LINE} />
      <Circle cx={46} cy={20} r={5} fill={FUR} />
      <Circle cx={46} cy={58} r={26} fill="#5cc8c2" />
      <Rect x={28} y={46} width={36} height={20} rx={10} fill={INK} />
      <Path d="m35 53 6 6m0-6-6 6m16-6 6 6m0-6-6 6" stroke="#fff" strokeWidth={2} {...LINE} />
    </G>
    <Path d="M34 14v8m-4-4h8m20-10v10m-5-5h10" stroke={FUR} strokeWidth={2.5} {...LINE} />
  </Svg>
);
