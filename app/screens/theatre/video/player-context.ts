import { createContext, type ReactNode, type RefObject, useContext } from 'react';
import type { TheatrePlayerHandle } from './theatre-player-surface';

/** The theatre's player and how it plays, for mounted pieces such as the settings sheet. */
export interface TheatrePlayerControls {
  playerRef: RefObject<TheatrePlayerHandle | null>;
  isAudioOnly: boolean;
  isChatOnly: boolean;
  onAudioOnlyChange(isOn: boolean): void;
  onChatOnlyChange(isOn: boolean): void;
  /** Whether this is a DJ channel, whose licences allow neither audio-only nor background playback. */
  isParticipatingDJ: boolean;
  /** Reloads the stream, whatever stopped it. */
  restart(): void;
  /** Fetches a new playback token for the next load, while the stream plays on. */
  refreshToken(): void;
  /** Sections that the stage adds to the settings sheet. */
  playbackSettingsSections?: ReactNode;
  leaveTheatre(): void;
}

const PlayerControlsContext = createContext<TheatrePlayerControls | null>(null);

export const TheatrePlayerControlsProvider = PlayerControlsContext.Provider;

export function useTheatrePlayerControls(): TheatrePlayerControls {
  const controls = useContext(PlayerControlsContext);
  if (!controls) throw new Error('useTheatrePlayerControls must be used within a live theatre');
  return controls;
}
