import { useDeadline } from '#app/platform';
import { backgroundAudioVeto, usePlayInBackgroundPreference } from '#app/settings';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useTheatrePlayerControls } from '../video';

/** The playback settings that act while their sheet is closed: background audio and the sleep timer. */
export function PlaybackSettingsServices(): null {
  const { isParticipatingDJ, isChatOnly } = useTheatrePlayerControls();
  usePlayInBackgroundPreference({
    nativeOverride: backgroundAudioVeto({ isParticipatingDJ, chatOnly: isChatOnly }),
  });

  const store = useTheatreStoreApi();
  const sleepTimerEndsAt = useTheatreSelector((state) => state.sleepTimerEndsAt);
  useDeadline(sleepTimerEndsAt, () => {
    store.getState().setSleepTimerEndsAt(null);
    store.getState().setIsPlaying(false);
  });
  return null;
}
