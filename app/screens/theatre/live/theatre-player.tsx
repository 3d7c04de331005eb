import { memo, type Ref } from 'react';
import { useTheatreStoreApi } from '#app/theatre-session';
import { type TheatrePlayerHandle, TheatrePlayerSurface, type TheatrePlayerSurfaceProps } from '../video';
import type { TheatreFacts } from './theatre-facts';

interface TheatrePlayerProps
  extends Pick<TheatreFacts, 'channel' | 'viewer' | 'playback' | 'gates'>,
    Pick<
      TheatrePlayerSurfaceProps,
      'multiformat' | 'initialSourceGroup' | 'onAppliedGroup' | 'raidId' | 'onPlaybackStarted'
    > {
  ref: Ref<TheatrePlayerHandle>;
}

/** The theatre's single player, connected to the theatre's state. */
export const TheatrePlayer = memo(function TheatrePlayer(props: TheatrePlayerProps) {
  const { channel, viewer, playback, gates } = props;
  const store = useTheatreStoreApi();
  return (
    <TheatrePlayerSurface
      ref={props.ref}
      channelLogin={channel.login}
      raidId={props.raidId}
      attempt={playback.attempt}
      tokenRefreshes={playback.tokenRefreshes}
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
      multiformat={props.multiformat}
      initialSourceGroup={props.initialSourceGroup}
      onVideoSize={({ width, height }) => store.getState().setVideoSize({ widthPx: width, heightPx: height })}
      onAppliedGroup={props.onAppliedGroup}
      onPlaybackStarted={() => {
        playback.onPlaybackStarted();
        props.onPlaybackStarted();
      }}
    />
  );
});
