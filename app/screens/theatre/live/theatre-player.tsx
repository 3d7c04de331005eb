import { useAppRoute } from '#app/navigation';
import { useIsAdPlaying } from '#app/player';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useLiveTheatre } from '../state';
import { TheatrePlayerSurface } from '../video';

/** The theatre's single player, connected to the theatre's state. */
export function TheatrePlayer() {
  const { raidId } = useAppRoute<'Theatre'>().params ?? {};
  const channel = useLiveTheatre('channel');
  const playback = useLiveTheatre('playback');
  const gates = useLiveTheatre('gates');
  const { isSubOnlyPreviewExpired } = useLiveTheatre('viewer');
  const { eligibility, setAppliedGroup } = useLiveTheatre('stageChoice');
  const { notifyPlaybackStarted } = useLiveTheatre('reports');
  const adIsPlaying = useIsAdPlaying();
  const store = useTheatreStoreApi();
  return (
    <TheatrePlayerSurface
      ref={playback.playerRef}
      channelLogin={channel.login}
      raidId={raidId}
      attempt={playback.attempt}
      tokenRefreshes={playback.tokenRefreshes}
      isChannelLoading={channel.isLoading}
      isLive={channel.isLive}
      hasPlayed={playback.hasPlayed}
      adIsPlaying={adIsPlaying}
      gate={{
        gateDataResolved: !gates.isUndecided,
        activeGate: gates.activeGate,
        ageGateShouldGate: gates.ageGate.shouldGate,
        isSubOnlyPreviewExpired,
      }}
      isWithheld={gates.isWithheld}
      playerMode={playback.playerMode}
      onChatOnlyChange={playback.onChatOnlyChange}
      onAudioOnlyChange={playback.onAudioOnlyChange}
      multiformat={eligibility.multiformat}
      initialSourceGroup={eligibility.initialSourceGroup}
      onVideoSize={({ width, height }) => store.getState().setVideoSize({ widthPx: width, heightPx: height })}
      onAppliedGroup={setAppliedGroup}
      onPlaybackStarted={() => {
        playback.onPlaybackStarted();
        notifyPlaybackStarted();
      }}
    />
  );
}
