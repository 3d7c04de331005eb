import { memo, useEffect } from 'react';
import { hostNavigation } from '#app/host';
import { useLatestRef } from '#app/platform';
import {
  useChannel,
  useCompactPlayerFacts,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { usePlayIntent } from '../cast';
import type { TheatreControlsProps } from '../contracts';
import { usePlaybackStop, useTheatrePlayerControls } from '../video';
import { AndroidMiniPlayerContentOverlay } from './content-overlay';
import { MiniPlayerControlsOverlayHost } from './controls-overlay';

/** What lies over a compact player's video. Picture-in-picture has the system's controls instead of ours. */
export const MiniPlayerChrome = memo(function MiniPlayerChrome(theatre: TheatreControlsProps) {
  const { isDocked, isPictureInPicture } = useCompactPlayerFacts();
  return (
    <>
      <AndroidMiniPlayerContentOverlay
        isTheatreDocked={isDocked}
        playerMode={theatre.playerMode}
        previewImageURL={theatre.channel?.stream?.previewImageURL}
      />
      {isDocked && !isPictureInPicture && <DockedControls {...theatre} />}
    </>
  );
});

function DockedControls(theatre: TheatreControlsProps) {
  const { playerMode, controls } = theatre;
  const store = useTheatreStoreApi();
  const channel = useChannel();
  const { leaveTheatre } = useTheatrePlayerControls();
  const { isPlaying, setPlaying } = usePlayIntent();
  const isMuted = useTheatreSelector((state) => state.isMuted);
  const stop = usePlaybackStop(theatre);
  const isBlocked =
    stop === 'error' || theatre.activeGate !== null || theatre.ageGate.shouldGate || theatre.isLoadFailure;
  const canPlay = !isBlocked && stop === null && playerMode !== 'chat-only';

  const latestControls = useLatestRef(controls);
  useEffect(() => latestControls.current.show(), [latestControls]);

  return (
    <MiniPlayerControlsOverlayHost
      playerMode={playerMode}
      channelName={channel.displayName}
      controls={controls}
      isBlocked={isBlocked}
      isPlaying={isPlaying}
      isMuted={isMuted}
      onSetPlaying={canPlay ? setPlaying : undefined}
      onSetMuted={canPlay && playerMode !== 'casting' ? store.getState().setIsMuted : undefined}
      // Asked for the channel that it has docked, the host expands that theatre.
      onExpand={() => hostNavigation.openChannel(channel.login, channel.id)}
      onClose={leaveTheatre}
    />
  );
}
