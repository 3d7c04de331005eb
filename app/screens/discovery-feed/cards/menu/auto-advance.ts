import { useFlagBoolean } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { type Track, trackUiInteraction } from '#app/telemetry';

const CLIP_OPTIONS_FLAG = 'pemmaro-clip-menu-options';

const clipAutoAdvance = createStorageKey('clipAutoAdvance', false);

/** Whether the feed moves on when a clip ends. Off while the flag hides the menu's switch. */
export function useClipAutoAdvancePreference(track?: Track) {
  const optionEnhancementsEnabled = useFlagBoolean(CLIP_OPTIONS_FLAG, false);
  const { value, setValue } = useStorage(clipAutoAdvance);
  return {
    enabled: optionEnhancementsEnabled && value,
    optionEnhancementsEnabled,
    setEnabled(enabled: boolean): void {
      setValue(enabled);
      const itemName = enabled ? 'clip_auto_advance_on' : 'clip_auto_advance_off';
      if (track) trackUiInteraction(track, { screenName: 'home', itemName });
    },
  };
}
