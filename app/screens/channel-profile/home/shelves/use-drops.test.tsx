/*
 * Checks the order, the limit and the count that useChannelProfileDrops derives from a single
 * campaign of 26 drops.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { TestProviders } from '#test/kit';
import { useChannelProfileDrops } from './use-drops';

const NO_PROGRESS = {
  currentMinutesWatched: 0,
  currentSubs: 0,
  currentNimboSubs: 0,
  isClaimed: false,
  dropInstanceID: null,
};

/**
 * A null self is kept as null, for a drop without progress data. Otherwise the given fields
 * override the zeros of NO_PROGRESS.
 */
const drop = (name: string, self: object | null, requiredSubs = 0) => ({
  id: `drop of ${name}`,
  requiredMinutesWatched: 60,
  requiredSubs,
  requiredNimboSubs: 0,
  benefitEdges: [{ benefit: { id: 'reward', name, imageAssetURL: '', game: null } }],
  self: self && { ...NO_PROGRESS, ...self },
});

it('useChannelProfileDrops orders unclaimed drops by progress, and keeps twenty', async () => {
  // One of two subs gives 0.5 although the minutes are complete, which shows that subs take
  // precedence. Ninety of sixty minutes would be 1.5 and is capped at 1.
  const timeBasedDrops = [
    drop('unstarted', null),
    drop('subs decide', { currentSubs: 1, currentMinutesWatched: 60 }, 2),
    drop('done', { currentMinutesWatched: 60 }),
    drop('claimed', { currentMinutesWatched: 60, isClaimed: true }),
    drop('overdone', { currentMinutesWatched: 90 }),
    ...Array.from({ length: 21 }, (_, index) => drop(`filler ${index}`, {})),
  ];
  const inventory = {
    gameEventDrops: null,
    dropCampaignsInProgress: [{ id: 'campaign', game: null, timeBasedDrops }],
  };
  const graphql = { ChannelProfileDrops: { currentUser: { id: '1', inventory } } };
  const { result } = renderHook(useChannelProfileDrops, {
    wrapper: ({ children }) => <TestProviders graphql={graphql}>{children}</TestProviders>,
  });

  // Five named drops and 21 fillers, less the claimed one, make 25. The count is taken before the
  // cut to twenty.
  await waitFor(() => expect(result.current.inProgressItemCount).toBe(25));
  expect(result.current.items).toHaveLength(20);
  // Drops with equal progress keep their input order: done stays ahead of overdone, and unstarted,
  // ranked as 0, ahead of the fillers.
  expect(
    result.current.items
      .slice(0, 4)
      .map(({ title, progress, isClaimable }) => [title, progress, isClaimable]),
  ).toEqual([
    ['done', 1, true],
    ['overdone', 1, true],
    ['subs decide', 0.5, false],
    ['unstarted', null, false],
  ]);
});
