import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, spacing, useSnackbar } from '#app/components';
import { useChannel } from '#app/theatre-session';
import type { WatchStreakData } from '../streaks';
import { useStreakActions } from './streak-actions';
import { WatchStreakFooterButton } from './streak-button';
import { SuspendedWatchStreakFooterSubtitle, WatchStreakFooterSubtitle } from './streak-subtitles';
import { streakMessages as messages } from './streak-texts';
import { SuspendedWatchStreakFooterTitle, WatchStreakFooterTitle } from './streak-titles';
import { layout } from './styles';

const TEST_ID = 'watch-streak-footer';

const styles = StyleSheet.create({ opener: { paddingVertical: spacing.s0050 } });

function WatchStreakResetButton() {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return (
    <CoreInteractive
      accessibilityRole="button"
      onPress={() => addSnackbar({ type: 'info', message: formatMessage(messages.reset) })}
      testID={`${TEST_ID}-reset`}
    >
      <CoreText type="caption" color="link">
        {formatMessage(messages.whereIsIt)}
      </CoreText>
    </CoreInteractive>
  );
}

/** A streak's title and subtitle, running or suspended. */
export function WatchStreakSummary(props: {
  streak: WatchStreakData;
  showResetIcon?: boolean;
  testID: string;
}) {
  const { streak, showResetIcon, testID } = props;
  const { isLive, displayName } = useChannel();
  const title = { watchStreakCount: streak.milestone?.count, testID: `${testID}-title` };
  const subtitle = { streak, testID: `${testID}-subtitle` };
  return streak.isSuspended ? (
    <>
      <SuspendedWatchStreakFooterTitle {...title} isLive={isLive} />
      <SuspendedWatchStreakFooterSubtitle {...subtitle} isLive={isLive} channelDisplayName={displayName} />
    </>
  ) : (
    <>
      <WatchStreakFooterTitle {...title} showResetIcon={showResetIcon} />
      <WatchStreakFooterSubtitle {...subtitle} />
    </>
  );
}

export function WatchStreakFooter({ streak, onOpenMenu }: { streak: WatchStreakData; onOpenMenu(): void }) {
  const { isLive } = useChannel();
  const actions = useStreakActions(streak, 'collapsed_modal');
  return (
    <View style={layout.footer} testID={TEST_ID}>
      <CoreInteractive
        accessibilityRole="button"
        onPress={onOpenMenu}
        style={[layout.copy, styles.opener]}
        testID={`${TEST_ID}-open`}
      >
        <WatchStreakSummary streak={streak} testID={TEST_ID} />
      </CoreInteractive>
      {streak.milestone?.hasReset && !streak.isSuspended && <WatchStreakResetButton />}
      <WatchStreakFooterButton
        streak={streak}
        isLive={isLive}
        actions={actions}
        testID={`${TEST_ID}-button`}
      />
    </View>
  );
}
