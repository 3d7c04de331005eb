import { THEATRE_PLAYER_TYPE, THEATRE_PLAYER_TYPE_BGA, THEATRE_PLAYER_TYPE_PIP } from '#app/player';

/** The player type reported to the service. */
export function deriveTheatrePlayerType(isPip: boolean, isBackgroundAudio: boolean): string {
  if (isPip) return THEATRE_PLAYER_TYPE_PIP;
  return isBackgroundAudio ? THEATRE_PLAYER_TYPE_BGA : THEATRE_PLAYER_TYPE;
}

/** What analytics call a player that outlives its screen, and one that doesn't. */
export const deriveTheatrePlaybackMode = (persistent: boolean): string =>
  persistent ? 'persistent_player' : 'normal';
