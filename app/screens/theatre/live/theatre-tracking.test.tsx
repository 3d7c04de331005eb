import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { TheatreChannel } from '#app/theatre-session';
import { createTestPlatform, TestProviders } from '#test/kit';
import { resolveTheatreTrackingSource } from './tracking-source';
import { useTheatrePageviewTracking } from './use-theatre-pageview-tracking';

const channel = {
  id: '1',
  roles: { isPartner: true },
  self: { follower: { followedAt: '2026-01-01' } },
  stream: { id: '7', game: { id: '3', name: 'Chess' } },
} as TheatreChannel;
const facts = {
  usingPreload: false,
  preloadedTracking: { streamId: 'ahead' },
  preloadedChannelId: '1',
  entryGame: { game: 'Art', gameId: '4' },
  isEncrypted: false,
  channel,
};

it('resolveTheatreTrackingSource tracks the stream from the channel’s data, and from the preload until then', () => {
  expect(resolveTheatreTrackingSource(facts)).toMatchObject({
    streamId: '7',
    game: 'Chess',
    isFollowing: true,
  });
  expect(resolveTheatreTrackingSource({ ...facts, usingPreload: true })).toEqual({
    channelId: '1',
    streamId: 'ahead',
    game: 'Art',
    gameId: '4',
    isEncrypted: false,
  });
  expect(resolveTheatreTrackingSource({ ...facts, channel: null })).toMatchObject({
    game: 'Art',
    isFollowing: false,
    streamId: undefined,
  });
});

it('useTheatrePageviewTracking tracks one page view per channel, once its data has settled and the viewer is there', () => {
  const { platform, events } = createTestPlatform();
  const page = { channelLogin: 'orla', theme: 'dark', settled: false, isInFront: true };
  const { rerender } = renderHook(useTheatrePageviewTracking, {
    initialProps: page,
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  expect(events).toEqual([]);
  for (const game of ['Chess', 'Art']) rerender({ ...page, settled: true, game } as typeof page);
  const next = { ...page, settled: true, channelLogin: 'pax' };
  rerender({ ...next, isInFront: false });
  expect(events).toHaveLength(1);
  rerender(next);
  expect(events.map(({ properties }) => [properties.channel, properties.game])).toEqual([
    ['orla', 'Chess'],
    ['pax', undefined],
  ]);
  expect(events[0]?.properties).toMatchObject({ page: 'TheatrePage', destination: 'theater' });
});
