/*
 * Shows a pressable row that names the rule keeping the viewer from commenting, and leaves it to
 * the caller what a press opens. It appears just for rules that the viewer could meet, so a banned
 * viewer or disabled comments give no row.
 */
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  IconNotificationInfoHollow,
  spacing,
  useMinimumHitArea,
} from '#app/components';
import { type CommentEligibility, isRestrictedCommentEligibility } from '../model';
import { restrictionTitle } from './texts';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.s0200,
    paddingTop: spacing.s0100,
  },
});

interface BannerProps {
  eligibility: CommentEligibility;
  onPress(): void;
  testID?: string;
}

export function CommentEligibilityBanner({ eligibility, onPress, testID }: BannerProps) {
  const intl = useIntl();
  const hitArea = useMinimumHitArea({ limits: { top: 6, bottom: 6 } });
  // Stays below the hooks, which must run on every render. The kinds that pass all have a title in
  // the texts.
  if (!isRestrictedCommentEligibility(eligibility)) return null;
  return (
    <CoreInteractive {...hitArea} onPress={onPress} style={styles.row} testID={testID}>
      <CoreText type="caption" color="alt-2" testID={testID && `${testID}-title`}>
        {restrictionTitle(intl, eligibility)}
      </CoreText>
      <IconNotificationInfoHollow size={16} fillColor="textAlt2" />
    </CoreInteractive>
  );
}
