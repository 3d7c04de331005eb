import {
  CommonActions,
  getStateFromPath,
  StackActions,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Text } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { lazyComponent } from '#app/components';
import type { AppRoutes, InitialRoute } from '#app/navigation';
import { afterHold } from '#app/platform';
import { AuthProvider, AuthSession, keepPendingLogin, keychainPersistence } from '#app/session';
import { createTestPlatform, installFakeHost, renderWithProviders, TestProviders } from '#test/kit';
import { renderScreen } from '../../../test/kit/navigation';
import { RootShellCrashFallback } from './crash-fallbacks';
import { HOST_THEATRE_EXIT } from './exits';
import { linking } from './linking';
import { RootNavigator } from './root-navigator';
import { withScreenBoundary } from './screen-boundary';
import { resolveThemeColorScheme } from './theme-color-scheme';
import { usePageSessionRotation } from './use-page-session-rotation';

afterEach(() => void vi.restoreAllMocks());

let isBroken = true;
const Fragile = () => {
  if (isBroken) throw new Error('broken');
  return <Text>fine</Text>;
};

/** React logs what a boundary catches. */
const expectCrash = () => {
  isBroken = true;
  vi.spyOn(console, 'error').mockImplementation(() => {});
};

it('withScreenBoundary keeps a crash to its screen and lets the viewer try again', async () => {
  expectCrash();
  const { platform, errors } = createTestPlatform();
  const Screen = withScreenBoundary(Fragile, 'Activity');
  renderScreen(Screen, { name: 'Activity' }, { platform });
  expect(screen.getByTestId('screen-crash-fallback-heading').textContent).toBe("This page didn't load");
  // The first screen has nowhere to go back to.
  expect(screen.queryByTestId('screen-crash-fallback-go-back')).toBeNull();
  expect(errors[0]?.report).toMatchObject({ level: 'error', tags: { vx_component_name: 'Screen:Activity' } });
  isBroken = false;
  fireEvent.click(screen.getByTestId('screen-crash-fallback-retry'));
  await screen.findByText('fine');
});

it('withScreenBoundary re-renders the screen for a new route', () => {
  expectCrash();
  const Screen = withScreenBoundary(Fragile as ComponentType<{ route: { key: string } }>, 'Theatre');
  const { rerender } = renderWithProviders(<Screen route={{ key: 'a' }} />);
  isBroken = false;
  rerender(<Screen route={{ key: 'a' }} />);
  expect(screen.queryByText('fine')).toBeNull();
  rerender(<Screen route={{ key: 'b' }} />);
  screen.getByText('fine');
});

it.each([
  ['the host closes it', true, 0],
  ['the host has no such method', false, 1],
])('withScreenBoundary leaves a crashed theatre through the host: %s', (_, hasMethod, goBacks) => {
  expectCrash();
  const dismissTheatre = vi.fn();
  const openChannel = () => {};
  installFakeHost({ VexoraRNHostNavigation: hasMethod ? { openChannel, dismissTheatre } : { openChannel } });
  const goBack = vi.fn();
  const Screen = withScreenBoundary(
    Fragile as ComponentType<{ navigation: object }>,
    'Theatre',
    HOST_THEATRE_EXIT,
  );
  renderWithProviders(<Screen navigation={{ canGoBack: () => false, goBack }} />);
  fireEvent.click(screen.getByTestId('screen-crash-fallback-go-back'));
  expect([dismissTheatre, goBack].map((call) => call.mock.calls.length)).toEqual([
    Number(hasMethod),
    goBacks,
  ]);
});

it('withScreenBoundary loads the code of a screen again after it failed', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const load = vi.fn(async () => () => <Text>fine</Text>);
  load.mockRejectedValueOnce(new Error('offline'));
  const Screen = withScreenBoundary(lazyComponent(load), 'Activity');
  renderWithProviders(<Screen />);
  fireEvent.click(await screen.findByTestId('screen-crash-fallback-retry'));
  await screen.findByText('fine');
  expect(load).toHaveBeenCalledTimes(2);
});

it('RootShellCrashFallback renders without providers', () => {
  const onRetry = vi.fn();
  render(<RootShellCrashFallback onRetry={onRetry} />);
  fireEvent.click(screen.getByTestId('root-shell-crash-fallback-retry'));
  expect(onRetry).toHaveBeenCalledOnce();
});

