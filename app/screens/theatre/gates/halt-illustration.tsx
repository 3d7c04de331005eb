import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '#app/components';

interface HaltIllustrationProps {
  width: number;
  testID?: string;
}

/** An illustration of a stop sign. */
export function HaltIllustration({ width, testID = 'halt-illustration' }: HaltIllustrationProps) {
  const { colors } = useTheme();
  return (
    <View
      testID={testID}
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      aria-hidden
    >
      <Svg width={width} height={width} viewBox="0 0 96 96">
        <Path
          d="M34 8h28a8 8 0 0 1 5.7 2.3l18 18A8 8 0 0 1 88 34v28a8 8 0 0 1-2.3 5.7l-18 18A8 8 0 0 1 62 88H34a8 8 0 0 1-5.7-2.3l-18-18A8 8 0 0 1 8 62V34a8 8 0 0 1 2.3-5.7l18-18A8 8 0 0 1 34 8Z"
          fill={colors.backgroundButtonDestructive}
        />
        <Path
          d="M36 15h24a7 7 0 0 1 5 2l14 14a7 7 0 0 1 2 5v24a7 7 0 0 1-2 5L65 79a7 7 0 0 1-5 2H36a7 7 0 0 1-5-2L17 65a7 7 0 0 1-2-5V36a7 7 0 0 1 2-5l14-14a7 7 0 0 1 5-2Z"
          fill="none"
          stroke={colors.textButtonOnDestructive}
          strokeWidth={2.5}
          opacity={0.6}
        />
        <Path
          d="M37 54V35.500a3.750 3.750 0 0 1 7.500 0V29.500a3.750 3.750 0 0 1 7.500 0v2a3.750 3.750 0 0 1 7.500 0v5a3.500 3.500 0 0 1 7 0V56c0 8.500-6 14.500-14.500 14.500-6.500 0-10.600-2.700-13.700-7.700l-7.600-12.300a3.900 3.900 0 0 1 6.300-4.500Z"
          fill={colors.textButtonOnDestructive}
        />
      </Svg>
    </View>
  );
}
