import { useEffect, useRef } from 'react';
import { useHasCommerceIndicator } from '../../indicators';
import { useFollowingRowImpression } from '../impressions';
import { useFollowingRowTagSets, useFollowingRowWatchStreak } from './tags';

interface RowTagsInput {
  impressionId: string;
  channelId: string;
  tagNames: readonly string[];
  trackDisplay(shownTagNames: readonly string[]): void;
}

/** Chooses a live row's tags, and reports the row's display with those that the viewer saw. */
export function useRowTags({ impressionId, channelId, tagNames, trackDisplay }: RowTagsInput) {
  const hasCommerceTag = useHasCommerceIndicator(channelId);
  const streak = useFollowingRowWatchStreak(channelId, tagNames);
  const sets = useFollowingRowTagSets(streak.shownTagNames);
  const { isMeasured, analyticsTagNames } = sets;
  const awaitsTags = !isMeasured && streak.shownTagNames.length > 0;

  // A row can be laid out, and so be seen, before its tag line has been measured.
  const isDisplayDue = useRef(false);
  const impression = useFollowingRowImpression(
    impressionId,
    () => {
      if (awaitsTags) isDisplayDue.current = true;
      else trackDisplay(analyticsTagNames);
    },
    streak.showWatchStreakTag,
  );
  useEffect(() => {
    if (awaitsTags || !isDisplayDue.current) return;
    isDisplayDue.current = false;
    trackDisplay(analyticsTagNames);
  }, [awaitsTags, analyticsTagNames, trackDisplay]);

  return { hasCommerceTag, ...streak, ...sets, ...impression };
}
