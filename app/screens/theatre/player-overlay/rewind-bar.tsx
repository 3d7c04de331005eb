import { memo } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { dvrWindowOf, useUptimeSeconds } from '../dvr';
import { DvrControls, LINE_CENTER, TRACK_HEIGHT } from '../dvr/bar';
import { useLiveTheatre } from '../state';
import { useTheatreTransportControls } from './transport';

/** How far the row of buttons may reach into the top of the rewind band while it stays clear of the line. */
export const REWIND_CLEARANCE = LINE_CENTER - TRACK_HEIGHT / 2 - 8;

/** Feeds the rewind bar with the position, so that progress reports re-render nothing around it. */
export const RewindBar = memo(function RewindBar() {
  const { isDvrActive, onDvrSeek } = useTheatreTransportControls();
  const { registerInteraction } = useLiveTheatre('controls');
  const streamAge = useUptimeSeconds(useChannelRecord()?.stream?.createdAt, !isDvrActive);
  const { dvrPosition, dvrDuration } = useTheatreSelector(
    useShallow((state) => dvrWindowOf(state, streamAge)),
  );
  return (
    <DvrControls
      position={dvrPosition}
      duration={dvrDuration}
      isDvrActive={isDvrActive}
      onSeek={onDvrSeek}
      onInteraction={registerInteraction}
      showThumb
    />
  );
});
