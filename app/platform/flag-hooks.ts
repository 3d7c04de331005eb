import { useCallback, useMemo } from 'react';
import { useIsViewerSettled, usePlatform, usePlatformOrNull } from './context';
import type { PlatformFlags } from './contracts';
import { devFlagOverridesController } from './dev/flag-overrides';
import { canReachDevTools } from './dev/gate';
import { type Controller, useControllerState } from './hooks/controller-state';
import { useViewerIsStaff } from './viewer';

function flagsController(flags: PlatformFlags | undefined): Controller {
  return {
    subscribe(listener) {
      if (!flags) return { remove() {} };
      const overrides = devFlagOverridesController.subscribe(listener);
      const configuration = flags.subscribe?.(listener);
      return {
        remove() {
          overrides.remove();
          configuration?.remove();
        },
      };
    },
  };
}

function useFlagValue<T>(
  flags: PlatformFlags | undefined,
  read: () => T,
  isEqual?: (previous: T, next: T) => boolean,
): T {
  const controller = useMemo(() => flagsController(flags), [flags]);
  return useControllerState(controller, read, isEqual);
}

function useRequiredFlags(): PlatformFlags {
  const { flags } = usePlatform();
  if (!flags) throw new Error('This surface runs without flags');
  return flags;
}

export function useFlagBoolean(name: string, defaultValue: boolean): boolean {
  const flags = useRequiredFlags();
  const read = useCallback(() => flags.getBoolean(name, defaultValue), [flags, name, defaultValue]);
  return useFlagValue(flags, read);
}

export function useFlagString(name: string, defaultValue: string): string {
  return useGatedFlagString(true, name, defaultValue);
}

/** Reads a text flag if the gate is open. Otherwise the flag isn't read, so no experiment exposure is recorded. */
export function useGatedFlagString(gate: boolean, name: string, defaultValue: string): string {
  const flags = useRequiredFlags();
  const read = useCallback(
    () => (gate ? flags.getString(name, defaultValue) : defaultValue),
    [flags, gate, name, defaultValue],
  );
  return useFlagValue(flags, read);
}

/** Reads a boolean flag. An override of true or false replaces it, and no exposure is recorded. */
export function useMaybeFlagBoolean(name: string, defaultValue: boolean, override?: boolean | null): boolean {
  const flags = usePlatformOrNull()?.flags;
  const read = useCallback(
    () => override ?? flags?.getBoolean(name, defaultValue) ?? defaultValue,
    [flags, name, defaultValue, override],
  );
  return useFlagValue(flags, read);
}

export function useMaybeFlagInteger(name: string, defaultValue: number): number {
  const flags = usePlatformOrNull()?.flags;
  const read = useCallback(
    () => flags?.getInteger(name, defaultValue) ?? defaultValue,
    [flags, name, defaultValue],
  );
  return useFlagValue(flags, read);
}

export function useMaybeFlagString(name: string, defaultValue: string): string {
  const flags = usePlatformOrNull()?.flags;
  const read = useCallback(
    () => flags?.getString(name, defaultValue) ?? defaultValue,
    [flags, name, defaultValue],
  );
  return useFlagValue(flags, read);
}

// A JSON flag may come back as a fresh object on every read.
const hasSameJson = (previous: object, next: object) =>
  previous === next || JSON.stringify(previous) === JSON.stringify(next);

export function useMaybeFlagJSON<T extends object>(name: string, defaultValue: T): T {
  const flags = usePlatformOrNull()?.flags;
  const read = useCallback(
    () => flags?.getJSON(name, defaultValue) ?? defaultValue,
    [flags, name, defaultValue],
  );
  return useFlagValue(flags, read, hasSameJson);
}

export function useFlagConfigurationReady(): boolean {
  const flags = usePlatformOrNull()?.flags;
  const read = useCallback(() => flags?.isReady?.() ?? true, [flags]);
  return useFlagValue(flags, read);
}

const isFromService = (flags: PlatformFlags | undefined): boolean => {
  const { source } = flags?.getActiveConfigInfo?.() ?? {};
  return source !== undefined && source !== 'none' && source !== 'bundled';
};

/**
 * Whether the values of these flags are the service's: those of this run, or else of the last one. Also true once the app has
 * stopped waiting for them. A screen that reads a flag once, as it opens, must wait for this.
 */
export function useFlagsKnown(...names: string[]): boolean {
  const flags = usePlatformOrNull()?.flags;
  const isViewerSettled = useIsViewerSettled();
  const read = () =>
    (isFromService(flags) || (flags?.isReady?.() ?? true)) &&
    (isViewerSettled || !names.some((name) => flags?.awaitsViewer?.(name)));
  return useFlagValue(flags, read);
}

/** `canReachDevTools`, following the flag and the viewer's staff role. */
export function useCanReachDevTools(): boolean {
  const flags = usePlatformOrNull()?.flags;
  const isStaff = useViewerIsStaff();
  const read = useCallback(() => canReachDevTools(flags, isStaff), [flags, isStaff]);
  return useFlagValue(flags, read);
}
