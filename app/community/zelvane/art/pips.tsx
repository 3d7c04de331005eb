import Svg, { Circle, Path } from 'react-native-svg';

const FRAME = { width: 14, height: 14, viewBox: '0 0 20 20' };
const DISC = 'M2 10a8 8 0 1 0 16 0a8 8 0 1 0-16 0Z';
const CHECK_MARK = 'M13 7 14.5 8.5 9 14 5.5 10.5 7 9 9 11Z';

export const CirclePip = ({ color }: { color: string }) => (
  <Svg {...FRAME}>
    <Circle cx={10} cy={10} r={7} fill="none" stroke={color} strokeWidth={2} />
  </Svg>
);

export const CheckPip = ({ color }: { color: string }) => (
  <Svg {...FRAME}>
    <Path d={DISC + CHECK_MARK} fill={color} fillRule="evenodd" />
  </Svg>
);
