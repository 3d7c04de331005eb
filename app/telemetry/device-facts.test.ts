/*
 * Checks the device facts that telemetry and ad requests carry, on a faked phone whose window,
 * screen and pixel ratio each test can change. The mocks read the two size variables at call time,
 * so reassigning one acts as a resize or a hidden window. Host modules and device constants are
 * installed per test, which lets the tests cover missing, late and empty answers.
 */
import { Dimensions, PixelRatio } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deviceConstants } from '#app/platform';
import { installFakeHost } from '#test/kit';
import {
  getAdDeviceFields,
  getKavelDeviceFields,
  getTotalMemoryBytes,
  getWindowGeometry,
  KAVEL_DEVICE_FIELD_KEYS,
} from './device-facts';

let window = { width: 360, height: 640 };
let screen = { width: 411, height: 891 };

beforeEach(() => {
  window = { width: 360, height: 640 };
  screen = { width: 411, height: 891 };
  // Each call builds a fresh object, so getWindowGeometry can't recognise an unchanged window by
  // identity here and has to compare the measured sides.
  vi.spyOn(Dimensions, 'get').mockImplementation((of) => ({
    ...(of === 'window' ? window : screen),
    scale: 3,
    fontScale: 1,
  }));
  vi.spyOn(PixelRatio, 'get').mockReturnValue(3);
  vi.useFakeTimers();
});
afterEach(() => void vi.restoreAllMocks());

test("getKavelDeviceFields and getAdDeviceFields read the device's constants", () => {
  deviceConstants.install({ maker: 'Maker', model: 'Phone 9', apiLevel: 35 });
  const fields = getKavelDeviceFields();
  expect(fields).toEqual({
    device_manufacturer: 'Maker',
    device_model: 'Phone 9',
    os_name: 'Android',
    os_version: '35',
    device_os_version: '35',
    device_software: 'android-35',
    system_version: 'android-35',
    device_type: 'android',
    device_diagonal: 6.1,
  });
  // Array equality also checks order: the fields come out in the order of the key list.
  expect(Object.keys(fields)).toEqual(KAVEL_DEVICE_FIELD_KEYS);
  expect(getAdDeviceFields()).toEqual({
    isTablet: false,
    osVersion: '35',
    deviceMake: 'Maker',
    deviceModel: 'Phone 9',
  });
  // The ratio is no part of the diagonal's formula, yet a ratio of 0 withholds the diagonal.
  vi.mocked(PixelRatio.get).mockReturnValue(0);
  expect(getKavelDeviceFields().device_diagonal).toBeUndefined();
});

test('getWindowGeometry: a window that reports nothing has its last size, or the screen’s', () => {
  // No good window has been measured yet, so the screen stands in: 411 × 3 = 1233 and 891 × 3 =
  // 2673.
  window = { width: 0, height: 0 };
  expect(getWindowGeometry()).toEqual({
    app_window_width: 1233,
    app_window_height: 2673,
    orientation: 'portrait',
  });
  window = { width: 640, height: 360 };
  const geometry = getWindowGeometry();
  expect(geometry).toEqual({ app_window_width: 1920, app_window_height: 1080, orientation: 'landscape' });
  // Neither side is usable, so both come from the last good window, 640 by 360. The result is
  // equal, and therefore the very same object.
  window = { width: 0, height: Number.NaN };
  expect(getWindowGeometry()).toBe(geometry);
  vi.mocked(Dimensions.get).mockImplementation(() => {
    throw new Error('no window');
  });
  expect(() => getWindowGeometry()).not.toThrow();
});

test('getAdDeviceFields takes a large screen for a tablet, unless the device says otherwise', () => {
  screen = { width: 1280, height: 800 };
  expect(getAdDeviceFields().isTablet).toBe(true);
  // The device's own false must win over the size, which still says tablet.
  deviceConstants.install({ isTablet: false });
  expect(getAdDeviceFields().isTablet).toBe(false);
});

test('getTotalMemoryBytes asks again a host that is installed late', () => {
  // Without the module the answer stays open, so the host installed next is still asked.
  expect(getTotalMemoryBytes()).toBeUndefined();
  const getTotalMemory = vi.fn(() => 4e9);
  installFakeHost({ VexoraDeviceInfo: { getTotalMemoryBytes: getTotalMemory } });
  expect([getTotalMemoryBytes(), getTotalMemoryBytes()]).toEqual([4e9, 4e9]);
  expect(getTotalMemory).toHaveBeenCalledTimes(1);
});

test('getTotalMemoryBytes asks a host without a value only once', () => {
  // Zero bytes counts as no value, but a real host gave it, so the question is settled at once.
  const getTotalMemory = vi.fn(() => 0);
  installFakeHost({ VexoraDeviceInfo: { getTotalMemoryBytes: getTotalMemory } });
  expect([getTotalMemoryBytes(), getTotalMemoryBytes()]).toEqual([undefined, undefined]);
  expect(getTotalMemory).toHaveBeenCalledTimes(1);
});
