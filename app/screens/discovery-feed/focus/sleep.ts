import { useEffect } from 'react';
import { create } from 'zustand';
import { useOnReturnFromBackground } from '#app/platform';
import { useSleepTimerEnd } from '#app/player';

/** Whether the sleep timer has stopped the feed. Its cards then wait for a tap, which lets all of them play again. */
export const useIsFeedAsleep = create(() => false);

export const wakeFeed = (): void => useIsFeedAsleep.setState(false, true);

/** Stops the feed when the sleep timer runs out, until the viewer is back. Mount it while the feed is visible. */
export function FeedSleep(): null {
  useSleepTimerEnd(() => useIsFeedAsleep.setState(true, true));
  useOnReturnFromBackground(wakeFeed);
  useEffect(() => wakeFeed, []);
  return null;
}
