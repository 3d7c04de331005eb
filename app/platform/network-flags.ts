import { useEffect, useMemo, useState } from 'react';
import { usePlatformOrNull } from './context';
import type { PlatformFlags } from './contracts';
import { clock } from './ports';

/** Whether the flags come from the service's configuration, and not from the one shipped with the app. */
const hasNetworkFlags = (flags: PlatformFlags | undefined): flags is PlatformFlags =>
  flags?.getActiveConfigInfo?.().source === 'network';

/** A switch that only the service's configuration can turn on. Read once, so it doesn't flip under the caller. */
export function useNetworkFlagBoolean(name: string): boolean {
  const flags = usePlatformOrNull()?.flags;
  return useMemo(() => hasNetworkFlags(flags) && flags.getBoolean(name, false), [flags, name]);
}

/** Waits for the service's configuration, and resolves to whether it arrived in time. */
export function whenNetworkFlagsBound(flags: PlatformFlags, timeoutMs: number): Promise<boolean> {
  const isBound = () => hasNetworkFlags(flags);
  if (isBound() || !flags.subscribe) return Promise.resolve(isBound());
  return new Promise((resolve) => {
    const finish = () => {
      clock().clearTimeout(timer);
      subscription?.remove();
      resolve(isBound());
    };
    const timer = clock().setTimeout(finish, timeoutMs);
    const subscription = flags.subscribe?.(() => {
      if (isBound()) finish();
    });
  });
}

const REREAD_DELAYS_MS = [150, 500, 1200, 2500];

/**
 * A flag that picks up a configuration arriving soon after mount and then holds, so that the layout doesn't
 * change under a viewer who has settled in. `read` must be stable.
 */
export function useLateBoundFlag<T>(read: (flags: PlatformFlags) => T, fallback: T, enabled = true): T {
  const flags = usePlatformOrNull()?.flags;
  const [value, setValue] = useState(() => (enabled && flags ? read(flags) : fallback));
  useEffect(() => {
    if (!enabled || !flags) return;
    const reread = () => setValue(read(flags));
    reread();
    const timers = REREAD_DELAYS_MS.map((delay) => clock().setTimeout(reread, delay));
    return () => {
      for (const timer of timers) clock().clearTimeout(timer);
    };
  }, [flags, read, enabled]);
  return enabled ? value : fallback;
}
