/*
 * Runs the reactions hook against the test service, through a real Apollo client and cache. Both
 * tests start from loaded counts, apply reactions and then compare the counts and callbacks with
 * that start: one for a run of quick changes, one for a refused change.
 */
import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { useClipReactions } from './use-clip-reactions';

/**
 * Passing another channel id keeps the clip but sends a channel that isn't its own, which the
 * service answers with an error.
 */
async function renderReactions(otherChannelId?: string) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'ben' });
  const [clip] = world.clips.values();
  const callbacks = { onReactionAnimate: vi.fn(), onClipReact: vi.fn(), onError: vi.fn() };
  const key = { slug: clip?.slug ?? '', channelId: otherChannelId ?? clip?.broadcaster.id ?? '' };
  const { result } = renderHook(() => useClipReactions({ ...key, ...callbacks, isLoggedIn: true }), {
    wrapper: ({ children }) => <ApolloProvider client={client}>{children}</ApolloProvider>,
  });
  // Unknown, which isn't 0.
  expect(result.current.breakdown).toBeUndefined();
  // Waits for the counts as well as for isLoading, which doesn't cover them. The clip needs at
  // least one reaction, since a total of 0 also counts as loading.
  const before = await waitFor(() => {
    const { breakdown, isLoading } = result.current;
    if (!breakdown?.ALL || isLoading) throw new Error('still loading');
    return breakdown;
  });
  return { result, before, ...callbacks };
}

it('useClipReactions: quick changes end on the last one', async () => {
  const { result, before, onClipReact } = await renderReactions();
  // In one tick these add LIKE, remove it, add it again and change it to LOVE.
  act(() => {
    for (const type of ['LIKE', 'LIKE', 'LIKE', 'LOVE'] as const) result.current.applyReaction(type);
  });
  await waitFor(() => expect(onClipReact).toHaveBeenCalledOnce());
  // The action is "update" because a LIKE was showing when LOVE was applied, although none had
  // been saved.
  expect(onClipReact.mock.calls[0]?.[0]).toMatchObject({ action: 'update', reactionType: 'LOVE' });
  // The viewer had no saved reaction, so the end result is one more LOVE and one more in total,
  // with LIKE unchanged.
  await waitFor(() =>
    expect(result.current.breakdown).toEqual({
      ...before,
      LOVE: (before.LOVE ?? 0) + 1,
      ALL: before.ALL + 1,
    }),
  );
});

it('useClipReactions: an error payload takes the change back', async () => {
  const { result, before, onClipReact, onError } = await renderReactions('another');
  act(() => result.current.applyReaction('LIKE'));
  await waitFor(() => expect(onError).toHaveBeenCalledOnce());
  // The shown count has to return to its start, not just stop changing.
  await waitFor(() => expect(result.current.breakdown).toEqual(before));
  expect(result.current.current).toBeUndefined();
  expect(onClipReact).not.toHaveBeenCalled();
});
