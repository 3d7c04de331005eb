import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { AuthSession } from '#app/session';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { useCategoryDetail } from './use-category-detail';
import { useGameFollow } from './use-game-follow';

it('a category opened without a network loads by itself once there is one, and outlasts a failed refetch', async () => {
  vi.useFakeTimers();
  const CATEGORY = { categorySlug: 'chess' };
  const GAME = { __typename: 'Game', id: '1', name: 'Chess', displayName: 'Chess' };
  let isOnline = false;
  const answer = (fields: object) => async () => {
    if (!isOnline) throw new Error('offline');
    return { game: { ...GAME, ...fields }, currentUser: { __typename: 'User', id: '7' } };
  };
  const { client } = createTestGraphQLClient({
    BrowseCategoryDetail: answer({
      slug: 'chess',
      boxArtURL: '',
      viewersCount: 1,
      followersCount: 1,
      tags: [],
    }),
    FollowGameButton_Game: answer({
      self: {
        __typename: 'GameSelfConnection',
        follow: { __typename: 'GameFollow', followedAt: '2026-01-01' },
      },
    }),
  });
  const seen: string[] = [];
  renderHookWithProviders(
    () => {
      const detail = useCategoryDetail(CATEGORY);
      const follow = useGameFollow(CATEGORY, detail.status === 'ready' ? detail.game : undefined, noop);
      const shown = `${detail.status} ${follow.status === 'ready' && follow.isFollowing}`;
      if (shown !== seen.at(-1)) seen.push(shown);
    },
    {
      session: new AuthSession({ load: () => 'token', save() {} }),
      graphql: client,
    },
  );
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  isOnline = true;
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect([seen[0], seen[1], seen.at(-1)]).toEqual(['loading false', 'error false', 'ready true']);
  expect(seen.length).toBeLessThan(5);
  isOnline = false;
  await act(async () => {
    await client.refetchQueries({ include: 'active' }).catch(noop);
  });
  expect(seen.at(-1)).toBe('ready true');
});
