import Bowser from 'bowser';

type DeviceOS = 'IOS' | 'ANDROID' | 'WINDOWS' | 'MACOS' | 'LINUX' | 'CHROMEOS' | 'OTHER';

/** The viewer's device, described in the GraphQL schema's enum values. */
export interface DeviceInfo {
  deviceType: 'MOBILE' | 'DESKTOP';
  deviceOS: DeviceOS;
  /** The app that opened this page in the browser, for a web checkout. */
  platformOrigin: 'IOS' | 'ANDROID' | undefined;
}

const OS_NAMES: readonly [RegExp, DeviceOS][] = [
  [/^ios$/, 'IOS'],
  [/^android/, 'ANDROID'],
  [/^windows/, 'WINDOWS'],
  [/^mac ?os$/, 'MACOS'],
  [/^linux$/, 'LINUX'],
  [/^(chromium|chrome) os$/, 'CHROMEOS'],
];

// The parser throws on an empty user agent.
const parseUserAgent = () => Bowser.getParser(navigator.userAgent || 'unknown', true);

export function getDeviceOS(): DeviceOS {
  const name = parseUserAgent().getOSName(true);
  return OS_NAMES.find(([pattern]) => pattern.test(name))?.[1] ?? 'OTHER';
}

export function getDeviceInfo(): DeviceInfo {
  const type = parseUserAgent().getPlatformType(true);
  const origin = new URLSearchParams(location.search).get('platform_origin')?.toUpperCase();
  return {
    deviceType: type === 'mobile' || type === 'tablet' ? 'MOBILE' : 'DESKTOP',
    deviceOS: getDeviceOS(),
    platformOrigin: origin === 'IOS' || origin === 'ANDROID' ? origin : undefined,
  };
}
