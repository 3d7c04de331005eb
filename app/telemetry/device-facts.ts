/*
 * Gathers what telemetry and ad requests say of the device: its constants, screen diagonal, window
 * geometry, tablet verdict and memory. Sizes, pixel ratio and the host's memory figure are read
 * through a helper that turns a throw into undefined, and are then checked to be positive and
 * finite. Module variables keep the last good window, the last geometry, the tablet verdict and
 * the memory answer, so later calls can reuse them or fall back on them.
 */
import { Dimensions, PixelRatio } from 'react-native';
import { bindHostDeviceInfo } from '#app/host';
import { clock, deviceConstants } from '#app/platform';

interface Size {
  width: number;
  height: number;
}

/**
 * The envelope's device fields. Senders strip these from their own properties, so that the envelope's values
 * win.
 */
export const KAVEL_DEVICE_FIELD_KEYS = [
  'device_manufacturer',
  'device_model',
  'os_name',
  'os_version',
  'device_os_version',
  'device_software',
  'system_version',
  'device_type',
  'device_diagonal',
] as const;

export type KavelDeviceFields = Partial<
  Record<(typeof KAVEL_DEVICE_FIELD_KEYS)[number], string | number | undefined>
>;

/**
 * Compared with the screen's shorter side, so rotation doesn't change the verdict.
 */
const TABLET_MIN_WIDTH = 600;
/**
 * Android's density-independent pixel, the unit of these sizes, is nominally 1/160 of an inch.
 */
const UNITS_PER_INCH = 160;

/**
 * Callers can't tell a throw from a read that returned undefined; both mean that there is no
 * value.
 */
const attempt = <T>(read: () => T): T | undefined => {
  try {
    return read();
  } catch {
    return undefined;
  }
};

/**
 * Refuses 0, negatives, NaN and Infinity. It also vets the pixel ratio and the memory figure, not
 * just lengths.
 */
const isSize = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value > 0;

/**
 * Passes on whatever sides it gets, even 0 or NaN; callers check them with isSize.
 */
const readSize = (of: 'window' | 'screen'): Size | undefined => attempt(() => Dimensions.get(of));

/** The screen's diagonal in inches. */
function getScreenDiagonal(): number | undefined {
  const screen = readSize('screen');
  // The pixel ratio only serves as a probe here: if it throws or is 0, the screen's numbers aren't
  // used either.
  if (!screen || !attempt(() => PixelRatio.get()) || !isSize(screen.width) || !isSize(screen.height)) {
    return undefined;
  }
  // Rounded to one decimal: 411 by 891 gives about 981.2 units, which is 6.13 inches, so 6.1.
  return Math.round((Math.hypot(screen.width, screen.height) / UNITS_PER_INCH) * 10) / 10;
}

export function getKavelDeviceFields(): KavelDeviceFields {
  const { maker, model, osRelease, apiLevel } = deviceConstants();
  // The release name wins over the API level. With only apiLevel 35, the version is "35" and the
  // software "android-35".
  const version = osRelease ?? apiLevel?.toString();
  const software = apiLevel === undefined ? undefined : `android-${apiLevel}`;
  return {
    device_manufacturer: maker,
    device_model: model,
    os_name: 'Android',
    os_version: version,
    device_os_version: version,
    device_software: software,
    system_version: software,
    device_type: 'android',
    device_diagonal: getScreenDiagonal(),
  };
}

/**
 * A side that can't be measured is left out, and the orientation needs both sides.
 */
export interface WindowGeometry {
  /** The window's width in physical pixels. */
  app_window_width?: number;
  app_window_height?: number;
  orientation?: 'landscape' | 'portrait';
}

let lastGoodWindow: Size | undefined;
let lastGeometry: Readonly<WindowGeometry> = {};

/** The window's size and orientation. Returns the same object while nothing has changed. */
export function getWindowGeometry(): Readonly<WindowGeometry> {
  const window = readSize('window');
  // React Native creates a new object when the size changes.
  if (window && window === lastGoodWindow) return lastGeometry;
  // A window that is being hidden reports 0 by 0.
  if (window && isSize(window.width) && isSize(window.height)) lastGoodWindow = window;
  // A ratio of 0 fails isSize below, so a failed read leaves both sides unmeasured.
  const ratio = attempt(() => PixelRatio.get()) ?? 0;
  // Each side falls back on its own: the current window, then the last good window, then the
  // screen.
  const measure = (side: keyof Size): number | undefined => {
    let size = isSize(window?.[side]) ? window[side] : lastGoodWindow?.[side];
    if (!isSize(size)) size = readSize('screen')?.[side];
    // At least 1, so a tiny side can't round to 0 and be dropped by the truthiness checks below.
    return isSize(size) && isSize(ratio) ? Math.max(1, Math.round(size * ratio)) : undefined;
  };
  const width = measure('width');
  const height = measure('height');
  // The old object is kept while both sides are equal, since callers may compare by identity. A
  // square window counts as portrait.
  if (width !== lastGeometry.app_window_width || height !== lastGeometry.app_window_height) {
    lastGeometry = {
      ...(width && { app_window_width: width }),
      ...(height && { app_window_height: height }),
      ...(width && height && { orientation: width > height ? 'landscape' : 'portrait' }),
    };
  }
  return lastGeometry;
}

let isTabletBySize: boolean | undefined;

export function isTabletDevice(): boolean {
  // An explicit false from the device counts as an answer, and it is asked before the cached
  // verdict.
  const told = deviceConstants().isTablet ?? isTabletBySize;
  if (told !== undefined) return told;
  const screen = readSize('screen');
  // This false isn't cached, so a later call can still measure a screen that wasn't ready.
  if (!screen || !isSize(screen.width) || !isSize(screen.height)) return false;
  // 1280 by 800 has a shorter side of 800 and is a tablet; 411 by 891 is not.
  isTabletBySize = Math.min(screen.width, screen.height) >= TABLET_MIN_WIDTH;
  return isTabletBySize;
}

/** What ad requests say of the device. */
export function getAdDeviceFields() {
  // Ad fields are strings even when unknown. Unlike the envelope, the version here ignores
  // osRelease and uses the API level alone.
  const { maker = '', model = '', apiLevel } = deviceConstants();
  return {
    isTablet: isTabletDevice(),
    osVersion: apiLevel?.toString() ?? '',
    deviceMake: maker,
    deviceModel: model,
  };
}

const MEMORY_RETRY_WINDOW_MS = 10_000;

/**
 * Once isSettled is true the host isn't asked again; bytes stays absent if no value was found.
 */
let totalMemory: { isSettled: boolean; bytes?: number; firstFailureAt?: number } = { isSettled: false };

/**
 * The device's memory; undefined when the host can't tell. A host that lacks the module is asked again for a few
 * seconds.
 */
export function getTotalMemoryBytes(): number | undefined {
  if (totalMemory.isSettled) return totalMemory.bytes;
  const host = bindHostDeviceInfo();
  const bytes = attempt(() => host.getTotalMemoryBytes());
  if (isSize(bytes)) {
    totalMemory = { isSettled: true, bytes };
    return bytes;
  }
  const now = clock().now();
  // On the first failure this is now, so the elapsed time starts at 0; later failures keep the
  // first time.
  const { firstFailureAt = now } = totalMemory;
  // A real host without a value settles at once. A stub stays open: after a first failure at 1,000
  // ms, a call at 10,999 ms may still be followed by another, and one at 11,000 ms settles it.
  totalMemory = {
    isSettled: !host.isStub || now - firstFailureAt >= MEMORY_RETRY_WINDOW_MS,
    firstFailureAt,
  };
  return undefined;
}
