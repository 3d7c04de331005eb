import { memo } from 'react';
import { noop } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';
import { ContentGateLayer, setAgeVerificationOpen } from '../gates';
import type { TheatreFacts } from './theatre-facts';

/** Explains why there is no video. The player's own gate blocks playback, even if this layer crashes. */
export const TheatreGateLayer = memo(function TheatreGateLayer({
  channel,
  gates,
}: Pick<TheatreFacts, 'channel' | 'gates'>) {
  const store = useTheatreStoreApi();
  return (
    <ContentGateLayer
      activeGate={gates.activeGate}
      ageGate={gates.ageGate}
      channelName={channel.displayName}
      labels={channel.gateSource.labels}
      isLoadFailure={channel.isLoadFailure}
      isUnknownChannel={channel.isUnknownLogin}
      onRetry={() => void channel.refetch().catch(noop)}
      onAcknowledge={gates.storeAcknowledgement}
      onAcknowledgeUserLimited={() => store.getState().setGateAcknowledged(true)}
      onVerifyAge={() => setAgeVerificationOpen(channel.login, true)}
      onGoHome={gates.goHome}
    />
  );
});
