import { useIntl } from 'react-intl';
import { defineMessages, IconButton, type IconButtonProps, IconTrophy } from '#app/components';
import { useChannelLeaderboard } from './leaderboard-context';

const messages = defineMessages({
  open: { id: 'LeaderboardButton.open', defaultMessage: 'Channel leaderboard' },
});

/** Opens the channel's leaderboard, where there is no room for its strip. Renders nothing for a channel without one. */
export function LeaderboardButton(look: Pick<IconButtonProps, 'variant' | 'testID'>) {
  const { formatMessage } = useIntl();
  const leaderboard = useChannelLeaderboard();
  if (!leaderboard?.hasLeaderboard) return null;
  return (
    <IconButton
      {...look}
      size="small"
      icon={<IconTrophy size={20} fillColor="textBase" />}
      onPress={() => leaderboard.openSheetOnActivePage()}
      accessibilityLabel={formatMessage(messages.open)}
    />
  );
}
