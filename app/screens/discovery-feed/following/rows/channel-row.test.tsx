/*
 * Checks the live channel row through its rendered texts and the analytics events it sends. A
 * helper renders the row with a test platform that collects events, a streak store filled by hand,
 * and mock callbacks. One test covers a row with a watch streak across a remount, the other the
 * links inside a row without one.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, createTestPlatform, renderWithProviders } from '#test/kit';
import { WatchStreakIndicatorStoreContext } from '../../indicators';
import { createWatchStreakIndicatorStore } from '../../indicators/streaks/store';
import { FollowingWatchStreakVisibleProvider } from '../impressions';
import { TrackedFollowingChannelRow } from './channel-row';
import type { FollowingLiveStream } from './stream';

/**
 * The cast lets the fixture carry just the fields that these tests need.
 */
const stream = {
  id: 's1',
  viewersCount: 1200,
  broadcaster: { id: '1', login: 'orla', displayName: 'Orla' },
  game: { id: '7', displayName: 'Chess', slug: 'chess' },
  freeformTags: [{ id: 't', name: 'Cozy' }],
} as FollowingLiveStream;

function renderRow({ showsStreaks }: { showsStreaks: boolean }) {
  const { platform, events } = createTestPlatform();
  const { client } = createTestGraphQLClient();
  const store = createWatchStreakIndicatorStore({ client, enabled: false, reportError: vi.fn() });
  // The key must equal the broadcaster's id, '1', for the row to find its streak of 5.
  store.setState({ indicators: new Map([['1', { channelID: '1', count: 5 }]]) });
  const open = {
    onOpenChannel: vi.fn(),
    onOpenProfile: vi.fn(),
    onOpenCategory: vi.fn(),
    onOpenTag: vi.fn(),
  };
  // A new key makes React unmount the row and mount a fresh one, while the store outside it stays
  // the same. That is how the test shows that a second mount does not repeat the impression.
  const row = (key: string) => (
    <WatchStreakIndicatorStoreContext.Provider key={key} value={store}>
      <FollowingWatchStreakVisibleProvider value={showsStreaks}>
        <TrackedFollowingChannelRow
          cellKey="1"
          gatesAppLoad={false}
          stream={stream}
          itemPosition={2}
          {...open}
        />
      </FollowingWatchStreakVisibleProvider>
    </WatchStreakIndicatorStoreContext.Provider>
  );
  const { rerender } = renderWithProviders(row('first'), { platform });
  return { ...open, events, remount: () => rerender(row('second')) };
}

it('TrackedFollowingChannelRow shows a watch streak in place of its tags, and reports it once', () => {
  const { events, remount, onOpenChannel } = renderRow({ showsStreaks: true });
  remount();
  expect(screen.getByText('Watch Streak 5')).toBeTruthy();
  expect(screen.queryByText('Cozy')).toBeNull();
  fireEvent.click(screen.getByTestId('following-channel-orla'));
  expect(onOpenChannel).toHaveBeenCalledWith(stream);
  // The list is exact and ordered: one impression despite two mounts, then the click, then the
  // streak interaction, as openChannel sends them.
  expect(events.map(({ event }) => event)).toEqual([
    'watch_streak_impression',
    'item_click',
    'watch_streak_interaction',
  ]);
});

it('TrackedFollowingChannelRow opens a tag or the category, not the channel, under one tracking id', () => {
  const { events, onOpenChannel, onOpenTag, onOpenCategory } = renderRow({ showsStreaks: false });
  fireEvent.click(screen.getByText('Cozy'));
  fireEvent.click(screen.getByText('Chess'));
  // A tag is opened by its name, a category by its slug, hence 'chess' and not 'Chess'.
  expect([onOpenTag.mock.calls, onOpenCategory.mock.calls]).toEqual([[['Cozy']], [['chess']]]);
  expect(onOpenChannel).not.toHaveBeenCalled();
  const item_tracking_id = events[0]?.properties.item_tracking_id;
  // toMatchObject ignores further properties. The id read from the tag click must come back in the
  // category click.
  expect(events.map(({ properties }) => properties)).toMatchObject([
    { click_subsection: 'tag', freeform_tag_name: 'Cozy', item_position: 2, game_id: 7 },
    { click_subsection: 'category', item_tracking_id },
  ]);
});
