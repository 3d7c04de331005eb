/*
 * Draws a row with the owner's avatar beside a column of name, title, category, view count and,
 * when eligible, a rewards line. All of it comes from the model and props, with no state of its
 * own, and the whole row lets touches through to what lies beneath.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreText, defineMessages, formatCompactNumber, shortCount, spacing } from '#app/components';
import type { VodMetadataModel } from './data';

/**
 * `count` only picks the plural form, while `viewCount` is the text that appears, already
 * formatted.
 */
const messages = defineMessages({
  views: {
    id: 'bKJc7A',
    defaultMessage: '{count, plural, one {{viewCount} view} other {{viewCount} views}}',
  },
  weeklyRewards: { id: 'VL6fRZ', defaultMessage: 'Weekly Rewards available' },
});

interface CorvaleVodBandProps {
  model: VodMetadataModel;
  weeklyRewardsEligible?: boolean;
  /**
   * Also the prefix for the ids of the category, the views and the rewards line.
   */
  testID?: string;
}

/** Says whose past broadcast this is, and what it was. */
export function CorvaleVodBand(props: CorvaleVodBandProps) {
  const { model, weeklyRewardsEligible = false, testID = 'corvale-vod-band' } = props;
  const { owner, title, categoryName, viewCount: count } = model;
  const intl = useIntl();
  // The category uses a ternary because `&&` would pass an empty name on as a bare string, which
  // React Native doesn't accept directly inside a `View`.
  return (
    <View style={styles.band} pointerEvents="none" testID={testID}>
      <Avatar src={owner.profileImageUrl} userLogin={owner.login} alt="" size={40} />
      <View style={styles.shrinks}>
        <CoreText bold numberOfLines={1} overMediaShadow>
          {owner.displayName}
        </CoreText>
        <CoreText type="caption" numberOfLines={2} overMediaShadow>
          {title}
        </CoreText>
        <View style={styles.meta}>
          {categoryName ? (
            <View style={styles.shrinks}>
              <CoreText type="caption" color="overlay-alt" numberOfLines={1} testID={`${testID}-category`}>
                {categoryName}
              </CoreText>
            </View>
          ) : null}
          <CoreText type="caption" color="overlay-alt" testID={`${testID}-views`}>
            {intl.formatMessage(messages.views, {
              count: shortCount(count),
              viewCount: formatCompactNumber(intl, count),
            })}
          </CoreText>
        </View>
        {weeklyRewardsEligible && (
          <CoreText type="caption" bold color="overlay" testID={`${testID}-weekly-rewards`}>
            {intl.formatMessage(messages.weeklyRewards)}
          </CoreText>
        )}
      </View>
    </View>
  );
}

/**
 * React Native doesn't shrink flex items by default. `shrinks` lets the text column give way
 * beside the avatar, and a long category give way beside the view count, so that they are cut off
 * instead of running out of the row.
 */
const styles = StyleSheet.create({
  band: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  shrinks: { flexShrink: 1 },
  meta: { flexDirection: 'row', gap: spacing.s0100 },
});
