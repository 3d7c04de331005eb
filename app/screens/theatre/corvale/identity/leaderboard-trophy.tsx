import { useIntl } from 'react-intl';
import { useChannelLeaderboard } from '#app/community/leaderboards';
import { defineMessages, IconButton, IconTrophy } from '#app/components';

const messages = defineMessages({
  open: { id: 'CorvaleLeaderboard.open', defaultMessage: 'Channel leaderboard' },
});

/** "metadata" is the trophy in the top bar, "underPlayer" the strip below the video. */
export type CorvaleLeaderboardPlacement = 'metadata' | 'underPlayer';

export const resolveCorvaleLeaderboardPlacement = (stage: {
  isSplitViewUi: boolean;
}): CorvaleLeaderboardPlacement => (stage.isSplitViewUi ? 'underPlayer' : 'metadata');

/** Opens the channel's leaderboard. It takes its theme and fill from the band's actions. */
export function CorvaleLeaderboardTrophy() {
  const { formatMessage } = useIntl();
  const leaderboard = useChannelLeaderboard();
  if (!leaderboard?.hasLeaderboard) return null;
  return (
    <IconButton
      variant="primary"
      size="small"
      icon={<IconTrophy size={20} fillColor="textBase" />}
      onPress={() => leaderboard.openSheetOnActivePage()}
      accessibilityLabel={formatMessage(messages.open)}
      testID="corvale-leaderboard-trophy"
    />
  );
}
