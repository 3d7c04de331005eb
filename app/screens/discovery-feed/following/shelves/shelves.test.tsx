import { act, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { categoryCardWidth, firstScreenCardCount } from './category-sizes';
import { FollowingContinueWatching } from './continue-watching';
import type { FollowingVod } from './fragments';

it.each([
  [540, 540, 0, 156.6],
  [541, 960, 0, 146.07],
  [768, 1024, 0, 138.24],
  [1024, 768, 0, 153.6],
  [390, 844, 200, 0],
])('categoryCardWidth on %d x %d with insets of %d', (width, height, inset, cardWidth) =>
  expect(categoryCardWidth(width, height, inset, inset)).toBeCloseTo(cardWidth),
);

it('firstScreenCardCount counts a card that is cut off, and none without a width', () =>
  expect([firstScreenCardCount(390, 113.1), firstScreenCardCount(390, 0)]).toEqual([4, 0]));

function renderVideos(nodes: readonly (object | null)[]): void {
  const edges = nodes.map((node) => ({ node: node as FollowingVod | null }));
  renderWithProviders(
    <FollowingContinueWatching
      data={{ user: { viewedVideos: { edges } } }}
      blockedIds={new Set(['blocked'])}
      onOpenVod={noop}
      onOpenProfile={noop}
      onOpenCategory={noop}
    />,
  );
}

it.each([
  [[null, { id: '' }], []],
  [
    [
      { id: 'a', owner: { id: '1', login: 'orla' } },
      null,
      { id: 'b' },
      { id: 'c', owner: { id: 'blocked', login: 'pax' } },
    ],
    ['following-vod-orla', 'following-vod-1'],
  ],
])('FollowingContinueWatching leaves out blocked channels, and what has no id: %j', (nodes, testIds) => {
  renderVideos(nodes);
  expect(screen.queryAllByRole('link').map((row) => row.dataset.testid)).toEqual(testIds);
  expect(screen.queryByText('Continue Watching') !== null).toBe(testIds.length > 0);
});

it('FollowingContinueWatching keeps the age of a video current', () => {
  vi.useFakeTimers();
  renderVideos([{ id: 'a', publishedAt: new Date().toISOString() }]);
  screen.getByText('now');
  act(() => void vi.advanceTimersByTime(5 * 60_000));
  screen.getByText('5 minutes ago');
});
