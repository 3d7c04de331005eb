import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import type { FeedRecommendationsContext } from '../../model';
import { useFollowedOffline } from '../offline';
import { useFollowingLiveChannels } from './sections-query';

const NO_CHANNELS = { edges: [] };
const NO_FOLLOWS = { ...NO_CHANNELS, pageInfo: null };
const CONTEXT = {} as FeedRecommendationsContext;
const useLive = () => useFollowingLiveChannels(true, CONTEXT, 'RELEVANCE');
const useOffline = () => useFollowedOffline(true);

it.each([
  ['MwebFollowingTabSections', 'user.followedGames', useLive, { followedLiveUsers: NO_CHANNELS }, true],
  ['MwebFollowingTabSections', 'user.followedLiveUsers', useLive, { followedLiveUsers: null }, false],
  [
    'MwebFollowedOfflineChannelsQuery',
    'currentUser.followedVideos',
    useOffline,
    { follows: NO_FOLLOWS },
    true,
  ],
  ['MwebFollowedOfflineChannelsQuery', 'user.follows', useOffline, { follows: null }, false],
])('%s without its %s', async (operation, failed, useAnswer, lists, hasChannels) => {
  const { result } = renderHookWithProviders((): { data?: object; loading: boolean } => useAnswer(), {
    graphql: {
      [operation]: {
        data: {
          user: { __typename: 'User', id: 'me', viewedVideos: null, followedGames: null, ...lists },
          currentUser: { __typename: 'User', id: 'me', followedVideos: null },
        },
        errors: [{ message: 'timeout', path: failed.split('.') }],
      },
    },
  });
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.data !== undefined).toBe(hasChannels);
});