it('usePageSessionRotation starts a new page session with every step, and none when a screen is replaced', async () => {
  const { platform } = createTestPlatform();
  const rotatePageSession = vi.fn();
  platform.analytics.rotatePageSession = rotatePageSession;
  const wrapper = ({ children }: { children?: React.ReactNode }) => (
    <TestProviders platform={platform}>{children}</TestProviders>
  );
  const { result } = renderHook(
    () => {
      const container = useNavigationContainerRef<AppRoutes>();
      usePageSessionRotation(container);
      return container;
    },
    { wrapper },
  );
  const container = result.current;
  render(<RootNavigator container={container} initialRoute={{ name: 'Activity' }} />, { wrapper });
  await waitFor(() => expect(container.isReady()).toBe(true));
  const steps = [
    StackActions.push('VideosList'),
    StackActions.replace('PlayerDemo'),
    CommonActions.goBack(),
    // Nothing is left to go back to.
    StackActions.popToTop(),
  ].map((action) => {
    act(() => container.dispatch(action));
    return rotatePageSession.mock.calls.length;
  });
  expect(steps).toEqual([1, 1, 2, 2]);
});

it('RootNavigator: a screen that opens without a touch sends what was held back, and a raid’s change of channel doesn’t', async () => {
  const { result } = renderHook(() => useNavigationContainerRef<AppRoutes>());
  const container = result.current;
  render(<RootNavigator container={container} initialRoute={{ name: 'Activity' }} />, {
    wrapper: TestProviders,
  });
  await waitFor(() => expect(container.isReady()).toBe(true));
  const send = vi.fn();
  afterHold(send);
  act(() => container.dispatch(CommonActions.replaceParams({ raidId: 'r1' })));
  expect(send).not.toHaveBeenCalled();
  act(() => container.dispatch(StackActions.push('VideosList')));
  expect(send).toHaveBeenCalledOnce();
});

it.each<[string, string | null, string, InitialRoute?]>([
  ['reopens a login that an earlier run was waiting for', null, 'Login'],
  ['reopens it in a host’s feed', null, 'Login', { name: 'DiscoveryFeed' }],
  ['reopens it in none of a host’s other surfaces', null, 'Activity', { name: 'Activity' }],
  ['leaves a pending login alone, as the host has signed the viewer in', 'token', 'DiscoveryFeed'],
  ['reopens a pending login once the service has refused the former token', 'stale', 'Login'],
])('RootNavigator %s', async (_, token, expected, initialRoute) => {
  keepPendingLogin({ device_code: 'd', user_code: 'ABCD', verification_uri: '', expires_in: 1800 });
  keychainPersistence(null).save(token);
  const session = new AuthSession(keychainPersistence(null));
  const { result } = renderHook(() => useNavigationContainerRef<AppRoutes>());
  const container = result.current;
  render(<RootNavigator container={container} initialRoute={initialRoute} isRestart />, {
    wrapper: ({ children }) => (
      <TestProviders>
        <AuthProvider session={session} clientId="app" fetchImpl={() => new Promise(() => {})}>
          {children}
        </AuthProvider>
      </TestProviders>
    ),
  });
  await waitFor(() => expect(container.isReady()).toBe(true));
  await act(async () => session.restore(token));
  await act(async () => session.dropRefusedToken('stale'));
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  expect(container.getCurrentRoute()?.name).toBe(expected);
});

it.each([
  ['dark', 'light', 'dark'],
  [undefined, 'light', 'light'],
  ['light', 'dark', 'light'],
  [undefined, null, 'dark'],
])('resolveThemeColorScheme prefers %s over %s', (forced, system, scheme) => {
  expect(resolveThemeColorScheme(forced, system)).toBe(scheme);
});

it.each([
  [
    '/theatre/orla?medium=x&vodTimestamp=5',
    'Theatre',
    { channelLogin: 'orla', medium: 'x', vodTimestamp: 5 },
  ],
  ['/stories?creators=[1]&initialIndex=2', 'StoriesViewer', { creators: [1], initialIndex: 2 }],
  ['/stories?creators=nonsense', 'StoriesViewer', { creators: [] }],
])('the linking of URLs opens %s above the feed', (path, name, params) => {
  const routes = getStateFromPath(path, linking?.config)?.routes;
  expect(routes).toMatchObject([{ name: 'DiscoveryFeed' }, { name, params }]);
});
