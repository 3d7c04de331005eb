import { useLiveTheatre } from '../../state';

/** Whether the player's controls show. They stay while the video plays on another device. */
export function useHasCorvaleControls(): boolean {
  const { visible } = useLiveTheatre('controls');
  const { playerMode } = useLiveTheatre('playback');
  return visible || playerMode === 'casting';
}
