import { type RefObject, useEffect, useMemo, useState } from 'react';
import { FeedPlayOverlay } from '../../cards';
import { type FeedContainerProps, useFeedVisible } from '../../context';
import { useFeedAutoplayDisabled, useFeedRowRole, useFirstMountLatch, useTapToPlay } from '../../focus';
import type { FeedNodeOf, VideoContent } from '../../model';
import { WatchTimerTimeoutOverlay } from '../preview-end';
import { peekPlayhead, rememberPlayhead } from './playheads';
import { ContinueWatchingProgress } from './progress';
import { VodPlayback } from './vod-playback';

/**
 * The second that the card has reached. Starts where the viewer left the video, in the feed or elsewhere. A new resume point
 * brings a new ref.
 */
export function usePlayhead({ id, self }: VideoContent): RefObject<number> {
  const nodePosition = self.viewingHistory.position ?? 0;
  const playhead = useMemo(
    () => ({ current: peekPlayhead(id, nodePosition) ?? nodePosition }),
    [id, nodePosition],
  );
  useEffect(
    () => () => rememberPlayhead(id, { seconds: playhead.current, nodePosition }),
    [id, nodePosition, playhead],
  );
  return playhead;
}

interface VodMediaProps extends FeedContainerProps<FeedNodeOf<'FeedVideo'>> {
  video: VideoContent;
  playhead: RefObject<number>;
  onOpen(): void;
}

/** What lies over the card's poster. The only part of the card that re-renders as the viewer scrolls past. */
export function VodMedia({ node, onOpen, ...props }: VodMediaProps) {
  const { video, container, playhead } = props;
  const { active, mountEligible } = useFeedRowRole(container.index, container.feedTab);
  const isReached = useFirstMountLatch(active, active, mountEligible);
  const [isTapped, start] = useTapToPlay(active);
  const isWaiting = useFeedAutoplayDisabled() && !isTapped;
  const [isCounting, setCounting] = useState(false);
  const [isTimedOut, setTimedOut] = useState(false);
  // Coming back to the card starts a new preview, as does the play button once autoplay is off.
  if (isTimedOut && (!active || isWaiting)) setTimedOut(false);
  const isPlaying = useFeedVisible() && isReached && !isWaiting && !isTimedOut;
  const [initialPosition] = useState(() => playhead.current);
  return (
    <>
      {isPlaying && (
        <VodPlayback
          {...props}
          isTapped={isTapped}
          onCountingChange={setCounting}
          onTimedOut={() => setTimedOut(true)}
        />
      )}
      {isTimedOut && (
        <WatchTimerTimeoutOverlay
          node={node}
          edge={container.edge}
          onWatch={onOpen}
          onFollowFromTimeout={() => setTimedOut(false)}
        />
      )}
      {isWaiting && <FeedPlayOverlay onPlay={start} />}
      <ContinueWatchingProgress
        positionRef={playhead}
        initialPositionSeconds={initialPosition}
        lengthSeconds={video.lengthSeconds ?? 0}
        active={isPlaying}
        hideBar={isCounting}
      />
    </>
  );
}
