/*
 * Covers the path of an error from a crashed React subtree or a failed GraphQL operation to the
 * crash reporter and analytics. The reporting tests call the functions directly with recording or
 * throwing sinks. The boundary tests render a component that crashes while a shared flag is set,
 * then clear the flag and check what brings the subtree back: the viewer's retry, a changed key,
 * or time.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { inspectCrashUiState } from '../crash';
import { ErrorBoundary, parseCrashingComponent, reportErrorToSentryAndKavel, reportGqlFailure } from '.';

/**
 * Keeps expected crashes out of the output, and records the calls for the test of throwing sinks.
 */
const consoleError = vi.spyOn(console, 'error').mockImplementation(() => {});

// Clears only the recorded calls; the silent implementation stays.
beforeEach(() => void consoleError.mockClear());

test('reportErrorToSentryAndKavel sends a warning to crash reports alone, and worse to analytics too', () => {
  const { platform, errors, events } = createTestPlatform();
  const error = new Error('x');
  for (const level of ['warning', 'error', 'fatal'] as const) {
    reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, {
      level,
      componentName: 'ChestArt',
      tags: { vx_component_name: 'other', vx_reason: 'r' },
      additionalInfo: { n: 1 },
    });
  }
  // The component name is written after the caller's tags, so "ChestArt" replaces "other".
  expect(errors.map(({ report }) => report)).toEqual(
    ['warning', 'error', 'fatal'].map((level) => ({
      level,
      tags: { vx_component_name: 'ChestArt', vx_reason: 'r' },
      extra: { n: 1 },
    })),
  );
  // Two events for three reports: the warning never reached analytics.
  expect(events.map(({ properties }) => properties.isFatal)).toEqual([false, true]);
});

test('reportErrorToSentryAndKavel ignores cancelled work, and requests that the phone cut in the background', () => {
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  const { platform, errors, events } = createTestPlatform();
  const report = (error: Error) =>
    reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, { level: 'error' });
  // The counter is compared with its earlier value, so it needn't start at 0.
  const before = inspectCrashUiState().values.jsErrors;
  // Aborted work is ignored before the phone has moved to the background.
  report(new DOMException('stopped', 'AbortError'));
  phone.moveTo('background');
  report(new TypeError('Network request failed'));
  expect([errors, events]).toEqual([[], []]);
  expect(inspectCrashUiState().values.jsErrors).toBe(before);

  // A programming error counts even in the background. With the network failure in the foreground,
  // that makes the two expected reports.
  report(new TypeError('x is not a function'));
  phone.moveTo('active');
  report(new TypeError('Network request failed'));
  expect(errors).toHaveLength(2);
});

test('reportErrorToSentryAndKavel logs each throwing sink once, and neither stops the other', () => {
  const { platform } = createTestPlatform();
  // One mock serves as both sinks, so its count covers both.
  const fail = vi.fn(() => {
    throw new Error('sink');
  });
  const analytics = { ...platform.analytics, trackClientError: fail };
  for (let turn = 0; turn < 2; turn++) {
    reportErrorToSentryAndKavel({ report: fail }, analytics, new Error('x'), { level: 'error' });
  }
  // Two turns with two sinks give four calls: a sink that threw is still tried the next time, only
  // its log line is held back.
  expect(fail).toHaveBeenCalledTimes(4);
  expect(consoleError.mock.calls.map(([message]) => message)).toEqual([
    'reportErrorToSentryAndKavel: Sentry sink threw',
    'reportErrorToSentryAndKavel: Kavel sink threw',
  ]);
});

test('reportGqlFailure tags a failed operation with its name and surface', () => {
  const report = vi.fn();
  const error = new Error('offline');
  reportGqlFailure(report, error, { operation: 'BatchGetWatchStreaks', surface: 'feed', isExpected: true });
  expect(report).toHaveBeenCalledWith(error, {
    level: 'error',
    isExpected: true,
    tags: { vx_error_type: 'gql-network', vx_operation: 'BatchGetWatchStreaks', vx_surface: 'feed' },
  });
});

