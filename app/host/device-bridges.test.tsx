/*
 * Checks how the app's wrappers around device and host features behave when the host is missing,
 * comes late, throws or answers with the wrong type. Host modules come from `installFakeHost`,
 * from an emitter or as objects passed to the wrapper. Where an answer depends on the app leaving
 * and returning, a manual lifecycle is installed first and moved by hand. Some of the wrappers are
 * shared objects, so what a test sets on them isn't undone here.
 */
import { act, renderHook } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { consumeAppLaunch, createManualLifecycle, lifecycle } from '#app/platform';
import { installFakeHost } from '#test/kit';
import {
  audioOnlyMode,
  chatOnlyMode,
  createAppStateVisibilitySource,
  createFeedAutoplayExperimentController,
  createHostEmitter,
  createHostVisibility,
  createPreviewOtaNativeController,
  formatClockTime,
  getUses24HourClock,
  HOST_EVENTS,
  isPreviewOtaAuthenticationFailure,
  openLegalLink,
  useUses24HourClock,
} from '.';

it('createAppStateVisibilitySource counts an app under a system dialog as visible', () => {
  const app = createManualLifecycle('inactive');
  lifecycle.install(app);
  const source = createAppStateVisibilitySource();
  // The list starts with the state before any event, "inactive", which has to read as visible.
  const seen = [source.getIsVisible()];
  const unsubscribe = source.subscribe((isVisible) => seen.push(isVisible));
  app.moveTo('background');
  app.moveTo('active');
  unsubscribe();
  // Comes after unsubscribing, so it must not add a fourth entry.
  app.moveTo('background');
  expect(seen).toEqual([true, false, true]);
});

it('createHostVisibility follows the feed of the host, and remembers that the viewer left during the launch', () => {
  const events = createHostEmitter();
  const visibility = createHostVisibility(events);
  const heard = vi.fn();
  expect([visibility.isAvailable, visibility.getIsVisible()]).toEqual([true, true]);
  visibility.subscribe(heard);
  events.emit(HOST_EVENTS.feedVisibility, { visible: false });
  events.emit(HOST_EVENTS.feedVisibility, { visible: true });
  expect(heard.mock.calls).toEqual([[false], [true]]);
  // The feed is visible again by now: the loss is remembered, not read from the current state.
  expect(visibility.hasLostVisibilityDuringLaunch()).toBe(true);
  consumeAppLaunch();
  expect(visibility.hasLostVisibilityDuringLaunch()).toBe(false);
});

it('createHostVisibility attaches to a host that comes after the first look', () => {
  const visibility = createHostVisibility();
  expect(visibility.isAvailable).toBe(false);
  // An empty module is enough, since availability hangs on the module and not on its methods. It
  // is read afresh, as the same object changes its answer.
  installFakeHost({ VexoraRNHostNavigation: {} });
  expect(visibility.isAvailable).toBe(true);
});

it('createFeedAutoplayExperimentController survives host errors and invalid values', () => {
  const broken = () => {
    throw new Error('broken');
  };
  const controller = (bytes: unknown) =>
    createFeedAutoplayExperimentController({
      // A value outside the setting's type; the cast only gets it past the compiler. It must come
      // out as undefined.
      getAutoplaySetting: () => 'sometimes' as never,
      getAutoplayOverridden: broken,
      setAutoplayExperimentTreatment: broken,
      getDeviceMemoryBytes: () => bytes as number,
      subscribe: broken,
    });
  // One byte more than 4 × 1024³. The expected 5 shows that the size is rounded up, not to the
  // nearest gigabyte.
  const host = controller(4294967297);
  host.setTreatment(true);
  // Even when the host's `subscribe` throws, the caller must get something whose `remove` can be
  // called.
  host.subscribe(() => {}).remove();
  expect([host.getAutoplaySetting(), host.getOverridden(), host.getDeviceMemoryGb()]).toEqual([
    undefined,
    false,
    5,
  ]);
  // Zero, negative, not a number, and a numeric string: each counts as unknown, and the string
  // isn't converted.
  expect([0, -1, Number.NaN, '4'].map((bytes) => controller(bytes).getDeviceMemoryGb())).toEqual(
    Array(4).fill(undefined),
  );
  // Without a host the stub answers "on" and 4, unlike a host with invalid values, which gives
  // undefined.
  const stub = createFeedAutoplayExperimentController();
  expect([stub.isStub, stub.getAutoplaySetting(), stub.getDeviceMemoryGb()]).toEqual([true, 'on', 4]);
});

