import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useSvgId, useTheme } from '#app/components';
import { useFillSize } from './fill-size';

const GIFT_STOPS = { light: ['#ede0ff', '#9147ff'], dark: ['#330c6e', '#24094e'] } as const;

interface GradientFillProps {
  idPrefix: string;
  /** The gradient's colours, evenly spaced from the top. */
  colors: readonly string[];
  isDiagonal?: boolean;
  testID?: string;
}

/** Fills its parent with a linear gradient. */
export function GradientFill({ idPrefix, colors, isDiagonal = false, testID }: GradientFillProps) {
  const id = useSvgId(idPrefix);
  const { size, onLayout } = useFillSize();
  // Rounded up, so that a fractional size leaves no seam.
  const rect = { width: Math.ceil(size.width), height: Math.ceil(size.height) };
  return (
    <View
      pointerEvents="none"
      aria-hidden
      onLayout={onLayout}
      style={StyleSheet.absoluteFill}
      testID={testID}
    >
      <Svg {...rect}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2={isDiagonal ? '1' : '0'} y2="1">
            {colors.map((color, index) => (
              <Stop key={color} offset={index / (colors.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect {...rect} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

/** The gradient behind a gift's animation. */
export function GiftImageBackground({ testID }: { testID?: string }) {
  return <GradientFill idPrefix="giftImageBg" colors={GIFT_STOPS[useTheme().appearance]} testID={testID} />;
}
