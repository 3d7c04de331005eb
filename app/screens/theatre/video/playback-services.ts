import { useOnReconnect } from '#app/platform';
import { useSleepTimerEnd } from '#app/player';
import { backgroundAudioVeto, usePlayInBackgroundPreference } from '#app/settings';
import { useTheatreStoreApi } from '#app/theatre-session';

/** What the services of playback must know of it, beside the theatre's store. */
interface Playback {
  /** Loads the video again. It must stay paused if it was. */
  restart(): void;
  isParticipatingDJ?: boolean;
  isChatOnly?: boolean;
}

/**
 * What the video of every theatre needs, live or past. Mount it with the player: the network can return, and the sleep
 * timer run out, before the theatre's other services have mounted.
 */
export function usePlaybackServices({
  restart,
  isParticipatingDJ = false,
  isChatOnly = false,
}: Playback): void {
  const store = useTheatreStoreApi();
  useOnReconnect(() => {
    if (store.getState().playerError) restart();
  });
  useSleepTimerEnd(() => store.getState().setIsPlaying(false));
  usePlayInBackgroundPreference({
    nativeOverride: backgroundAudioVeto({ isParticipatingDJ, chatOnly: isChatOnly }),
  });
}
