import { createContext, type ReactNode, useContext, useEffect, useMemo } from 'react';
import { useStorage } from '#app/storage';
import { nativeSettingsMigrationVersion } from './keys';
import {
  applyNativeSettingsMigrations,
  LATEST_MIGRATION_VERSION,
  parseNativeUserSettings,
} from './migrations';

const SettledContext = createContext(true);

/** Takes over the settings that older hosts kept, given as JSON text. */
export function NativeSettingsMigrationProvider({
  nativeUserSettings,
  children,
}: {
  nativeUserSettings?: string | null;
  children?: ReactNode;
}) {
  const settings = useMemo(() => parseNativeUserSettings(nativeUserSettings), [nativeUserSettings]);
  const stored = useStorage(nativeSettingsMigrationVersion);
  const { value: version, setValue: setVersion, isHydrated } = stored;
  const isDone = isHydrated && version >= LATEST_MIGRATION_VERSION;

  useEffect(() => {
    if (!settings || !isHydrated || isDone) return;
    // Write the version last, so that whoever waits for it finds the migrated values.
    setVersion(applyNativeSettingsMigrations(settings, version).version);
  }, [settings, isHydrated, isDone, version, setVersion]);

  // While the version can't be read, nothing is taken over: it may have been, and changed since.
  const isSettled = settings === null || isDone || (stored.isSettled && !isHydrated);
  return <SettledContext.Provider value={isSettled}>{children}</SettledContext.Provider>;
}

/** Whether settings that could still be taken over from the host hold their final values. */
export const useNativeSettingsMigrationSettled = (): boolean => useContext(SettledContext);
