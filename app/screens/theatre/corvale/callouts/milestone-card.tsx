import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CalloutCloseButton,
  CalloutCountdown,
  CalloutFrame,
  useCalloutProgressAnnouncement,
} from '#app/callouts';
import {
  Button,
  CoreText,
  commonColors,
  defineMessages,
  IconChannelPoints,
  IconWhatsHot,
  spacing,
} from '#app/components';
import type { WatchStreakReached } from './watch-streak';

const WATCH_STREAK_MILESTONE_TIMEOUT_SECONDS = 30;
const ACCENT = '#ffb31a';
const TEST_ID = 'corvale-watch-streak-milestone';

const messages = defineMessages({
  title: { id: 'CorvaleMilestone.title', defaultMessage: '{threshold, number}-stream streak!' },
  earned: { id: 'CorvaleMilestone.earned', defaultMessage: 'You earned' },
  invitation: { id: 'CorvaleMilestone.invitation', defaultMessage: 'Let chat know' },
  share: { id: 'CorvaleMilestone.share', defaultMessage: 'Share' },
  points: { id: 'i11lFE', defaultMessage: 'Channel Points' },
});

interface MilestoneCalloutProps {
  reached: WatchStreakReached;
  onShare(): void;
  onClose(): void;
  onTimeout(): void;
}

/** Celebrates a reached watch streak and offers to share it in chat. */
export function CorvaleWatchStreakMilestoneCallout({
  reached,
  onShare,
  onClose,
  onTimeout,
}: MilestoneCalloutProps) {
  const { formatMessage, formatNumber } = useIntl();
  const { threshold, copoBonus } = reached;
  const title = formatMessage(messages.title, { threshold });
  useCalloutProgressAnnouncement(title, formatMessage(messages.share));
  return (
    <CalloutFrame overlay style={styles.card} testID={TEST_ID}>
      <View style={styles.row}>
        <View style={styles.icon}>
          <IconWhatsHot size={24} fillColor={commonColors.black} />
        </View>
        <View style={styles.texts}>
          <CoreText bold numberOfLines={2}>
            {title}
          </CoreText>
          <View style={styles.subtitle}>
            <View style={styles.shrinks}>
              <CoreText type="caption" color="alt" numberOfLines={1}>
                {formatMessage(copoBonus === undefined ? messages.invitation : messages.earned)}
              </CoreText>
            </View>
            {copoBonus !== undefined && (
              <View style={styles.bonus} testID={`${TEST_ID}-bonus`}>
                <View style={styles.glyph}>
                  <IconChannelPoints size={12} fillColor="textAlt" title={formatMessage(messages.points)} />
                </View>
                <CoreText type="caption" color="alt" bold>
                  {formatNumber(copoBonus)}
                </CoreText>
              </View>
            )}
          </View>
        </View>
        <Button size="small" onPress={() => onShare()} testID={`${TEST_ID}-share`}>
          {formatMessage(messages.share)}
        </Button>
        <CalloutCloseButton onPress={onClose} testID={`${TEST_ID}-close`} />
      </View>
      <CalloutCountdown
        durationSeconds={WATCH_STREAK_MILESTONE_TIMEOUT_SECONDS}
        onTimeout={onTimeout}
        overlay
        testID={`${TEST_ID}-bar`}
      />
    </CalloutFrame>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 72, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, paddingStart: spacing.s0050 },
  icon: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT,
  },
  texts: { flex: 1, minWidth: 0 },
  subtitle: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0025 },
  shrinks: { flexShrink: 1 },
  bonus: { flexDirection: 'row', alignItems: 'center', flexShrink: 0 },
  glyph: { marginHorizontal: spacing.s0025 },
});
