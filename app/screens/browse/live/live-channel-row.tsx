import { memo, useContext } from 'react';
import { PreviousTrackingIdContext } from '../category';
import { useIsActiveLiveChannel } from './active-channel';
import type { LiveChannelAction } from './channel-action-sheets';
import { LiveChannelCard, type LiveChannelCardProps } from './live-channel-card';
import type { CategoryLiveStream } from './use-category-streams';

interface LiveChannelRowProps
  extends Pick<LiveChannelCardProps, 'stream' | 'onOpenChannel' | 'onOpenProfile' | 'onTagPress'> {
  index: number;
  onAction(action: LiveChannelAction, stream: CategoryLiveStream): void;
}

export const LiveChannelRow = memo(function LiveChannelRow({
  stream,
  index,
  onAction,
  ...handlers
}: LiveChannelRowProps) {
  const isActive = useIsActiveLiveChannel(stream.id);
  const previousTrackingId = useContext(PreviousTrackingIdContext);
  return (
    <LiveChannelCard
      {...handlers}
      // The screen names the category already.
      stream={{ ...stream, game: null }}
      itemPosition={index}
      sortMethod="recommended"
      page="browse"
      section="live"
      previousTrackingId={previousTrackingId}
      canBlurPreview
      isActive={isActive}
      moreActions={{
        onNotInterested: () => onAction('not-interested', stream),
        onReport: () => onAction('report', stream),
      }}
      testID={`category-live-card-${stream.broadcaster.login}`}
    />
  );
});
