import Svg, { Circle, Path } from 'react-native-svg';

/** A hot-air balloon: the picture of a boosted stream. */
export const BoostArt = () => (
  <Svg width={32} height={32} viewBox="0 0 32 32" aria-hidden>
    <Path d="M16 1a11 11 0 0 1 11 11c0 5-5 8-7 12h-8c-2-4-7-7-7-12A11 11 0 0 1 16 1Z" fill="#ff7169" />
    <Path d="M16 1c6 4 5 15 2 23h-4c-3-8-4-19 2-23Z" fill="#fde284" />
    <Path d="M12.5 26h7l-1 5h-5Z" fill="#b9814a" />
    <Circle cx={3} cy={25} r={1.5} fill="#b58af2" />
    <Circle cx={29} cy={22} r={1.5} fill="#b58af2" />
  </Svg>
);
