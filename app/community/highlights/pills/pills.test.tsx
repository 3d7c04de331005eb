// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { inspectCrashUiState, resetCrashTrail } from '#app/telemetry';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import {
  type CommunityHighlightEventType,
  HighlightStackProvider,
  type HighlightStackStore,
  useHighlightStack,
} from '../store';
import { getMiniEventsPillName, MiniEventsPills } from '.';
import { Slide } from './slide';

/**
 * The first two choices tie at 40 votes, which pins down that the earlier one is named.
 */
const choices = [40, 40, 20].map((totalVotes, at) => ({ title: `choice ${at}`, totalVotes }));

// The rows also fix the priority of a train's messages: level 3 beats an approaching record, while
// level 0 is no news and falls through to the type's name. An undefined payload must still give a
// name, and a kind without a pill gives null.
it.each<[CommunityHighlightEventType, unknown, string | null]>([
  ['poll', { status: 'COMPLETED', totalVotes: 100, choices }, 'Results: choice 0 (40%)'],
  ['poll', { status: 'COMPLETED', totalVotes: 0, choices }, 'Poll Ended'],
  ['poll', { status: 'ACTIVE', title: '' }, 'New Poll'],
  ['zelvane', { zelvaneStatus: 'level_up', level: 3, allTimeHighState: 'APPROACHING' }, 'Level 3 reached!'],
  [
    'zelvane',
    { zelvaneStatus: 'level_up', level: 0, isShared: true, zelvaneType: 'TREASURE' },
    'New Shared Zelvane',
  ],
  ['zelvane', undefined, 'New Zelvane'],
  ['promotion', {}, null],
])('getMiniEventsPillName: %s %j', (type, payload, name) => {
  // The name depends on `event` alone; the other fields complete the type.
  const item = {
    id: 'a',
    event: { type, payload },
    viewUUID: '',
    sticky: false,
    hidden: false,
    expanded: false,
  };
  // No translations are loaded, so the default English messages are what is compared.
  expect(getMiniEventsPillName(item, createIntl({ locale: 'en' }))).toBe(name);
});

it('MiniEventsPills: gives each highlight 6 s despite updates, reports a gift once, and opens a prediction', () => {
  vi.useFakeTimers();
  const { platform } = createTestPlatform();
  const track = vi.spyOn(platform.analytics, 'track');
  const calls = { onOpenPrediction: vi.fn(), onEnterColumnChat: vi.fn() };
  // Set while `Overlay` renders, so that the test can push highlights from outside the tree.
  let stack: HighlightStackStore;
  function Overlay() {
    stack = useHighlightStack();
    const [seen, setSeen] = useState(new Set<string>());
    // Adds to a copy, because React skips a state update that hands back the same set.
    const onDismissPill = (id: string) => setSeen(new Set(seen).add(id));
    return (
      <MiniEventsPills
        {...calls}
        dismissedIds={seen}
        onDismissPill={onDismissPill}
        channelId="1"
        chatMode="one"
      />
    );
  }
  renderWithProviders(
    <HighlightStackProvider>
      <Overlay />
    </HighlightStackProvider>,
    { platform },
  );
  // The type doubles as the id, so pushing a type again updates the highlight instead of adding a
  // second one.
  const push = (type: CommunityHighlightEventType, payload: object) =>
    act(() => stack.pushHighlight({ id: type, viewUUID: 'view', event: { type, payload } }));
  // Two rounds of 3000 ms make up the pill's 6000 ms. The second push comes halfway, and the timer
  // must not start over.
  for (let update = 0; update < 2; update++) {
    // The leading zeros of "007" fail the check for a user id, so the report must leave the
    // purchaser out.
    push('community_gift', { uuid: 'gift-1', gifterUserID: '007' });
    screen.getByText('Community Gift');
    act(() => void vi.advanceTimersByTime(3000));
  }
  // The lengths must match too, so a second impression after the update would fail here.
  expect(track.mock.calls).toMatchObject([
    ['one_chat_highlight_pill_actions', { action: 'impression', event_ref_id: 'gift-1' }],
  ]);
  expect(track.mock.calls[0]?.[1]).not.toHaveProperty('purchaser_user_id');

  // The `channelLogin` is what routes the tap to `onOpenPrediction` rather than to the chat
  // column.
  push('prediction', { channelLogin: 'orla' });
  fireEvent.click(screen.getByText('Prediction'));
  expect(calls.onOpenPrediction).toHaveBeenCalledWith({ channelLogin: 'orla' });
  expect(calls.onEnterColumnChat).not.toHaveBeenCalled();
  // No time passes between the tap and this check, so the pill has to go at once rather than with
  // its timer.
  expect(screen.queryByTestId('mini-events-pill')).toBeNull();
});

// With an engine, showing and hiding give two records, "in" and "out", which the trail keeps as
// one entry with the last value and a count of 2. Without one, nothing moves and nothing is
// recorded.
it.each([
  ['ui-thread', [{ value: 'event_pill_out', count: 2 }]],
  ['none', []],
] as const)('Slide: records only real motion in the crash trail (engine %s)', (mode, trail) => {
  // The trail outlives a render, so it is emptied before each case.
  resetCrashTrail();
  const slide = (present: boolean) => (
    <Slide mode={mode} present={present}>
      <span />
    </Slide>
  );
  // Starts absent, so the mount itself adds no record.
  const { rerender } = render(slide(false));
  rerender(slide(true));
  rerender(slide(false));
  expect(inspectCrashUiState().trail).toMatchObject(trail);
});
