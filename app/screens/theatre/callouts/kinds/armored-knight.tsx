import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

/** A knight with a plume and a shield. Decorative. */
export function ArmoredKnightIllustration({
  size,
  testID = 'armored-knight-illustration',
}: {
  size: number;
  testID?: string;
}) {
  return (
    <View testID={testID} aria-hidden>
      <Svg width={size} height={size} viewBox="0 0 48 48">
        <Path d="M22 11c-1-7 5-11 13-9 4 1 6 4 7 8-5-3-10-3-15 2Z" fill="#f0616d" />
        <Path d="M5 47c0-9 6-13 18-13s18 4 18 13Z" fill="#7f8aa3" />
        <Rect x={17} y={30} width={12} height={8} rx={2} fill="#5b647a" />
        <Path d="M11 21a12 12 0 0 1 24 0v8l-12 6-12-6Z" fill="#cfd6e4" />
        <Path d="M23 9a12 12 0 0 1 12 12v8l-12 6Z" fill="#aab4c8" />
        <Rect x={14} y={19} width={18} height={5} rx={2.5} fill="#252a38" />
        <Circle cx={19} cy={21.5} r={1.2} fill="#ffe08a" />
        <Circle cx={27} cy={21.5} r={1.2} fill="#ffe08a" />
        <Path d="M19 27v3M23 27v4.5M27 27v3" stroke="#5b647a" strokeWidth={1.4} strokeLinecap="round" />
        <Path
          d="m38 29 8 2.5v6c0 4.5-3.5 7.5-8 9.5-4.5-2-8-5-8-9.5v-6Z"
          fill="#2fa572"
          stroke="#ffe08a"
          strokeWidth={1.4}
          strokeLinejoin="round"
        />
        <Path
          d="m34.5 37.5 2.5 2.5 4.5-5"
          fill="none"
          stroke="#fff"
          strokeWidth={1.8}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </View>
  );
}
