/*
 * Draws a square vector image in the theme's colours, which screen readers skip and right-to-left
 * layouts show mirrored.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '#app/components';
import { isRightToLeft } from '#app/platform';

/** The tab's decorative artwork: a speech bubble with a heart. */
export function FollowingSpeechBubble({ size, testID }: { size: number; testID?: string }) {
  const { colors } = useTheme();
  return (
    <View
      aria-hidden
      accessibilityIgnoresInvertColors
      style={isRightToLeft() && styles.mirrored}
      testID={testID}
    >
      <Svg width={size} height={size} viewBox="0 0 96 96">
        <Path
          d="M28 12h40a20 20 0 0 1 20 20v20a20 20 0 0 1-20 20H44L24 88V71.6A20 20 0 0 1 8 52V32a20 20 0 0 1 20-20z"
          fill={colors.fillBrand}
        />
        <Path
          d="M48 58 34 44.5a9.5 9.5 0 0 1 14-12.8 9.5 9.5 0 0 1 14 12.8z"
          fill={colors.buttonPrimaryTextColor}
        />
      </Svg>
    </View>
  );
}

/**
 * A horizontal scale of -1 flips the drawing about its centre, so the bubble's tail moves from the
 * lower left to the lower right.
 */
const styles = StyleSheet.create({ mirrored: { transform: [{ scaleX: -1 }] } });
