import { memo } from 'react';
import { type TheatreState, type TheatreStream, useMaybeTheatreSelector } from '#app/theatre-session';
import { isLoadedDuration } from '../../dvr';
import { ViewerStats, type ViewerStatsProps } from './viewer-stats';

interface TheatreViewerCountProps
  extends Omit<ViewerStatsProps, 'viewerCount' | 'behindLive' | 'dvrPositionSeconds' | 'collabStatus'> {
  /** The count to show until the first one is pushed. */
  fallbackCount: number | null | undefined;
}

/** The props of `TheatreViewerCount` that the channel's query supplies. */
export const viewerCountOf = (stream: TheatreStream) => ({
  fallbackCount: stream.viewersCount,
  streamCreatedAt: stream.createdAt,
  costreamRole: stream.costreamDetails?.role,
  costreamViewerCount: stream.costreamDetails?.totalViewersCount,
  collabViewerCount: stream.collaborationViewersCount,
});

/** The rewound position; null while live. Until the archive has loaded, the player still reports its old position. */
function selectRewindPosition({ dvrContent, playbackPosition, playbackDuration }: TheatreState) {
  if (!dvrContent) return null;
  return isLoadedDuration(playbackDuration)
    ? Math.floor(playbackPosition)
    : Math.max(0, dvrContent.offsetSeconds);
}

/** `ViewerStats` with the pushed figures. Subscribes by itself, so that its parents don't re-render. */
export const TheatreViewerCount = memo(function TheatreViewerCount({
  fallbackCount,
  ...props
}: TheatreViewerCountProps) {
  const pushed = useMaybeTheatreSelector((state) => state.viewCount, null);
  const hasUptime = props.order.includes('uptime');
  const position = useMaybeTheatreSelector((state) => (hasUptime ? selectRewindPosition(state) : null), null);
  const viewerCount = pushed?.viewers ?? fallbackCount;
  if (viewerCount == null) return null;
  const collabViewerCount = pushed?.collaborationViewers ?? props.collabViewerCount;
  const isCollaborating = pushed?.collaborationStatus === 'in_collaboration' || (collabViewerCount ?? 0) > 0;
  return (
    <ViewerStats
      {...props}
      viewerCount={viewerCount}
      behindLive={position !== null}
      dvrPositionSeconds={position}
      costreamViewerCount={pushed?.costreamViewers ?? props.costreamViewerCount}
      collabViewerCount={collabViewerCount}
      collabStatus={isCollaborating ? 'in_collaboration' : null}
    />
  );
});
