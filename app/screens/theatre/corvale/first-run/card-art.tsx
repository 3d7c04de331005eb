/*
 * Paints a fixed picture on a canvas of 300 by 170 units that scales with its container. SVG has
 * no stacking order but the order of its elements, so the backdrop comes first, then the phone's
 * screen and what is on it, and last the white outline, which covers the screen's edge. The
 * picture is hidden from screen readers.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { INTRO_DIALOG_RADIUS, useSvgId } from '#app/components';

/**
 * `y` is also the React key, so no two lines may share one. Text bars start at 135, so the longest
 * ends at 177, inside the phone's right edge at 188.
 */
const CHAT_LINES = [
  { y: 116, color: '#ffd166', width: 36 },
  { y: 125, color: '#7ee0c3', width: 24 },
  { y: 134, color: '#ff9ecb', width: 42 },
];

/** A phone that a stream fills, with chat over the picture. */
export function CardArt() {
  // The gradient's id and the `url(#…)` fill must use this same value, or the phone's screen loses
  // its gradient.
  const sky = useSvgId('firstRunSky');
  return (
    <View aria-hidden style={styles.art}>
      <Svg width="100%" height="100%" viewBox="0 0 300 170">
        <Defs>
          <LinearGradient id={sky} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor="#7a3fd1" />
            <Stop offset="1" stopColor="#ff9a8b" />
          </LinearGradient>
        </Defs>
        <Rect width={300} height={170} fill="#2a1650" />
        <Circle cx={150} cy={85} r={118} fill="#371d69" />
        <Circle cx={150} cy={85} r={80} fill="#462685" />
        <Rect x={112} y={16} width={76} height={138} rx={11} fill={`url(#${sky})`} />
        <Circle cx={162} cy={70} r={13} fill="#ffe9b0" />
        <Path
          d="M112 98l22-26 20 24 12-11 22 21v37a11 11 0 0 1-11 11h-54a11 11 0 0 1-11-11z"
          fill="#1d1038"
        />
        {CHAT_LINES.map(({ y, color, width }) => (
          <G key={y}>
            <Rect x={120} y={y} width={12} height={4} rx={2} fill={color} />
            <Rect x={135} y={y} width={width} height={4} rx={2} fill="#ffffff" />
          </G>
        ))}
        <G fill="none" stroke="#ffffff" strokeWidth={3} strokeLinecap="round" strokeLinejoin="round">
          <Rect x={112} y={16} width={76} height={138} rx={11} />
          <Path d="M82 48V32h16M218 48V32h-16M82 122v16h16M218 122v16h-16" opacity={0.6} />
        </G>
      </Svg>
    </View>
  );
}

/**
 * The ratio matches the viewBox, so the drawing fills the view without bands. Clipping rounds the
 * top corners to the dialog's radius.
 */
const styles = StyleSheet.create({
  art: {
    aspectRatio: 300 / 170,
    overflow: 'hidden',
    borderTopLeftRadius: INTRO_DIALOG_RADIUS,
    borderTopRightRadius: INTRO_DIALOG_RADIUS,
  },
});
