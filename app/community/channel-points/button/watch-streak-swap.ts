import { useEffect, useRef, useState } from 'react';
import { cancelAnimation, useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTrack } from '#app/platform';

const FADE_MS = 300;

/** A watch streak that the viewer has just reached. */
export interface WatchStreakFlash {
  value: number;
}

interface WatchStreakSwapInput {
  watchStreakFlash: WatchStreakFlash | null;
  hidden: boolean;
  hasClaimable: boolean;
  reduceMotion: boolean;
}

/** Crossfades the points button's content with a watch streak. A claimable bonus wins over the streak. */
export function useWatchStreakSwap({
  watchStreakFlash,
  hidden,
  hasClaimable,
  reduceMotion,
}: WatchStreakSwapInput) {
  const showSwap = watchStreakFlash !== null && !hidden && !hasClaimable;
  const progress = useSharedValue(showSwap ? 1 : 0);
  const normalOpacity = useDerivedValue(() => 1 - progress.get());
  const [mounted, setMounted] = useState(showSwap);
  if (showSwap && !mounted) setMounted(true);
  // The streak keeps its last value while it fades out.
  const [kept, setKept] = useState(watchStreakFlash);
  if (watchStreakFlash && watchStreakFlash.value !== kept?.value) setKept(watchStreakFlash);

  useEffect(() => {
    if (!mounted) return;
    progress.set(
      withTiming(showSwap ? 1 : 0, { duration: reduceMotion ? 0 : FADE_MS }, (isFinished) => {
        if (isFinished && !showSwap) scheduleOnRN(setMounted, false);
      }),
    );
    return () => cancelAnimation(progress);
  }, [showSwap, mounted, reduceMotion, progress]);
  return { showSwap, mounted, progress, normalOpacity, swap: watchStreakFlash ?? kept };
}

/** Tracks one impression for each flash that is shown. */
export function useWatchStreakImpression(
  channelID: string | undefined,
  shown: WatchStreakFlash | null,
): void {
  const track = useTrack();
  const tracked = useRef<WatchStreakFlash | null>(null);
  useEffect(() => {
    if (!shown || shown === tracked.current) return;
    tracked.current = shown;
    track('watch_streak_impression', {
      channel_id: channelID ?? '',
      watch_streak_current: shown.value,
      watch_streak_next_milestone: null,
      watch_streak_sharable: false,
      watch_streak_element: 'reached_streak_tooltip',
    });
  }, [track, channelID, shown]);
}
