import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import { useTheatreSelector } from './store';

/** Behind a gate, or without video, no frame ever comes. */
const FRAME_WAIT_MS = 3_000;

/** Turns true for good at the video's first frame, or after a few seconds: for requests that must not compete with it. */
export function useAfterFirstFrame(): boolean {
  const hasFrame = useTheatreSelector((state) => state.videoFirstFrame);
  const [isOver, setOver] = useState(hasFrame);
  if (hasFrame && !isOver) setOver(true);
  useEffect(() => {
    if (isOver) return;
    const timer = clock().setTimeout(() => setOver(true), FRAME_WAIT_MS);
    return () => clock().clearTimeout(timer);
  }, [isOver]);
  return isOver;
}