// The first stack shows what is passed over: "Unknown", then a one-letter name, so the third frame
// is the answer.
test.each([
  ['\n    at Unknown (a.js:1:1)\n    at T (a.js:2:1)\n    at ChatRow (a.js:3:1)\n    at App', 'ChatRow'],
  ['\n    in Sheet.Body (created by X)', 'Sheet.Body'],
  ['', undefined],
  [null, undefined],
])('parseCrashingComponent of %j is %s', (stack, name) => {
  expect(parseCrashingComponent(stack)).toBe(name);
});

/**
 * Shared by the boundary tests, which flip it to heal the component between renders. Each sets it
 * to true first, because the test before may have left it false.
 */
let isBroken = true;

function Fragile() {
  if (isBroken) throw new Error('broken');
  return <Text>fine</Text>;
}

test('ErrorBoundary lets the viewer retry a failed subtree', () => {
  isBroken = true;
  const { platform, errors } = createTestPlatform();
  renderWithProviders(
    <ErrorBoundary name="TheatreSheets" renderFallback={(retry) => <Text onPress={retry}>again</Text>}>
      <Fragile />
    </ErrorBoundary>,
    { platform },
  );
  const again = () => fireEvent.click(screen.getByText('again'));
  again();
  again();
  const retryCounts = () => errors.map(({ report }) => report.tags?.vx_retry_count);
  // The first crash has no count, as the tag is only added above 0; the two failed retries are
  // then numbered.
  expect(retryCounts()).toEqual([undefined, '1', '2']);
  expect(errors[0]?.report).toMatchObject({
    level: 'error',
    tags: { vx_component_name: 'TheatreSheets', vx_crashing_component: 'Fragile' },
    mechanism: { handled: true },
    fingerprint: ['{{ default }}', 'TheatreSheets'],
  });

  // Healing alone changes nothing on screen, since the boundary keeps its fallback until a retry.
  isBroken = false;
  again();
  expect(screen.getByText('fine')).toBeTruthy();
});

test('ErrorBoundary clears an error for new reset keys, not for the same ones', () => {
  isBroken = true;
  // Every call passes a new array, so the keys must be compared one by one. NaN is included
  // because `===` would call it changed each time.
  const tree = (keys: unknown[]) => (
    <ErrorBoundary fallback={<Text>sorry</Text>} resetKeys={keys}>
      <Fragile />
    </ErrorBoundary>
  );
  // The boundary also works outside the platform provider.
  const { rerender } = render(tree([Number.NaN, 1]));
  // The component would render now, but equal keys must not trigger a retry.
  isBroken = false;
  rerender(tree([Number.NaN, 1]));
  expect(screen.getByText('sorry')).toBeTruthy();
  rerender(tree([Number.NaN, 2]));
  expect(screen.getByText('fine')).toBeTruthy();
});

test('ErrorBoundary brings back by itself what has no button to retry', () => {
  vi.useFakeTimers();
  isBroken = true;
  const { platform, errors } = createTestPlatform();
  renderWithProviders(
    <ErrorBoundary name="FeedSound">
      <Fragile />
    </ErrorBoundary>,
    { platform },
  );
  // Moves in one-second steps, each in its own act, so that React can render a retry and the
  // boundary can set its next timer before time goes on.
  const wait = (seconds: number) => {
    for (let second = 0; second < seconds; second++) act(() => void vi.advanceTimersByTime(1000));
    return errors.length;
  };
  const failures = wait(60);
  // The first failure is the initial crash, so the first minute holds one retry fewer than
  // failures. The second minute must have fewer still.
  expect(failures).toBeGreaterThan(2);
  // The pauses grow.
  expect(wait(60) - failures).toBeLessThan(failures - 1);
  isBroken = false;
  // Ten minutes is the cap on a pause, so the next retry falls due however far the pauses have
  // grown.
  act(() => void vi.advanceTimersByTime(600_000));
  expect(screen.getByText('fine')).toBeTruthy();
});
