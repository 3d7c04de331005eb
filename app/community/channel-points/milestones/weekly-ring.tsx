import { StyleSheet, View } from 'react-native';
import { CoreImage, IconTrophy, ProgressCircle, useTheme } from '#app/components';
import type { WeeklyRewardsData } from '../weekly';

const INNER_SHARE = 0.368;

const styles = StyleSheet.create({ centre: { alignItems: 'center', justifyContent: 'center' } });

interface RingProps {
  weekly: WeeklyRewardsData;
  size: number;
  strokeWidth: number;
}

/** The week's visits as a ring around the reward's badge. Decorative: the text beside it says the same. */
export function WeeklyRewardsProgressRing({ weekly, size, strokeWidth }: RingProps) {
  const { colors } = useTheme();
  const share = weekly.hasEarnedThisWeek ? 1 : weekly.visitCount / weekly.daysRequired;
  const inner = Math.round(size * INNER_SHARE);
  return (
    <View aria-hidden>
      <ProgressCircle
        fraction={share}
        size={size}
        strokeWidth={strokeWidth}
        color={weekly.hasEarnedThisWeek ? colors.fillSuccess : colors.fillBrand}
        trackColor={colors.borderBase}
      />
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
