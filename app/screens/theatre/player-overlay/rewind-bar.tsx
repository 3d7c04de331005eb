import { useShallow } from 'zustand/react/shallow';
import { useTheatreSelector } from '#app/theatre-session';
import { dvrWindowOf, useUptimeSeconds } from '../dvr';
import { DvrControls, LINE_CENTER, TRACK_HEIGHT } from '../dvr/bar';
import type { TheatreTransportControls } from './transport';

/** How far the row of buttons may reach into the top of the rewind band while it stays clear of the line. */
export const REWIND_CLEARANCE = LINE_CENTER - TRACK_HEIGHT / 2 - 8;

interface RewindBarProps {
  transport: TheatreTransportControls;
  streamCreatedAt: string | null | undefined;
  onInteraction(): void;
}

/** Feeds the rewind bar with the position, so that progress reports re-render nothing around it. */
export function RewindBar({ transport, streamCreatedAt, onInteraction }: RewindBarProps) {
  const { isDvrActive } = transport;
  const streamAge = useUptimeSeconds(streamCreatedAt, !isDvrActive);
  const { dvrPosition, dvrDuration } = useTheatreSelector(
    useShallow((state) => dvrWindowOf(state, streamAge)),
  );
  return (
    <DvrControls
      position={dvrPosition}
      duration={dvrDuration}
      isDvrActive={isDvrActive}
      onSeek={transport.onDvrSeek}
      onInteraction={onInteraction}
      showThumb
    />
  );
}
