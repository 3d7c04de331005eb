import { useCallback, useState } from 'react';
import { useFlagBoolean } from '#app/platform';
import { LatencyNode } from '#app/telemetry';
import { useFeedVisible } from '../../context';
import { useFeedAutoplayDisabled, useFeedRowRole } from '../../focus';
import { FeedClipItem } from './clip-item';
import type { ClipContainerProps } from './clip-row';

const CLIPS_PLAYER_WARM_FLAG = 'discovery-feed-clips-player-warm';

function useLatch(): [isSet: boolean, set: () => void] {
  const [isSet, setIsSet] = useState(false);
  return [isSet, useCallback(() => setIsSet(true), [])];
}

/** The clip card of a feed row, with the row's role and its latency tree. */
export function TrackedFeedClipItem({ node, container }: ClipContainerProps) {
  const { active, preMount } = useFeedRowRole(container.index, container.feedTab);
  const feedVisible = useFeedVisible();
  const mayWarm = useFlagBoolean(CLIPS_PLAYER_WARM_FLAG, true);
  const [isPosterSettled, onPosterSettled] = useLatch();
  const [isAvatarSettled, onAvatarSettled] = useLatch();
  const broadcaster = node.content?.broadcaster;
  return (
    <LatencyNode name="FeedClipItem" isNonCritical={!container.role.isFirstItem} reportOnMount>
      <LatencyNode name="FeedClipThumbnail" ready={isPosterSettled || !broadcaster} />
      <LatencyNode name="FeedClipOverlay" reportOnMount>
        <LatencyNode name="FeedClipAvatar" ready={isAvatarSettled || !broadcaster?.profileImageURL} />
      </LatencyNode>
      <FeedClipItem
        node={node}
        container={container}
        isActive={active}
        feedVisible={feedVisible}
        warmFirstFrame={mayWarm && preMount && feedVisible}
        disableAutoplay={useFeedAutoplayDisabled()}
        onPosterSettled={onPosterSettled}
        onAvatarSettled={onAvatarSettled}
      />
    </LatencyNode>
  );
}

/** The bare card, for a page that the viewer is still swiping in. */
export function InactiveFeedClipItem(props: ClipContainerProps) {
  return (
    <FeedClipItem
      {...props}
      isActive={false}
      feedVisible={false}
      warmFirstFrame={useFlagBoolean(CLIPS_PLAYER_WARM_FLAG, true)}
      disableAutoplay={useFeedAutoplayDisabled()}
    />
  );
}
