import { useLayoutEffect, useMemo } from 'react';
import { Platform } from 'react-native';
import { useMaybeFlagString } from '#app/platform';
import type { PlayerTuning } from '#app/player';
import { createStorageKey, useStorage } from '#app/storage';
import { useTheatreStoreApi } from '#app/theatre-session';

/** The lowest initial bitrate that a flag may set, in bits per second. */
export const MIN_INITIAL_BITRATE = 100_000;
export const MAX_INITIAL_BITRATE = 10_000_000;
export const INITIAL_BITRATE_BY_QUALITY: Readonly<Record<string, number>> = {
  '160p': 400_000,
  '360p': 1_000_000,
  '480p': 2_000_000,
  '720p': 5_000_000,
};
export const MIN_LL_INITIAL_BUFFER_MS = 1000;
export const MAX_LL_INITIAL_BUFFER_MS = 5000;

const flagKey = (android: string, ios: string) => (system: string) => (system === 'ios' ? ios : android);

export const THEATRE_INITIAL_QUALITY_FLAG = 'qv_android_theatre_initial_quality';
export const THEATRE_LL_INITIAL_BUFFER_FLAG = 'qv_android_theatre_ll_initial_buffer_ms';
export const NETWORK_RECOVERY_NONE_FLAG = 'qv_android_network_recovery_mode';
const IOS_THEATRE_INITIAL_QUALITY_FLAG = 'qv_ios_theatre_initial_quality';
const IOS_THEATRE_LL_INITIAL_BUFFER_FLAG = 'qv_ios_theatre_ll_initial_buffer_ms';
const IOS_NETWORK_RECOVERY_NONE_FLAG = 'qv_ios_network_recovery_mode';

export const theatreInitialQualityFlagKey = flagKey(
  THEATRE_INITIAL_QUALITY_FLAG,
  IOS_THEATRE_INITIAL_QUALITY_FLAG,
);
export const theatreLowLatencyInitialBufferFlagKey = flagKey(
  THEATRE_LL_INITIAL_BUFFER_FLAG,
  IOS_THEATRE_LL_INITIAL_BUFFER_FLAG,
);
export const networkRecoveryNoneFlagKey = flagKey(NETWORK_RECOVERY_NONE_FLAG, IOS_NETWORK_RECOVERY_NONE_FLAG);

/** The number in a text of digits alone, or 0 when it is out of bounds. */
function wholeNumberWithin(text: string, min: number, max: number): number {
  const value = /^\d+$/.test(text) ? Number(text) : 0;
  return value >= min && value <= max ? value : 0;
}

/** The initial bitrate in bits per second, from a quality's name or a bare number; 0 leaves it to the player. */
export function initialBitrateForQuality(text: string): number {
  const wanted = text.trim().toLowerCase();
  const [height] = /^\d+p/.exec(wanted) ?? [];
  return height
    ? (INITIAL_BITRATE_BY_QUALITY[height] ?? 0)
    : wholeNumberWithin(wanted, MIN_INITIAL_BITRATE, MAX_INITIAL_BITRATE);
}

/** The initial buffer in milliseconds, read from a flag's text; 0 leaves it to the player. */
export const lowLatencyInitialBufferMsForFlag = (text: string): number =>
  wholeNumberWithin(text.trim(), MIN_LL_INITIAL_BUFFER_MS, MAX_LL_INITIAL_BUFFER_MS);

const lowLatencyPlayer = createStorageKey('lowLatencyPlayer', true);

/** Whether the viewer wants to be close to the live edge. What they choose in one theatre holds in the next. */
export function useLowLatencyPreference(): boolean {
  const store = useTheatreStoreApi();
  const { value, setValue } = useStorage(lowLatencyPlayer);
  useLayoutEffect(() => {
    store.getState().setLowLatency(value);
    return store.subscribe(({ lowLatency }) => {
      if (lowLatency !== value) setValue(lowLatency);
    });
  }, [store, value, setValue]);
  return value;
}

/** How the theatre's stream is loaded, as experiments and the viewer want it. */
export function useTheatrePlayerTuning(lowLatency: boolean): PlayerTuning {
  const initialQuality = useMaybeFlagString(theatreInitialQualityFlagKey(Platform.OS), '');
  const initialBuffer = useMaybeFlagString(theatreLowLatencyInitialBufferFlagKey(Platform.OS), '');
  const networkRecovery = useMaybeFlagString(networkRecoveryNoneFlagKey(Platform.OS), '');
  return useMemo(
    () => ({
      initialBitrate: initialBitrateForQuality(initialQuality) || undefined,
      lowLatency,
      lowLatencyInitialBufferMs: lowLatencyInitialBufferMsForFlag(initialBuffer) || undefined,
      networkRecoveryMode: networkRecovery.trim().toLowerCase() === 'none' ? 'none' : undefined,
    }),
    [initialQuality, lowLatency, initialBuffer, networkRecovery],
  );
}
