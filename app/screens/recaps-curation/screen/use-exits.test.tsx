import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { installFakeHost } from '#test/kit';
import { renderScreen } from '../../../../test/kit/navigation';
import { useExits } from './use-exits';

it('useExits is away when the feed around the screen is hidden, but not in a surface that hides the feed', () => {
  const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: {} });
  let isAway: boolean | undefined;
  function Screen() {
    ({ isAway } = useExits({ vodID: 'v1', refetch: async () => {} } as never));
    return null;
  }
  const { container } = renderScreen(Screen, { name: 'RecapsCuration' });
  const report = (visible: boolean) => act(() => host.emit(HOST_EVENTS.feedVisibility, { visible }));
  const openOver = (name: 'ChannelProfile' | 'DiscoveryFeed') =>
    act(() => container.resetRoot({ index: 1, routes: [{ name }, { name: 'RecapsCuration' }] }));
  report(false);
  expect(isAway).toBe(false);
  openOver('ChannelProfile');
  expect(isAway).toBe(false);
  openOver('DiscoveryFeed');
  expect(isAway).toBe(true);
  report(true);
  expect(isAway).toBe(false);
});
