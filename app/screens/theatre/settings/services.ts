import { useEffect } from 'react';
import { backgroundAudioVeto, usePlayInBackgroundPreference } from '#app/settings';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useLiveTheatre } from '../state';
import { onSleepTimerEnd } from './sleep-timer';

/** The playback settings that act while their sheet is closed: background audio and the sleep timer. */
export function PlaybackSettingsServices(): null {
  const { isParticipatingDJ, isChatOnly } = useLiveTheatre('playback');
  usePlayInBackgroundPreference({
    nativeOverride: backgroundAudioVeto({ isParticipatingDJ, chatOnly: isChatOnly }),
  });

  const store = useTheatreStoreApi();
  useEffect(() => {
    const subscription = onSleepTimerEnd(() => store.getState().setIsPlaying(false));
    return () => subscription.remove();
  }, [store]);
  return null;
}
