import Svg, { Circle, G, Path, Rect } from 'react-native-svg';

/** The art's frame. The card's banner shows the rows from `OVERHANG` on; those before it stand above the card. */
export const ART = { width: 300, height: 283 };
export const OVERHANG = 83;
export const BANNER_HEIGHT = 124;

/** A rewind dial that rises out of a scrubber. Transparent above the banner. */
export function DvrFtueArt() {
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${ART.width} ${ART.height}`}>
      <Rect y={OVERHANG} width={ART.width} height={ART.height - OVERHANG} fill="#2a1650" />
      <Path d="M40 83a110 110 0 0 0 220 0z" fill="#371d69" />
      <Circle cx={150} cy={88} r={66} fill="#7a3fd1" />
      <G fill="none" strokeLinecap="round" strokeLinejoin="round">
        <Path d="M113 56a49 49 0 1 1-11 42M111 39l1 18 18-1" stroke="#ffd166" strokeWidth={6} />
        <Path d="M36 180h228" stroke="#6a559a" strokeWidth={5} />
        <Path d="M36 180h114" stroke="#ffffff" strokeWidth={5} />
        <Path d="M147 75v26l-19-13zM170 75v26l-19-13z" fill="#ffffff" stroke="#ffffff" strokeWidth={4} />
      </G>
      <Circle cx={150} cy={180} r={8} fill="#ffffff" />
      <Circle cx={264} cy={180} r={5} fill="#ff5c7a" />
    </Svg>
  );
}
