import { memo, useEffect } from 'react';
import { useLivePicture } from '#app/components';
import { hostNavigation } from '#app/host';
import { useLatestRef } from '#app/platform';
import { useIsOnCastReceiver } from '#app/player';
import { feedMuted } from '#app/settings';
import { getStorageValue } from '#app/storage';
import {
  useChannel,
  useChannelRecord,
  useCompactPlayerFacts,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { usePlayIntent } from '../cast';
import { useLiveTheatre } from '../state';
import { usePlaybackStop } from '../video';
import { AndroidMiniPlayerContentOverlay } from './content-overlay';
import { MiniPlayerControlsOverlayHost } from './controls-overlay';

/** What lies over a compact player's video. Picture-in-picture has the system's controls instead of ours. */
export const MiniPlayerChrome = memo(function MiniPlayerChrome() {
  const { playerMode } = useLiveTheatre('playback');
  const stream = useChannelRecord()?.stream;
  const { isDocked, isPictureInPicture } = useCompactPlayerFacts();
  return (
    <>
      <AndroidMiniPlayerContentOverlay
        isTheatreDocked={isDocked}
        playerMode={playerMode}
        previewImageURL={useLivePicture(stream?.previewImageURL)}
      />
      {isDocked && !isPictureInPicture && <DockedControls />}
    </>
  );
});

function DockedControls() {
  const { playerMode } = useLiveTheatre('playback');
  const controls = useLiveTheatre('controls');
  const { isCovered } = useLiveTheatre('gates');
  const store = useTheatreStoreApi();
  const channel = useChannel();
  const { leaveTheatre } = useLiveTheatre('actions');
  const { isPlaying, setPlaying } = usePlayIntent();
  const isMuted = useTheatreSelector((state) => state.isMuted);
  const isOnCastReceiver = useIsOnCastReceiver();
  const stop = usePlaybackStop();
  const isBlocked = stop === 'error' || isCovered;
  const canPlay = !isBlocked && stop === null && playerMode !== 'chat-only';
  function setMuted(isMuted: boolean): void {
    // The feed has not only muted the stream when it got its sound, but also paused it.
    if (!isMuted && !getStorageValue(feedMuted)) setPlaying(true);
    store.getState().setIsMuted(isMuted);
  }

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
      onSetMuted={canPlay && !isOnCastReceiver ? setMuted : undefined}
      // Asked for the channel that it has docked, the host expands that theatre.
      onExpand={() => hostNavigation.openChannel(channel.login, { channelId: channel.id })}
      onClose={leaveTheatre}
    />
  );
}
