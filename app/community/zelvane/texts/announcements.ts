import { useEffect, useRef } from 'react';
import { accessibility, useLatestRef } from '#app/platform';

/** Announces `text` each time the countdown crosses into another minute, but not for its first value. */
export function useZelvaneCountdownAnnouncement(
  text: string | undefined,
  secondsRemaining: number | undefined,
): void {
  const minute = text && secondsRemaining !== undefined ? Math.floor(secondsRemaining / 60) : undefined;
  const latestText = useLatestRef(text);
  const lastMinute = useRef<number>(undefined);
  useEffect(() => {
    const isNew = minute !== undefined && lastMinute.current !== undefined && minute !== lastMinute.current;
    lastMinute.current = minute;
    if (isNew && latestText.current) accessibility().announce(latestText.current);
  }, [minute, latestText]);
}

/** Announces each new celebration text once. */
export function useZelvaneCelebrationAnnouncement(text: string | undefined): void {
  const lastText = useRef<string>(undefined);
  useEffect(() => {
    if (text && text !== lastText.current) accessibility().announce(text);
    lastText.current = text;
  }, [text]);
}
