import { act, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { VideoCardNode } from '#app/screens/shared/media-cards/videos';
import { AuthSession } from '#app/session';
import { createTestGraphQLClient, createTestPlatform, renderHookWithProviders } from '#test/kit';
import { videosListGridGeometry } from './geometry';
import { useVideosListTracking } from './tracking';
import { useVideosListVideos } from './use-videos-list-videos';

it.each([
  [390, 844, 1, 374],
  [800, 400, 2, 388],
  [1000, 500, 3, 968 / 3],
  [1024, 1366, 2, 500],
  [1366, 1024, 3, 1334 / 3],
])('videosListGridGeometry(%d, %d) has %d columns', (width, height, columns, cardWidth) => {
  expect(videosListGridGeometry(width, height)).toEqual({ columns, cardWidth });
});

it('useVideosListTracking tracks one display for a video, and its click under the same id', () => {
  const { platform } = createTestPlatform();
  const track = vi.spyOn(platform.analytics, 'track');
  const open = vi.fn();
  const { result } = renderHookWithProviders(() => useVideosListTracking(open, { categoryId: '3' }, 2), {
    platform,
  });
  const item = { id: 'v7', owner: { id: '900' } } as VideoCardNode;
  const report = { viewableItems: [{ item: [item], index: 2, isViewable: true, key: item.id }] };
  result.current.onViewableItemsChanged(report);
  result.current.onViewableItemsChanged(report);
  result.current.onCardPress(item, 4);

  const shown = track.mock.calls[0]?.[1];
  expect(shown).toMatchObject({ vod_id: null, game_id: 3, channel_id: '900', item_position: 4 });
  expect(track.mock.calls).toEqual([
    ['item_display', shown],
    ['item_click', { ...shown, component: 'video_thumbnail' }],
  ]);
  expect(open).toHaveBeenCalledWith(item);
});

const blank = {
  previewThumbnailURL: null,
  videoTitle: null,
  lengthSeconds: null,
  videoViewCount: null,
  publishedAt: null,
  game: null,
  owner: null,
  self: null,
};

it('useVideosListVideos joins a channel’s pages, survives a failed one, and starts over only on a pull', async () => {
  let isDown = false;
  let firstPage = ['a', 'b'];
  const { client, asked } = createTestGraphQLClient({
    VideosListVideos: ({ cursor }: { cursor?: string }) => {
      if (isDown) return { errors: [{ message: 'service error' }] };
      const edges = (cursor ? ['b', 'c'] : firstPage).map((id) => ({
        cursor: id,
        node: { __typename: 'Video', id, ...blank },
      }));
      const listVideos = { __typename: 'VideoConnection', edges, pageInfo: { hasNextPage: !cursor } };
      return { channel: { __typename: 'User', id: '900', listVideos } };
    },
  });
  const onError = vi.fn();
  const { result } = renderHookWithProviders(
    () => useVideosListVideos({ channelID: '900', categorySlug: 'chess' }, 'UPLOAD', onError),
    { graphql: client },
  );
  const expectIds = (ids: string) =>
    waitFor(() => expect(result.current.videos.map(({ id }) => id).join('')).toBe(ids));
  await expectIds('ab');
  expect(asked[0]?.variables).toEqual({
    channelID: '900',
    loadChannel: true,
    loadCategory: false,
    limit: 20,
    sort: 'VIEWS',
    types: ['UPLOAD'],
  });

  isDown = true;
  await act(async () => result.current.loadMore());
  await waitFor(() => expect(onError).toHaveBeenCalledOnce());
  isDown = false;
  await act(async () => result.current.loadMore());
  await expectIds('abc');
  firstPage = ['new', 'a', 'b'];
  await act(async () => void (await result.current.refresh()));
  await expectIds('newabc');
  await act(async () => result.current.onRefresh());
  await expectIds('newab');
});

const videoOf = (id: string, ownerId: string) => ({
  cursor: id,
  node: {
    __typename: 'Video',
    ...blank,
    id,
    owner: { __typename: 'User', id: ownerId, login: ownerId, displayName: ownerId, profileImageURL: null },
  },
});
const BLOCKED = {
  BlockedUsers: {
    currentUser: { __typename: 'User', id: '1', blockedUsers: [{ __typename: 'User', id: '900' }] },
  },
};
const signedIn = () => new AuthSession({ load: () => 'token', save() {} });

it('useVideosListVideos reads past pages that are full of blocked channels', async () => {
  const pages = ['900', '900', '901', '900', '900', '902'];
  const { client } = createTestGraphQLClient({
    ...BLOCKED,
    VideosListVideos: ({ cursor = '0' }: { cursor?: string }) => {
      const next = Number(cursor) + 1;
      const edges = [videoOf(String(next), pages[Number(cursor)] ?? '')];
      const listVideos = {
        __typename: 'VideoConnection',
        edges,
        pageInfo: { hasNextPage: next < pages.length },
      };
      return { game: { __typename: 'Game', id: '7', listVideos } };
    },
  });
  const { result } = renderHookWithProviders(
    () => useVideosListVideos({ categorySlug: 'chess' }, 'UPLOAD', vi.fn()),
    { graphql: client, session: signedIn() },
  );
  const expectIds = (ids: string) =>
    waitFor(() => expect(result.current.videos.map(({ id }) => id).join('')).toBe(ids));
  await expectIds('3');
  await waitFor(() => expect(result.current.initialLoading).toBe(false));
  await act(async () => result.current.loadMore());
  await expectIds('36');
});

it.each([
  ['a category', ['other'], { categorySlug: 'chess' }],
  ['a blocked channel', ['blocked', 'other'], { channelID: '900' }],
])('useVideosListVideos: the list of %s holds %j', async (_list, ids, key) => {
  const owners = { blocked: '900', other: '901' };
  const edges = Object.entries(owners).map(([id, owner]) => videoOf(id, owner));
  const listVideos = { __typename: 'VideoConnection', edges, pageInfo: { hasNextPage: false } };
  const { client } = createTestGraphQLClient({
    ...BLOCKED,
    VideosListVideos:
      'channelID' in key
        ? { channel: { __typename: 'User', id: '900', listVideos } }
        : { game: { __typename: 'Game', id: '7', listVideos } },
  });
  const { result } = renderHookWithProviders(() => useVideosListVideos(key, 'UPLOAD', vi.fn()), {
    graphql: client,
    session: signedIn(),
  });
  await waitFor(() => expect(result.current.videos.map(({ id }) => id)).toEqual(ids));
});
