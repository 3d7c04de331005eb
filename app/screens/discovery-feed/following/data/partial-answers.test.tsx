/*
 * Checks what the live and offline hooks make of a GraphQL answer that holds both data and an
 * error. If a side list fails, the channels must still come through. If the channel list itself
 * fails, the hook must give no data, so that the tab can't mistake the failure for an empty list.
 */
import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import type { FeedRecommendationsContext } from '../../model';
import { useFollowedOffline } from '../offline';
import { useFollowingLiveChannels } from './sections-query';

/**
 * An empty list is a valid answer, unlike the null of a failed field.
 */
const NOTHING = { edges: [], pageInfo: null };
const CONTEXT = {} as FeedRecommendationsContext;
const useLive = () => useFollowingLiveChannels(true, CONTEXT, 'RELEVANCE');
const useOffline = () => useFollowedOffline(true);

it.each([
  ['MwebFollowingTabSections', 'user.followedGames', useLive, { followedLiveUsers: NOTHING }, true],
  ['MwebFollowingTabSections', 'user.followedLiveUsers', useLive, { followedLiveUsers: null }, false],
  ['MwebFollowedOfflineChannelsQuery', 'currentUser.followedVideos', useOffline, { follows: NOTHING }, true],
  ['MwebFollowedOfflineChannelsQuery', 'user.follows', useOffline, { follows: null }, false],
])('%s without its %s', async (operation, failed, useAnswer, lists, hasChannels) => {
  // One answer serves both operations: it holds the fields of either, and `lists` adds the channel
  // list under test.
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
  // Data is also undefined during loading, so without this wait the cases that expect none would
  // pass too early.
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.data !== undefined).toBe(hasChannels);
});