it('createPreviewOtaNativeController fetches only through a host that can, and knows a refused login', async () => {
  // The member exists but can't be called, so the controller counts as a stub and its fetch
  // rejects.
  const controller = createPreviewOtaNativeController({ fetchPreviewJson: 'no function' });
  expect(controller.isStub).toBe(true);
  await expect(controller.fetchPreviewJson('u')).rejects.toThrow('PREVIEW_OTA_UNAVAILABLE');
  const code = 'PREVIEW_OTA_AUTHENTICATION_FAILED';
  expect(isPreviewOtaAuthenticationFailure(Object.assign(new Error(), { code }))).toBe(true);
  // Here the code is only inherited from the prototype, which isn't enough.
  expect(isPreviewOtaAuthenticationFailure(Object.create({ code }))).toBe(false);
  expect(isPreviewOtaAuthenticationFailure(null)).toBe(false);
});

it('useUses24HourClock follows the system’s clock while a screen shows it', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  // The fake host reads this variable on each call, so assigning to it changes the host's next
  // answer. Null gives no answer, and the clock then falls back to 24 hours.
  let answer: boolean | null = null;
  installFakeHost({ VexoraSystemPrefs: { uses24HourClock: () => answer } });
  const { result, unmount } = renderHook(useUses24HourClock);
  expect(result.current).toBe(true);
  answer = false;
  // While a screen shows the clock, the earlier answer is kept, so the host's new one isn't seen
  // yet.
  expect(getUses24HourClock()).toBe(true);
  // The return to the foreground makes the clock ask again; `act` applies the render that follows.
  act(() => {
    app.moveTo('background');
    app.moveTo('active');
  });
  expect([result.current, getUses24HourClock()]).toEqual([false, false]);
  unmount();
  answer = true;
  // With no screen left, the host is asked directly, without any change of the lifecycle.
  expect(getUses24HourClock()).toBe(true);
});

// The rows cover the dropped and the kept day period, a locale's own digits, and the leading zero
// of the 24-hour clock, with midnight as 00 and not 24. `\s` also matches a no-break space before
// "PM".
it.each([
  ['en', 21, false, {}, '9:05'],
  ['en', 21, false, { keepDayPeriod: true }, /^9:05\sPM$/],
  ['ko', 21, false, {}, '9:05'],
  ['ar-EG', 21, false, {}, '٩:٠٥'],
  ['en', 21, true, {}, '21:05'],
  ['en', 9, true, {}, '09:05'],
  ['en', 0, true, {}, '00:05'],
])('formatClockTime writes a time of day in %s: %i:05', (locale, hour, is24Hour, options, expected) => {
  // UTC keeps the hour of the row, whatever the time zone of the machine.
  const intl = createIntl({ locale, timeZone: 'UTC', onError() {} });
  const text = formatClockTime(Date.UTC(2025, 0, 1, hour, 5), intl, is24Hour, options);
  // A plain string would match any part of the text, so "9:05" would accept "09:05" or "9:05 PM".
  // The anchors demand the whole text.
  expect(text).toMatch(typeof expected === 'string' ? new RegExp(`^${expected}$`) : expected);
});

it('openLegalLink opens a legal page in the app, else outside', () => {
  // It rejects to show that `openLegalLink` handles the failure; an unhandled rejection would fail
  // the run.
  const outside = vi.fn(() => Promise.reject(new Error('no browser')));
  openLegalLink('https://a.example', 'Terms', outside);
  const openInAppWebView = vi.fn(() => true);
  installFakeHost({ VexoraRNInAppWebView: { openInAppWebView } });
  openLegalLink('https://b.example', 'Terms', outside);
  expect(outside.mock.calls).toEqual([['https://a.example']]);
  expect(openInAppWebView).toHaveBeenCalledWith({ url: 'https://b.example', toolbarTitle: 'Terms' });
});

it.each([
  ['VexoraRNAudioOnlyMode', audioOnlyMode],
  ['VexoraRNChatOnlyMode', chatOnlyMode],
])('%s: counts as set before the host has taken the change', (name, mode) => {
  const setEnabled = vi.fn();
  // This host goes on answering false, so the `true` expected below can only come from the mode's
  // own record of the change.
  installFakeHost({ [name]: { isEnabled: () => false, setEnabled } });
  const onChange = vi.fn();
  mode.subscribe(onChange);
  mode.setEnabled(true);
  expect(mode.isEnabled()).toBe(true);
  expect(onChange).toHaveBeenCalledOnce();
  expect(setEnabled).toHaveBeenCalledExactlyOnceWith(true);
});
