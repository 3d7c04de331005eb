import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Defs, G, Path, RadialGradient, Stop } from 'react-native-svg';
import { useSvgId, useTheme } from '#app/components';

const SIZE = 120;

/** A line drawing on a soft disc of the brand colour. */
function Glow({ children, testID }: { children: ReactNode; testID?: string }) {
  const { colors } = useTheme();
  const id = useSvgId('glow');
  return (
    <View aria-hidden testID={testID}>
      <Svg width={SIZE} height={SIZE} viewBox="0 0 120 120">
        <Defs>
          <RadialGradient id={id}>
            <Stop offset={0} stopColor={colors.fillBrand} stopOpacity={0.55} />
            <Stop offset={1} stopColor={colors.fillBrand} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={60} cy={60} r={60} fill={`url(#${id})`} />
        <G fill="none" stroke={colors.textBase} strokeWidth={3} strokeLinecap="round" strokeLinejoin="round">
          {children}
        </G>
      </Svg>
    </View>
  );
}

export const BrowseGlowIllustration = ({ testID }: { testID?: string }) => (
  <Glow testID={testID}>
    <Circle cx={60} cy={60} r={5} />
    <Path d="M49 49a16 16 0 0 0 0 22M71 49a16 16 0 0 1 0 22M41 41a27 27 0 0 0 0 38M79 41a27 27 0 0 1 0 38" />
  </Glow>
);

export const VideoGlowIllustration = ({ testID }: { testID?: string }) => (
  <Glow testID={testID}>
    <Path d="M40 42h40a5 5 0 0 1 5 5v26a5 5 0 0 1-5 5H40a5 5 0 0 1-5-5V47a5 5 0 0 1 5-5zM55 52v16l13-8z" />
  </Glow>
);

export const ClipGlowIllustration = ({ testID }: { testID?: string }) => (
  <Glow testID={testID}>
    <Path d="M38 56h45v21a4 4 0 0 1-4 4H42a4 4 0 0 1-4-4zM38 56l-2-10 43-9 2 10zM49 43l6 9M64 40l6 9" />
  </Glow>
);
