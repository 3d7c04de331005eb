import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { commonColors, defineMessages, IconWhatsHot } from '#app/components';
import { useTrack } from '#app/platform';
import {
  useHasWatchStreakIndicator,
  useWatchStreakAnswerGeneration,
  useWatchStreakCountReader,
  useWatchStreakIndicator,
  useWatchStreakIndicatorStoreHandle,
} from '../../../indicators';
import {
  buildWatchStreakImpression,
  buildWatchStreakInteraction,
  FOLLOWING_TAB_WATCH_STREAK_ELEMENT,
} from '../../../model';
import { useFollowingRowsVisible, useFollowingWatchStreakVisible } from '../../impressions';
import { CHIP_ICON_SIZE, IndicatorChip } from './indicator-chip';

const messages = defineMessages({ streak: { id: 'OhjIgZ', defaultMessage: 'Watch Streak {count}' } });

const NO_TAGS: readonly string[] = [];

/** Decides whether a row shows the viewer's watch streak, which takes the place of the stream's tags. */
export function useFollowingRowWatchStreak(channelId: string | undefined, tagNames: readonly string[]) {
  const track = useTrack();
  const isAllowed = useFollowingWatchStreakVisible();
  const hasStreak = useHasWatchStreakIndicator(channelId);
  const readCount = useWatchStreakCountReader();
  const showWatchStreakTag = isAllowed && hasStreak;
  return {
    showWatchStreakTag,
    shownTagNames: showWatchStreakTag ? NO_TAGS : tagNames,
    trackWatchStreakInteraction(): void {
      const count = readCount(channelId);
      if (!showWatchStreakTag || !channelId || count === null) return;
      track(
        'watch_streak_interaction',
        buildWatchStreakInteraction(channelId, count, FOLLOWING_TAB_WATCH_STREAK_ELEMENT),
      );
    },
  };
}

interface WatchStreakTagProps {
  channelID: string | undefined;
  rowDisplayed: boolean;
  testID?: string;
}

/** The viewer's streak in a channel. Reports its impression once the row has been seen. */
export function FollowingChannelWatchStreakIndicatorTag({
  channelID,
  rowDisplayed,
  testID,
}: WatchStreakTagProps) {
  const { formatMessage, formatNumber } = useIntl();
  const track = useTrack();
  const count = useWatchStreakIndicator(channelID);
  const store = useWatchStreakIndicatorStoreHandle();
  const generation = useWatchStreakAnswerGeneration();
  const isSeen = useFollowingRowsVisible() && rowDisplayed;

  useEffect(() => {
    if (!isSeen || !channelID || count === null) return;
    const { answerGeneration, claimImpression } = store.getState();
    if (answerGeneration !== generation || !claimImpression(channelID)) return;
    track(
      'watch_streak_impression',
      buildWatchStreakImpression(channelID, count, FOLLOWING_TAB_WATCH_STREAK_ELEMENT),
    );
  }, [isSeen, channelID, count, generation, store, track]);

  if (count === null) return null;
  return (
    <IndicatorChip
      icon={<IconWhatsHot size={CHIP_ICON_SIZE} fillColor={commonColors.orange12} />}
      label={formatMessage(messages.streak, { count: formatNumber(count) })}
      testID={testID}
    />
  );
}
