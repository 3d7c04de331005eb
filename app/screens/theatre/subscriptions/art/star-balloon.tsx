import Svg, { Path } from 'react-native-svg';

const STAR = 'M50 9 59 27 79 30 64.5 44 68 64 50 54.5 32 64 35.5 44 21 30 41 27Z';

/** A foil balloon in the shape of a star, on a string. Fills its parent. */
export function StarBalloon() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Path d="M50 60c-8 12 8 22-2 38" fill="none" stroke="#ffffff" strokeOpacity={0.7} strokeWidth={2} />
      <Path d={STAR} fill="#f5a914" stroke="#f5a914" strokeWidth={14} strokeLinejoin="round" />
      <Path d={STAR} fill="#ffcd4d" stroke="#ffcd4d" strokeWidth={6} strokeLinejoin="round" />
      <Path d="M32 34l12-2 5-10" fill="none" stroke="#fff6d6" strokeWidth={4} strokeLinecap="round" />
    </Svg>
  );
}
