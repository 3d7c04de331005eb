import { useState } from 'react';
import { lazyComponent } from '#app/components';
import { hostNavigation } from '#app/host';
import type { AppRoutes } from '#app/navigation';
import { useFlags } from '#app/platform';
import { isTabletDevice } from '#app/telemetry';
import { CORVALE_VOD_FLAG } from './flags';
import { VodHostHandoff } from './host-handoff';

const CorvaleVodTheatre = lazyComponent(
  async () => (await import('./corvale-vod-theatre')).CorvaleVodTheatre,
);

/** A past broadcast: in the app's own theatre where the device may show it, else on the host's screen. */
export function VodScreen({ videoId, route }: { videoId: string; route: AppRoutes['Theatre'] }) {
  const flags = useFlags();
  const decide = () => ({
    videoId,
    hasVodCapability: !isTabletDevice() && (flags?.getBoolean(CORVALE_VOD_FLAG, false) ?? false),
  });
  // Decided once for each video: a flag that changes must not move it to the other screen.
  const [decision, setDecision] = useState(decide);
  if (decision.videoId !== videoId) {
    setDecision(decide());
    return null;
  }
  if (!decision.hasVodCapability)
    return <VodHostHandoff videoId={videoId} timestampSeconds={route.vodTimestamp} />;
  return (
    <CorvaleVodTheatre
      key={videoId}
      {...decision}
      startSeconds={route.vodTimestamp}
      linkedCommentId={route.linkedCommentId}
      explicitClassicRequest={route.prefersClassicStage}
      onSwitchToClassic={(offsetSeconds) => hostNavigation.openVod(videoId, offsetSeconds)}
    />
  );
}
