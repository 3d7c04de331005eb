import type { TheatreControlsProps } from '../../contracts';
import { usePlaybackStop } from '../../video';

export { TheatreAdOverlays } from './overlay-host';

/** Whether the ad overlay replaces the controls. Without a video the usual ones stay: they lead back to it. */
export function useShowsAdOverlay(theatre: TheatreControlsProps): boolean {
  const isStopped = usePlaybackStop(theatre) !== null;
  return (
    theatre.adIsPlaying && theatre.playerMode === 'video' && !isStopped && !theatre.isSubOnlyPreviewExpired
  );
}
