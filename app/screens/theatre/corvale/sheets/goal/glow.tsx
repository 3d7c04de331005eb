import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

const RAYS =
  'M66 2h8v14h-8ZM22 22l6-6 11 12-6 6ZM118 22l-6-6-11 12 6 6ZM2 88l14-4 2 8-14 4ZM138 88l-14-4-2 8 14 4ZM66 124h8v14h-8Z';
const STAR = 'M70 24l16 30 33 6-23 25 4 33-30-14-30 14 4-33-23-25 33-6Z';
const STAR_INSIDE = 'M70 37l-12 22-24 5 16 19-3 25 23-11 23 11-3-25 16-19-24-5Z';
const EYES = 'M57 72a4 4 0 1 0 8 0a4 4 0 1 0-8 0ZM75 72a4 4 0 1 0 8 0a4 4 0 1 0-8 0Z';
const SMILE = 'M61 81h18a9 9 0 0 1-18 0Z';

/** A shining star, as decoration. */
export const CorvaleSubscribeGlow = ({ size, testID }: { size: number; testID: string }) => (
  <View aria-hidden testID={testID}>
    <Svg width={size} height={size} viewBox="0 0 140 140">
      <Path d={RAYS} fill="#f5f500" fillRule="evenodd" />
      <Path d={STAR} fill="#ffffff" />
      <Path d={STAR + STAR_INSIDE} fill="#000000" fillRule="evenodd" />
      <Path d={EYES} fill="#323239" fillRule="evenodd" />
      <Path d={SMILE} fill="#323239" />
    </Svg>
  </View>
);
