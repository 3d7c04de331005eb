/*
 * Builds the context that a playlist request carries: the caller's properties plus device fields
 * read at the call, with the connection check passed on as a function so that it runs when called.
 */
import { getNetworkType } from '#app/platform';
import { getKavelDeviceFields, isTabletDevice } from '#app/telemetry';
import type { PortierRequestContext } from './live';

function getIsCellular(): boolean | undefined {
  // An unknown type stays undefined, because false would claim a non-cellular connection.
  const type = getNetworkType();
  return type === undefined || type === 'unknown' ? undefined : type === 'cellular';
}

/**
 * An empty string counts as missing too.
 */
const asText = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** Collects the app and device properties for a playlist request. */
export function buildPortierRequestContext(
  about: Pick<PortierRequestContext, 'appVersion' | 'language' | 'raidId' | 'autoplayed'> = {},
): PortierRequestContext {
  const { device_manufacturer, device_model } = getKavelDeviceFields();
  return {
    ...about,
    getIsCellular,
    device: {
      type: isTabletDevice() ? '5' : '4',
      make: asText(device_manufacturer),
      model: asText(device_model),
      os: 'Android',
    },
  };
}
