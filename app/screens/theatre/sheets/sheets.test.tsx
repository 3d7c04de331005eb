import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { ErrorBoundary } from '#app/telemetry';
import {
  ChannelProvider,
  type TheatreStore,
  TheatreStoreProvider,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { CHANNEL, OTHER_CHANNEL, renderWithProviders, testChannel, userOf } from '#test/kit';
import { renderScreen } from '../../../../test/kit/navigation';
import { SheetsCrashReset } from './crash-reset';
import { TheatreSheets } from './host';
import { lazySheet } from './lazy-sheet';
import { useOpenChannel } from './use-open-channel';

it('lazySheet loads on the first open; after a failed load all sheets close and the next open retries', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const load = vi
    .fn(async () => () => <Text>Settings</Text>)
    .mockRejectedValueOnce(new Error('The chunk failed to load'));
  const Sheet = lazySheet((state) => state.settingsOpen, load);
  let store!: TheatreStore;
  function Host() {
    store = useTheatreStoreApi();
    return (
      <ErrorBoundary renderFallback={(retry) => <SheetsCrashReset onNextOpen={retry} />}>
        <Sheet />
      </ErrorBoundary>
    );
  }
  renderWithProviders(
    <TheatreStoreProvider>
      <Host />
    </TheatreStoreProvider>,
  );
  expect(load).not.toHaveBeenCalled();

  await act(async () => store.getState().setSettingsOpen(true));
  expect(store.getState().settingsOpen).toBe(false);

  await act(async () => store.getState().setSettingsOpen(true));
  expect(screen.getByText('Settings')).toBeDefined();
});

it('SheetsCrashReset closes the screen’s own sheet, and wakes only when that opens again', () => {
  const [onNextOpen, close] = [vi.fn(), vi.fn()];
  const tree = (isOpen: boolean) => (
    <TheatreStoreProvider>
      <SheetsCrashReset onNextOpen={onNextOpen} screenSheet={{ isOpen, close }} />
    </TheatreStoreProvider>
  );
  const { rerender } = render(tree(true));
  rerender(tree(false));
  expect([close.mock.calls.length, onNextOpen.mock.calls.length]).toEqual([1, 0]);
  rerender(tree(true));
  expect(onNextOpen).toHaveBeenCalledOnce();
});

it('useOpenChannel opens a channel that a sheet lists, and plays it, but leaves the one that is open alone', () => {
  let store!: TheatreStore;
  function Sheet() {
    store = useTheatreStoreApi();
    const openChannel = useOpenChannel();
    return [CHANNEL, OTHER_CHANNEL].map(({ login }) => (
      <Text key={login} onPress={() => openChannel(login)}>
        {login}
      </Text>
    ));
  }
  const Theatre = () => (
    <TheatreStoreProvider>
      <ChannelProvider value={testChannel()}>
        <Sheet />
      </ChannelProvider>
    </TheatreStoreProvider>
  );
  const { currentRoute } = renderScreen(Theatre, { name: 'Theatre' });
  act(() => store.getState().setIsPlaying(false));
  act(() => screen.getByText(CHANNEL.login).click());
  expect([currentRoute().params, store.getState().isPlaying]).toEqual([undefined, false]);
  act(() => screen.getByText(OTHER_CHANNEL.login).click());
  expect([currentRoute().params, store.getState().isPlaying]).toEqual([
    { channelLogin: OTHER_CHANNEL.login },
    true,
  ]);
});

it('TheatreSheets closes an open sheet when the channel changes, and only then', async () => {
  let store!: TheatreStore;
  function Host() {
    store = useTheatreStoreApi();
    return <TheatreSheets chatMode="column_chat" />;
  }
  const theatreOf = (login: string) => (
    <TheatreStoreProvider>
      <ChannelProvider value={testChannel(userOf(login))}>
        <Host />
      </ChannelProvider>
    </TheatreStoreProvider>
  );
  const { rerender } = renderWithProviders(theatreOf('orla'));
  act(() => store.getState().setShareOpen(true));
  await act(() => vi.dynamicImportSettled());
  await screen.findByText('Share Orla');
  rerender(theatreOf('orla'));
  expect(store.getState().anySheetOpen).toBe(true);
  rerender(theatreOf('kestrel'));
  expect(store.getState().anySheetOpen).toBe(false);
});
