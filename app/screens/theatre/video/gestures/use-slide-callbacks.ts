import { useEffect, useMemo, useRef } from 'react';
import { withSpring } from 'react-native-reanimated';
import { subscribeTheatreMinimizeOutcome } from '#app/host';
import { clock, type TimerHandle, useLatestRef } from '#app/platform';
import { useCompactPlayer } from '#app/theatre-session';
import { settleFollow, useSlideFollow } from './follow';
import type { SlideCallbacks } from './slide';

const SPRING_BACK = { duration: 250, dampingRatio: 1, overshootClamping: true };
/** How long the theatre stays where it was released, for a host that reports nothing. */
const HOST_ANSWER_MS = 600;

/** Connects the slide to the theatre's offset. After a minimize the offset holds until the host has taken over. */
export function useSlideCallbacks(minimizeTheatre: () => boolean): SlideCallbacks {
  const follow = useSlideFollow();
  const latestMinimize = useLatestRef(minimizeTheatre);
  const timer = useRef<TimerHandle>(null);

  const callbacks = useMemo(() => {
    const stopWaiting = () => clock().clearTimeout(timer.current);
    function settle(): void {
      stopWaiting();
      settleFollow(follow);
    }
    function springBack(): void {
      stopWaiting();
      follow.set(withSpring(0, SPRING_BACK));
    }
    return {
      settle,
      springBack,
      setFollow(offset: number) {
        stopWaiting();
        follow.set(offset);
      },
      minimize() {
        timer.current = clock().setTimeout(springBack, HOST_ANSWER_MS);
        return latestMinimize.current();
      },
    };
  }, [follow, latestMinimize]);

  const isCompact = useCompactPlayer();
  useEffect(() => {
    if (isCompact) callbacks.settle();
  }, [isCompact, callbacks]);

  useEffect(() => {
    const subscription = subscribeTheatreMinimizeOutcome(({ outcome }) =>
      outcome === 'completed' ? callbacks.settle() : callbacks.springBack(),
    );
    return () => {
      subscription.remove();
      callbacks.settle();
    };
  }, [callbacks]);

  return callbacks;
}
