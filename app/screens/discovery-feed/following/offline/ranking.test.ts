/*
 * Tests the two steps of the ranking, counting new videos by channel and sorting by those counts
 * and by date, with missing and unparsable dates among the inputs.
 */
import { expect, it } from 'vitest';
import type { FollowedChannel, FollowedVideoEdge } from './query';
import { computeNewVideoCounts, rankOfflineChannels } from './ranking';

const video = (owner: string | null, publishedAt: string | null, updatedAt?: string) =>
  ({
    node: { publishedAt, owner: owner && { id: owner }, self: { viewingHistory: { updatedAt } } },
  }) as FollowedVideoEdge;

it('computeNewVideoCounts counts the videos published after a channel was last watched', () => {
  const counts = computeNewVideoCounts([
    video('watched', '2024-01-01', '2024-01-05'),
    video('watched', '2024-01-03', 'junk'),
    video('watched', '2024-01-07'),
    video('never', '2024-01-01'),
    video('never', '2024-01-02'),
    video('never', 'junk'),
    video('undated', null),
    video(null, '2024-01-01'),
  ]);
  // 'watched' was last watched on 5 January, so only its video of 7 January counts. 'never' counts
  // its two dated videos, and the videos without a usable date or owner add nothing.
  expect(Object.fromEntries(counts)).toEqual({ watched: 1, never: 2 });
});

it('rankOfflineChannels puts new videos first, then the latest broadcast, and keeps ties in order', () => {
  const startedAt = { junk: 'junk', never: null, old: '2023-01-01', recent: '2024-01-01', fresh: null };
  const channels = Object.entries(startedAt).map(
    ([id, at]) => ({ id, lastBroadcast: { startedAt: at } }) as FollowedChannel,
  );
  const ranked = rankOfflineChannels(channels, new Map([['fresh', 1]]));
  // 'fresh' leads on its one new video despite having no broadcast date. 'junk' and 'never' both
  // get the time -1, so they keep their input order.
  expect(ranked.map(({ channel }) => channel.id)).toEqual(['fresh', 'recent', 'old', 'junk', 'never']);
});
