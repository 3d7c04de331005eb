import { useTrack } from '#app/platform';
import {
  observeCommerceIndicatorReport,
  trackCommerceIndicatorImpression,
  useCommerceIndicatorReportReader,
  useCommerceIndicatorTypeReader,
  useWatchStreakCountReader,
} from '../indicators';
import { liveChannelIdOf } from '../model';
import type { FeedTrackingInputs } from '../tracking';

type IndicatorTracking = Pick<
  FeedTrackingInputs,
  'getCommerceIndicator' | 'getWatchStreak' | 'onStreamDisplayed'
>;

/** What the item tracking reads of the cards' commerce tags and streaks. */
export function useIndicatorTracking(): IndicatorTracking {
  const track = useTrack();
  const readReport = useCommerceIndicatorReportReader();
  const readStreak = useWatchStreakCountReader();
  return {
    getCommerceIndicator: useCommerceIndicatorTypeReader(),
    getWatchStreak: (edge) => readStreak(liveChannelIdOf(edge)),
    onStreamDisplayed(channelID, { item_tracking_id, model_tracking_id, section, item_page }, freeScroll) {
      const report = readReport(channelID);
      if (!report || !item_tracking_id) return;
      trackCommerceIndicatorImpression(track, {
        channelID,
        itemTrackingId: String(item_tracking_id),
        modelTrackingId: model_tracking_id ? String(model_tracking_id) : null,
        section: String(section),
        screenName: String(item_page),
        outcome: observeCommerceIndicatorReport(
          report,
          freeScroll ? 'discovery_feed_free_scroll' : 'discovery_feed',
        ),
      });
    },
  };
}
