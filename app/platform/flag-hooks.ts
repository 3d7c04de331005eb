import { useMemo } from 'react';
import { usePlatform, usePlatformOrNull } from './context';
import type { PlatformFlags } from './contracts';
import { type Controller, useControllerState } from './controller-state';
import { devFlagOverridesController } from './dev-flag-overrides';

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
  return useFlagValue(flags, () => flags.getBoolean(name, defaultValue));
}

export function useFlagString(name: string, defaultValue: string): string {
  const flags = useRequiredFlags();
  return useFlagValue(flags, () => flags.getString(name, defaultValue));
}

/** While the gate is closed the flag isn't read, so no experiment exposure is recorded. */
export function useGatedFlagString(gate: boolean, name: string, defaultValue: string): string {
  const flags = useRequiredFlags();
  return useFlagValue(flags, () => (gate ? flags.getString(name, defaultValue) : defaultValue));
}

/** An override of true or false answers in the flag's place, and no exposure is recorded. */
export function useMaybeFlagBoolean(name: string, defaultValue: boolean, override?: boolean | null): boolean {
  const flags = usePlatformOrNull()?.flags;
  return useFlagValue(flags, () => override ?? flags?.getBoolean(name, defaultValue) ?? defaultValue);
}

export function useMaybeFlagInteger(name: string, defaultValue: number): number {
  const flags = usePlatformOrNull()?.flags;
  return useFlagValue(flags, () => flags?.getInteger(name, defaultValue) ?? defaultValue);
}

export function useMaybeFlagString(name: string, defaultValue: string): string {
  const flags = usePlatformOrNull()?.flags;
  return useFlagValue(flags, () => flags?.getString(name, defaultValue) ?? defaultValue);
}

// A JSON flag may come back as a fresh object on every read.
const hasSameJson = (previous: object, next: object) =>
  previous === next || JSON.stringify(previous) === JSON.stringify(next);

export function useMaybeFlagJSON<T extends object>(name: string, defaultValue: T): T {
  const flags = usePlatformOrNull()?.flags;
  return useFlagValue(flags, () => flags?.getJSON(name, defaultValue) ?? defaultValue, hasSameJson);
}

export function useFlagConfigurationReady(): boolean {
  const flags = usePlatformOrNull()?.flags;
  return useFlagValue(flags, () => flags?.isReady?.() ?? true);
}
