import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { radii, useTheme } from '#app/components';
import type { CurationClip } from '../data';
import { ClipPicture } from './clip-picture';

const star = (x: number, y: number, r: number) =>
  `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`;

const SPEED_LINES = 'M8 46h26M0 60h30M14 74h22';
const LARGE_STARS = star(178, 30, 14) + star(30, 16, 9);
const SMALL_STARS = star(192, 58, 5) + star(174, 92, 7) + star(24, 100, 4);

/** Where each card of the fan stands, the front one first. The shift is in card widths. */
const POSES = [
  { shift: 0, rotate: '0deg', zIndex: 1 },
  { shift: 0.6, rotate: '10deg', zIndex: 0 },
  { shift: -0.6, rotate: '-10deg', zIndex: 0 },
];

/** Decoration: the first clips as a fan of cards, between speed lines and stars. */
export function RecapFan({ clips, height }: { clips: readonly CurationClip[]; height: number }) {
  const { colors } = useTheme();
  const card = { width: height * 0.45, height: height * 0.8, borderColor: colors.backgroundBody };
  return (
    <View aria-hidden style={[styles.stage, { height }]}>
      <Svg width="100%" height="100%" viewBox="0 0 200 120">
        <Path d={SPEED_LINES} stroke={colors.fillBrand} strokeWidth={3} strokeLinecap="round" />
        <Path d={LARGE_STARS} fill={colors.fillAurix} />
        <Path d={SMALL_STARS} fill={colors.fillBrand} />
      </Svg>
      {POSES.slice(0, clips.length).map(({ shift, rotate, zIndex }, index) => (
        <View
          key={shift}
          style={[styles.card, card, { zIndex, transform: [{ translateX: shift * card.width }, { rotate }] }]}
        >
          <ClipPicture url={clips[index]?.thumbnailURL} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { alignItems: 'center', justifyContent: 'center' },
  card: { position: 'absolute', borderWidth: 2, borderRadius: radii.medium, overflow: 'hidden' },
});
