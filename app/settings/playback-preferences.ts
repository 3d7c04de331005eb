import { useEffect } from 'react';
import { androidBackgroundAudio, type BgaSetting } from '#app/host';
import { BGA_NEVER } from './keys';
import { backgroundAudioSetting, pipAutoPopoutSetting, useNativeSetting } from './native-settings';

/** Returns "never" for content that must not go on in the background, whatever the viewer set. */
export const backgroundAudioVeto = (content: {
  isParticipatingDJ: boolean;
  chatOnly: boolean;
}): 'never' | undefined => (content.isParticipatingDJ || content.chatOnly ? BGA_NEVER : undefined);

/** Keeps the host's background audio in step with the setting, or with the override while there is one. */
export function usePlayInBackgroundPreference({ nativeOverride }: { nativeOverride?: BgaSetting } = {}) {
  const { value: setting, setValue: setSetting, isHydrated } = useNativeSetting(backgroundAudioSetting);
  useEffect(() => {
    if (isHydrated) androidBackgroundAudio.setBgaSetting(nativeOverride ?? setting);
  }, [isHydrated, setting, nativeOverride]);
  return { setting, setSetting };
}

export function usePipAutoPopoutPreference() {
  const { value: enabled, setValue: setEnabled } = useNativeSetting(pipAutoPopoutSetting);
  return { enabled, setEnabled };
}
