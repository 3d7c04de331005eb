import { useCallback, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { runAtSharedMoment } from '#app/platform';
import { FeedPlayOverlay } from '../../cards';
import { AutoAdvance } from '../../clips/pager';
import { type FeedContainerProps, useFeedServices, useFeedVisible } from '../../context/feed-context';
import { useFeedAutoplayDisabled, useFeedRowRole, useFirstMountLatch, useTapToPlay } from '../../focus';
import { useWatchStreakIndicator, WatchStreakIndicatorPill } from '../../indicators';
import type { FeedNodeOf, StreamContent } from '../../model';
import { WatchTimerTimeoutOverlay } from '../preview-end';
import type { PagePlacement } from './page-placement';
import { useCardStreamEnded } from './stream-ended';
import { StreamEndedOverlay } from './stream-ended-overlay';
import { StreamPlayback } from './stream-playback';

/** When the video service fails, it fails for all phones at once. */
const RECHECK_SPREAD_MS = 3000;

export interface ActiveMediaProps extends FeedContainerProps<FeedNodeOf<'FeedStream'>> {
  stream: StreamContent;
  broadcaster: NonNullable<StreamContent['broadcaster']>;
  isVertical: boolean;
  nudgeBottom: number;
  page?: PagePlacement;
  /** Whether the stream has ended, as `onEndedChange` told the card. It then no longer says that the channel is live. */
  hasEnded: boolean;
  onEndedChange(hasEnded: boolean): void;
  onOpen(): void;
}

/** The active card's player, with its subscriptions and queries. Coming back to a card starts a new preview. */
function ActiveMedia({
  node,
  container,
  onOpen,
  onEndedChange,
  mayPlay,
  ...playback
}: ActiveMediaProps & { isTapped: boolean; mayPlay: boolean }) {
  const { edge, index } = container;
  const { stream, broadcaster, page } = playback;
  const { tracking } = useFeedServices();
  const login = broadcaster.login ?? '';
  const isVisible = useFeedVisible();
  const [isTimedOut, setTimedOut] = useState(false);
  const { isStreamEnded, setPlayerOffline, recheck } = useCardStreamEnded({
    channelId: broadcaster.id,
    login,
    externalEnded: false,
  });
  useEffect(() => onEndedChange(isStreamEnded), [onEndedChange, isStreamEnded]);
  const onOffline = useCallback(() => setPlayerOffline(true), [setPlayerOffline]);
  // The stream may have ended before the viewer reached the card. To the player, that is a failure like any other, or the
  // end of what it had preloaded.
  const [hasStopped, setStopped] = useState(false);
  const onStopped = useCallback(() => setStopped(true), []);
  useEffect(
    () => (hasStopped ? runAtSharedMoment(0, RECHECK_SPREAD_MS, recheck) : undefined),
    [hasStopped, recheck],
  );
  if (isStreamEnded) {
    const overlay = <StreamEndedOverlay login={login} broadcastId={stream.id} />;
    return (
      <>
        {page ? page.frame(overlay) : overlay}
        <AutoAdvance container={container} />
      </>
    );
  }
  if (!isVisible || !mayPlay) return null;
  if (isTimedOut) {
    return (
      <>
        <WatchTimerTimeoutOverlay
          node={node}
          edge={edge}
          paged={page !== undefined}
          onWatch={onOpen}
          onFollowFromTimeout={() => setTimedOut(false)}
        />
        <AutoAdvance container={container} />
      </>
    );
  }
  return (
    <StreamPlayback
      {...playback}
      edgeId={edge.id}
      index={index}
      impressionId={tracking.getItemTrackingId(edge)}
      onNudgePress={onOpen}
      onOffline={onOffline}
      onStopped={onStopped}
      onTimedOut={() => setTimedOut(true)}
    />
  );
}

/** Plays the active card once scrolling has slowed. Without autoplay, every card has a button that activates it. */
export function ActiveMediaSlot(media: ActiveMediaProps) {
  const { page, container, hasEnded } = media;
  const { active, mountEligible } = useFeedRowRole(container.index, container.feedTab);
  const isReached = useFirstMountLatch(active, active, mountEligible);
  const isAutoplayOff = useFeedAutoplayDisabled();
  const [isTapped, start] = useTapToPlay(active);
  const waitsForTap = isAutoplayOff && !isTapped;
  const mayPlay = isReached && !waitsForTap;
  // An ended stream keeps its message when the viewer scrolls on: a new preview would wait for a video that never comes.
  if (mayPlay || hasEnded) return <ActiveMedia {...media} isTapped={isTapped} mayPlay={mayPlay} />;
  if (!waitsForTap) return null;
  const overlay = <FeedPlayOverlay onPlay={start} />;
  return page ? page.frame(overlay) : overlay;
}

/** A separate component, so that an arriving streak doesn't re-render the card. */
export function StreakPill({ channelId, style }: { channelId: string; style?: StyleProp<ViewStyle> }) {
  const count = useWatchStreakIndicator(channelId);
  if (count === null) return null;
  return (
    <View pointerEvents="none" style={style}>
      <WatchStreakIndicatorPill count={count} />
    </View>
  );
}
