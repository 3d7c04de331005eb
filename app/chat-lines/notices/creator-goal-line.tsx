/*
 * Shows how far a creator's goal has come, as a labelled progress bar inside a system line.
 * `SubGoalProgressBar` does the work: it picks the wording from the contribution type, computes a
 * bounded share for the bar and joins the texts into one spoken label. `CreatorGoalLine` adds the
 * star icon and the channel's accent.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { ChatGoalInfo } from '#app/chat';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  IconStar,
  ProgressBar,
  useTheme,
} from '#app/components';
import { SystemLine } from '../shells/system-line';

const messages = defineMessages({
  subs: { id: 'CreatorGoal.subs', defaultMessage: '{current} of {target} subs' },
  subPoints: { id: 'CreatorGoal.subPoints', defaultMessage: '{current} of {target} sub points' },
  followers: { id: 'CreatorGoal.followers', defaultMessage: '{current} of {target} followers' },
  other: { id: 'CreatorGoal.other', defaultMessage: '{current} of {target}' },
});

/** What a goal counts, by its contribution type. */
function unitOf(contributionType: string) {
  const type = contributionType.toUpperCase();
  // Must come before the test for "SUB": a type such as "SUB_POINTS" contains both words and would
  // otherwise be counted in subs.
  if (type.includes('POINT')) return messages.subPoints;
  if (type.includes('SUB')) return messages.subs;
  return type.includes('FOLLOW') ? messages.followers : messages.other;
}

const stylesOf = createThemeStyles(({ spacing }) =>
  StyleSheet.create({
    box: { gap: spacing.s0050, paddingTop: spacing.s0025 },
    labels: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.s0100 },
    description: { flexShrink: 1 },
  }),
);

export function SubGoalProgressBar({ goalInfo }: { goalInfo: ChatGoalInfo }) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const { contributionType, currentContributions, targetContributions, description } = goalInfo;
  // A target of zero or less gives 0 instead of a division by zero, and the result is kept between
  // 0 and 1. For example, 50 of 200 gives 0.25, and 150 of 100 gives 1.
  const share =
    targetContributions > 0 ? Math.min(1, Math.max(0, currentContributions / targetContributions)) : 0;
  // The text uses the raw counts, so a goal that is passed reads "150 of 100 subs" beside a full
  // bar.
  const progress = intl.formatMessage(unitOf(contributionType), {
    current: intl.formatNumber(currentContributions),
    target: intl.formatNumber(targetContributions),
  });
  // The whole box is one accessible element, so the description has to be part of its label. The
  // spoken value is a rounded percentage, while the bar gets the exact one.
  return (
    <View
      style={styles.box}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={description ? `${description}: ${progress}` : progress}
      aria-valuenow={Math.round(share * 100)}
    >
      <View style={styles.labels}>
        {description !== '' && (
          <View style={styles.description}>
            <CoreText type="caption" color="alt" numberOfLines={1}>
              {description}
            </CoreText>
          </View>
        )}
        <CoreText type="caption" color="alt-2" tabularNums>
          {progress}
        </CoreText>
      </View>
      <ProgressBar value={share * 100} size="sm" borderRadius="rounded" />
    </View>
  );
}

export interface CreatorGoalLineProps {
  /**
   * Asks for no more than the goal, so any event that carries a `goalInfo` fits.
   */
  event: { goalInfo: ChatGoalInfo };
  channelPrimaryColorHex?: string | null;
}

/** The progress of the creator's goal after a subscription or a gift. */
export const CreatorGoalLine = ({ event, channelPrimaryColorHex }: CreatorGoalLineProps) => (
  <SystemLine
    accentColor={channelPrimaryColorHex}
    icon={<IconStar size={16} fillColor="textAlt2" testID="chat-creatorgoal-icon" />}
    iconAlign="center"
    testID="chat-creatorgoal-line"
  >
    <SubGoalProgressBar goalInfo={event.goalInfo} />
  </SystemLine>
);
