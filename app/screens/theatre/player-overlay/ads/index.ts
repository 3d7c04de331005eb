import { useIsAdPlaying } from '#app/player';
import { useLiveTheatre } from '../../state';
import { usePlaybackStop } from '../../video';

export { TheatreAdOverlays } from './overlay-host';

/** Whether the ad overlay replaces the controls. Without a video the usual ones stay: they lead back to it. */
export function useShowsAdOverlay(): boolean {
  const adIsPlaying = useIsAdPlaying();
  const { playerMode } = useLiveTheatre('playback');
  const { isSubOnlyPreviewExpired } = useLiveTheatre('viewer');
  const isStopped = usePlaybackStop() !== null;
  return adIsPlaying && playerMode === 'video' && !isStopped && !isSubOnlyPreviewExpired;
}
