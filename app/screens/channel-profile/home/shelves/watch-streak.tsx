import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { ClipTiles } from './clip-tiles';
import { RowShelf, type ShelfProps } from './shelf';
import { useChannelProfileWatchStreakData } from './use-watch-streak';

const ITEM_NAME = 'watch_streak_shelf';
const HOUR_MS = 3_600_000;

const messages = defineMessages({
  title: {
    id: 'ProfileHome.streak',
    defaultMessage: '{value, plural, =0 {Save your watch streak} other {Save your #-stream streak}}',
  },
  hint: { id: 'ProfileHome.streakHint', defaultMessage: 'Watch a clip of the stream you missed.' },
  hintWithTime: {
    id: 'ProfileHome.streakHintWithTime',
    defaultMessage:
      'Watch a clip of the stream you missed. {hours, plural, =0 {Less than an hour} one {# hour} other {# hours}} left.',
  },
});

export function WatchStreakShelf({ channelID, registerShelf }: ShelfProps & { channelID: string }) {
  const { formatMessage } = useIntl();
  const { clips, streakValue, expiration } = useChannelProfileWatchStreakData(channelID);
  if (clips.length === 0 || expiration === 0) return null;
  return (
    <RowShelf
      itemName={ITEM_NAME}
      registerShelf={registerShelf}
      title={formatMessage(messages.title, { value: streakValue })}
      subtitle={
        expiration === null
          ? formatMessage(messages.hint)
          : formatMessage(messages.hintWithTime, { hours: Math.floor(expiration / HOUR_MS) })
      }
    >
      {(hasBeenSeen) => <ClipTiles clips={clips} source={ITEM_NAME} hasBeenSeen={hasBeenSeen} />}
    </RowShelf>
  );
}
