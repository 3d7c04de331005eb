/*
 * Joins the reporting of a followed channels row with its navigation. The list and its visibility
 * feed the two tracking hooks, and the returned press handler reports a tap before it opens the
 * profile or the live stream.
 */
import { useCallback } from 'react';
import { setPendingFeedAttribution } from '#app/theatre-session/entry';
import { useFeedServices } from '../context';
import type { BigSixLayout } from './arm';
import type { FollowedChannel } from './channels';
import { useBigSixItemTracking, useBigSixServedTracking } from './tracking';

/** Reports a row of followed channels, and opens the one that is tapped. */
export function useFollowedRow(channels: readonly FollowedChannel[], layout: BigSixLayout, isShown: boolean) {
  const { navigation, openLiveChannel } = useFeedServices();
  // An empty row doesn't count as served, so the event waits until channels have arrived.
  const visible = isShown && channels.length > 0;
  useBigSixServedTracking(layout, visible);
  const { trackCardClick, trackSeeAll } = useBigSixItemTracking(channels, layout, visible);
  const onChannelPress = useCallback(
    (channel: FollowedChannel, index: number) => {
      // The click is reported for offline channels too, so it comes before the branch.
      const itemTrackingId = trackCardClick(channel, index);
      const { id: channelId, login, isDualFormat, width, height, isEncrypted } = channel;
      if (!channel.isLive) return navigation.openProfile(login);
      // The attribution carries the click's tracking id and has to be set before the channel
      // opens. An offline channel has returned by now and leaves none pending.
      setPendingFeedAttribution({ channelLogin: login, itemTrackingId });
      openLiveChannel(login, { channelId, isDualFormat, width, height, isEncrypted });
    },
    [trackCardClick, navigation, openLiveChannel],
  );
  return { onChannelPress, trackSeeAll };
}
