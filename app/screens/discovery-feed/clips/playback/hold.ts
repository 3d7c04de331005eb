/*
 * Times a press on the active clip and, if it lasts, picks a mode from the finger's place. The
 * handlers are made once and read the newest input through a ref, so the timer and the start of
 * double speed survive renders. A press starts the timer, the timer sets the mode, and the release
 * reports any double speed and clears both.
 */
import { useEffect, useState } from 'react';
import { clock, useKeyedState, useLatestRef } from '#app/platform';
import type { Track } from '#app/telemetry';
import { buildClipSpeedControlProperties } from '../../model';
import { useReportClipHeld } from '../pager';

/** "speed" near an edge of a playing clip, "pause" over its middle, "hide" on a clip that doesn't play. */
export type ClipHoldMode = 'speed' | 'pause' | 'hide' | null;

export const HOLD_DELAY_MS = 500;
const SIDE_ZONE_FRACTION = 0.2;
const CLIP_SPEED_CONTROL_EVENT = 'clip_speed_control';

/**
 * The outer fifth on either side counts. At a width of 400 the zone is 80, so 79 and 321 are
 * inside, 80 and 320 are not.
 */
function isInSpeedZone(x: number, width: number): boolean {
  const zone = width * SIDE_ZONE_FRACTION;
  return width > 0 && (x < zone || x > width - zone);
}

interface ClipHoldInput {
  isActive: boolean;
  isPlaying: boolean;
  clipDurationSeconds: number;
  clipSlug: string;
  channelId: string;
  videoOrientation: string;
  screenName: string;
  track?: Track;
}

/** Turns a long press on a clip into a hold mode, and tracks how long double speed was used. */
export function useClipHoldControl(input: ClipHoldInput) {
  const { isActive } = input;
  const [holdMode, setHoldMode] = useKeyedState<ClipHoldMode>(isActive, null);
  const latest = useLatestRef({ ...input, setHoldMode });
  const [{ drop, ...handlers }] = useState(() => {
    let cancelTimer: (() => void) | undefined;
    let speedStartedAt: number | null = null;
    // Cancels a hold that hasn't begun, and forgets the start of double speed without reporting
    // it.
    function drop(): void {
      cancelTimer?.();
      speedStartedAt = null;
    }
    function begin(x: number, width: number): void {
      if (!latest.current.isActive) return;
      // A width of 0 can't be divided into zones, so it is treated like a clip that doesn't play.
      const isPlaying = width > 0 && latest.current.isPlaying;
      const mode = !isPlaying ? 'hide' : isInSpeedZone(x, width) ? 'speed' : 'pause';
      if (mode === 'speed') speedStartedAt = clock().now();
      latest.current.setHoldMode(mode);
    }
    return {
      drop,
      onPressIn(x: number, width: number): void {
        cancelTimer?.();
        const timer = clock().setTimeout(() => begin(x, width), HOLD_DELAY_MS);
        cancelTimer = () => clock().clearTimeout(timer);
      },
      onPressOut(): void {
        const { track, clipDurationSeconds, ...about } = latest.current;
        // Only a speed hold sets the start, so taps and pauses send no event. A press at 1000 ms
        // that lifts at 4500 ms counts 3 seconds, as speed began at 1500 ms.
        if (speedStartedAt !== null) {
          const seconds = (clock().now() - speedStartedAt) / 1000;
          track?.(
            CLIP_SPEED_CONTROL_EVENT,
            buildClipSpeedControlProperties(seconds, clipDurationSeconds, about),
          );
        }
        // This must follow the report, which needs the start time. A second release then finds
        // none and sends nothing.
        drop();
        latest.current.setHoldMode(null);
      },
    };
  });
  // The cleanup runs when the clip stops being active or unmounts, so no pending timer outlasts
  // its turn.
  useEffect(() => (isActive ? drop : undefined), [isActive, drop]);
  useReportClipHeld(holdMode !== null);
  return { holdMode, ...handlers };
}
