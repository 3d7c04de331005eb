import { memo, type Ref } from 'react';
import type { CorvaleEligibility } from '../entry';
import { type TheatrePlayerHandle, TheatrePlayerSurface } from '../video';
import type { TheatreFacts } from './theatre-facts';

interface TheatrePlayerProps extends Pick<TheatreFacts, 'channel' | 'viewer' | 'playback' | 'gates'> {
  ref: Ref<TheatrePlayerHandle>;
  eligibility: CorvaleEligibility;
  raidId: string | undefined;
  onPlaybackStarted(): void;
}

/** The classic stage gives the video its place whatever its shape is. */
const nothing = () => {};

/** The theatre's one player, with what the theatre knows of its stream. */
export const TheatrePlayer = memo(function TheatrePlayer(props: TheatrePlayerProps) {
  const { ref, eligibility, raidId, onPlaybackStarted, channel, viewer, playback, gates } = props;
  return (
    <TheatrePlayerSurface
      ref={ref}
      channelLogin={channel.login}
      raidId={raidId}
      attempt={playback.attempt}
      isChannelLoading={channel.isLoading}
      isLive={channel.isLive}
      hasPlayed={playback.hasPlayed}
      adIsPlaying={playback.adIsPlaying}
      gate={{
        gateDataResolved: !gates.isUndecided,
        activeGate: gates.activeGate,
        ageGateShouldGate: gates.ageGate.shouldGate,
        isSubOnlyPreviewExpired: viewer.isSubOnlyPreviewExpired,
      }}
      playerMode={playback.playerMode}
      onChatOnlyChange={playback.onChatOnlyChange}
      onAudioOnlyChange={playback.onAudioOnlyChange}
      multiformat={eligibility.multiformat}
      initialSourceGroup={eligibility.initialSourceGroup}
      onVideoSize={nothing}
      onAppliedGroup={nothing}
      onPlaybackStarted={() => {
        playback.onPlaybackStarted();
        onPlaybackStarted();
      }}
    />
  );
});
