import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { CoreImage, IconTrophy, useTheme } from '#app/components';
import type { WeeklyRewardsData } from '../weekly';

const INNER_SHARE = 0.368;

const styles = StyleSheet.create({ centre: { alignItems: 'center', justifyContent: 'center' } });

interface RingProps {
  weekly: WeeklyRewardsData;
  size: number;
  strokeWidth: number;
}

/** The week's visits as a ring around the reward's badge. Decorative: the text beside it tells the same. */
export function WeeklyRewardsProgressRing({ weekly, size, strokeWidth }: RingProps) {
  const { colors } = useTheme();
  const centre = size / 2;
  const circle = { cx: centre, cy: centre, r: centre - strokeWidth / 2, strokeWidth, fill: 'none' };
  const length = 2 * Math.PI * circle.r;
  const share = weekly.hasEarnedThisWeek ? 1 : Math.min(1, weekly.visitCount / weekly.daysRequired);
  const inner = Math.round(size * INNER_SHARE);
  return (
    <View aria-hidden>
      <Svg width={size} height={size}>
        <Circle {...circle} stroke={colors.borderBase} />
        {share > 0 && (
          <Circle
            {...circle}
            stroke={weekly.hasEarnedThisWeek ? colors.fillSuccess : colors.fillBrand}
            strokeLinecap="round"
            strokeDasharray={length}
            strokeDashoffset={length * (1 - share)}
            transform={`rotate(-90 ${centre} ${centre})`}
          />
        )}
      </Svg>
      <View style={[StyleSheet.absoluteFill, styles.centre]}>
        {weekly.currentBadgeImage ? (
          <CoreImage src={weekly.currentBadgeImage} alt="" style={{ width: inner, height: inner }} />
        ) : (
          <IconTrophy size={inner} fillColor="textAlt2" />
        )}
      </View>
    </View>
  );
}
