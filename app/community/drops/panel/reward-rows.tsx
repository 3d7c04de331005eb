import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, Layout, radii, spacing, useTheme } from '#app/components';
import { RewardImage, RewardTypePill } from '../views';

export const REWARD_ICON_SIZE = 38;
const CLAIMED_ICON_SIZE = 40;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
    text: { flex: 1, minWidth: 0 },
    claimed: {
      padding: spacing.s0100,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
      borderRadius: radii.small,
      backgroundColor: colors.backgroundAlt,
    },
    icon: { borderRadius: radii.small },
  }),
);

interface RowReward {
  name: string;
  iconURL?: string | null;
  brandName?: string | null;
  distributionType?: string | null;
}

const Caption = ({ text }: { text: RowReward['brandName'] }) =>
  text ? (
    <CoreText type="caption" color="alt-2">
      {text}
    </CoreText>
  ) : null;

interface RewardRowProps {
  reward: RowReward;
  caption?: string;
  /** Replaces the reward's plain art. */
  icon?: ReactNode;
}

/** A reward that can still be earned. */
export function RewardRow({ reward, caption, icon }: RewardRowProps) {
  const styles = stylesOf(useTheme());
  const art = { name: reward.name, imageURL: reward.iconURL };
  return (
    <View style={styles.row}>
      {icon ?? <RewardImage reward={art} size={REWARD_ICON_SIZE} style={styles.icon} />}
      <View style={styles.text}>
        <CoreText numberOfLines={2}>{reward.name}</CoreText>
        <Caption text={caption} />
      </View>
      <View>
        <RewardTypePill distributionType={reward.distributionType} />
      </View>
    </View>
  );
}

export function ClaimedTierRow({ reward, testID }: { reward: RowReward; testID: string }) {
  const styles = stylesOf(useTheme());
  const art = { name: reward.name, imageURL: reward.iconURL };
  return (
    <View style={[styles.row, styles.claimed]} testID={testID}>
      <RewardImage reward={art} size={CLAIMED_ICON_SIZE} style={styles.icon} />
      <Layout flexShrink={1} gap="s0050" testID={`${testID}-text`}>
        <View>
          <CoreText>{reward.name}</CoreText>
          <Caption text={reward.brandName} />
        </View>
        <RewardTypePill distributionType={reward.distributionType} testID={`${testID}-reward-type`} />
      </Layout>
    </View>
  );
}
