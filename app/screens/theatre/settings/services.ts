import { backgroundAudioVeto, usePlayInBackgroundPreference } from '#app/settings';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useTheatrePlayerControls } from '../video';
import { useSleepTimerEnd } from './sleep-timer';

/** The playback settings that act while their sheet is closed: background audio and the sleep timer. */
export function PlaybackSettingsServices(): null {
  const { isParticipatingDJ, isChatOnly } = useTheatrePlayerControls();
  usePlayInBackgroundPreference({
    nativeOverride: backgroundAudioVeto({ isParticipatingDJ, chatOnly: isChatOnly }),
  });

  const store = useTheatreStoreApi();
  useSleepTimerEnd(() => store.getState().setIsPlaying(false));
  return null;
}
