/*
 * Tests the parts of the leaderboard host that work without rendering: opening a clip's address,
 * choosing the sheet's first tab and sending analytics. Spies and a recording tracker stand in for
 * the platform, so the tests check what would have been opened, logged or sent.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { links } from '#app/platform';
import { createRecordingAnalytics } from '#test/kit';
import { createLeaderboardAnalytics } from './analytics';
import { openLeaderboardClip } from './open-clip';
import { resolveInitialTab } from './pages';

afterEach(() => vi.restoreAllMocks());

it.each([
  ['https://clips.test/a', true],
  ['javascript:alert(1)', false],
  [' vexora://settings', false],
  ['intent:#Intent;end', false],
  ['', false],
])('openLeaderboardClip without a host: "%s" opens: %s', (url, opens) => {
  // Both spies replace the real functions, so no address is opened and the log line can be
  // counted: a refused address must log exactly one error.
  const openURL = vi.spyOn(links(), 'openURL').mockResolvedValue(undefined);
  const log = vi.spyOn(console, 'error').mockReturnValue();
  openLeaderboardClip({ slug: 'a', title: '', thumbnailURL: '', url }, '1');
  expect(openURL.mock.calls).toEqual(opens ? [[url]] : []);
  expect(log).toHaveBeenCalledTimes(opens ? 0 : 1);
});

// The goals tab is not among the tabs and board index 5 is past the end, so both fall back to the
// first board, CHEER.
it.each([
  [{ kind: 'goals' }, 'CHEER'],
  [{ kind: 'gift-badge' }, 'gift-badge'],
  [{ kind: 'board', boardIndex: 1 }, 'CLIP'],
  [{ kind: 'board', boardIndex: 5 }, 'CHEER'],
] as const)('resolveInitialTab: %j', (request, tab) => {
  expect(
    resolveInitialTab(request, ['gift-badge', 'CHEER', 'CLIP'], [{ type: 'CHEER' }, { type: 'CLIP' }]),
  ).toBe(tab);
});

it('createLeaderboardAnalytics reports each load once, and counts only the top 10 as present', () => {
  const { events, track } = createRecordingAnalytics();
  const analytics = createLeaderboardAnalytics(track, '1', () => ({ is_corvale_ui: true }));
  const progress = {
    currentGiftCount: 2,
    currentBadgeVersion: null,
    nextBadgeThreshold: 5,
    progressFraction: 0.4,
    giftsRemaining: 3,
  };
  // The error uses up the board load and the logged-out call uses up the badge load, so their
  // repeats add nothing. With the start event and the interaction, that leaves four events.
  analytics.reportLoad('error', 0);
  analytics.reportLoad('success', 3);
  analytics.reportGiftBadgeLoad(progress, false);
  analytics.reportGiftBadgeLoad(progress, true);
  analytics.reportInteraction('switch_tab', {
    boardType: 'CHEER',
    timePeriod: 'DAY',
    size: 10,
    currentRank: 11,
  });
  expect(events.map(({ properties }) => properties)).toMatchObject([
    { sub_event: 'load_start', channel_id: '1', is_corvale_ui: true },
    { sub_event: 'load_error', sub_event_detail: 'error_gql' },
    { widget_type: 'sub_badge_progression' },
    { action: 'switch_tab', user_present_in_leaderboard: false, current_rank: 11 },
  ]);
});
