import { useCallback, useMemo } from 'react';
import { type LandscapeChatMode, landscapeChatMode, landscapeChatModeShortcuts } from '#app/settings';
import { useStorage } from '#app/storage';
import { isTabletDevice } from '#app/telemetry';
import type { TheatreChatMode } from '#app/theatre-session';
import { cycleableChatModesForDevice, toggleEnabledChatMode } from './chat-modes';

let deviceModes: readonly LandscapeChatMode[] | null = null;

/** The device's type never changes at run time. */
function cycleableModesOfDevice(): readonly LandscapeChatMode[] {
  deviceModes ??= cycleableChatModesForDevice(isTabletDevice());
  return deviceModes;
}

const isLasting = (mode: TheatreChatMode): mode is LandscapeChatMode => mode !== 'temp-column-chat';

/** Which chat modes the viewer goes through, for the settings and for the theatre. */
export function useLandscapeChatModeShortcuts() {
  const { value: enabledModes, setValue } = useStorage(landscapeChatModeShortcuts);
  const cycleableModes = cycleableModesOfDevice();
  const toggleModeEnabled = useCallback(
    (mode: TheatreChatMode) =>
      setValue(toggleEnabledChatMode(enabledModes, mode, cycleableModes).filter(isLasting)),
    [enabledModes, cycleableModes, setValue],
  );
  return useMemo(
    () => ({ cycleableModes, enabledModes, toggleModeEnabled }),
    [cycleableModes, enabledModes, toggleModeEnabled],
  );
}

export function useLandscapeChatModePreferences() {
  const shortcuts = useLandscapeChatModeShortcuts();
  const { value, setValue: persistChatMode, isHydrated } = useStorage(landscapeChatMode);
  return { ...shortcuts, persistedChatMode: isHydrated ? value : undefined, isHydrated, persistChatMode };
}
