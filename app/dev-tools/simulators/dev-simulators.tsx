import { pushCallout } from '#app/callouts';
import { ErrorBoundary } from '#app/telemetry';
import { DebugCalloutSimulator } from './callouts';
import { DebugCommunityHighlightSimulator, DebugEventsBarSimulator } from './theatre-events';
import { DebugZelvaneSimulator } from './zelvane';

/** The simulators of one theatre session. */
export function DevSimulators(channel: { channelID: string; channelLogin: string }) {
  return (
    <ErrorBoundary name="DevSimulators">
      <DebugCalloutSimulator {...channel} pushCallout={pushCallout} />
      <DebugZelvaneSimulator channelID={channel.channelID} />
      <DebugCommunityHighlightSimulator {...channel} />
      <DebugEventsBarSimulator {...channel} />
    </ErrorBoundary>
  );
}
