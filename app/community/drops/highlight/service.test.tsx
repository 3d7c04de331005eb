/*
 * Checks when DropsHighlightService shows its card and its events bar entry in relation to polls.
 * It uses the highlight stack and a bar store directly and compares their contents after each
 * step. The steps build on each other, so their order matters.
 */
import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { ChannelProvider } from '#app/theatre-session';
import { CHANNEL, renderWithProviders, testChannel, VIEWER } from '#test/kit';
import { createEventsBarStore } from '../../events-bar';
import {
  HighlightStackProvider,
  type HighlightStackStore,
  useAwaitedAnswer,
  useHighlightStack,
} from '../../highlights';
import { DropsHighlightContext, NO_DROPS } from '../context';
import type { DropsCampaign } from '../model';
import { DropsHighlightService } from './service';

const at = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
/**
 * The campaign began an hour ago and ends in an hour, so it is running whenever the test runs.
 */
const CAMPAIGN: DropsCampaign = {
  id: 'capes',
  name: 'Capes',
  startAt: at(-1),
  endAt: at(1),
  rewardGroups: [
    {
      id: 'cape',
      progressCriteria: { requirementType: 'WATCH', requirements: { minutesWatched: 30 } },
      rewards: [{ id: 'reward', name: 'Cape', distributionType: 'BADGE' }],
    },
  ],
};
const DROPS = { ...NO_DROPS, campaigns: [CAMPAIGN], displayCampaigns: [CAMPAIGN] };

it('DropsHighlightService waits while a poll may come or is open, but then keeps its card', () => {
  // Services replaces this placeholder in its first render, which lets the test push and remove
  // highlights from outside React.
  let stack = {} as HighlightStackStore;
  const bar = createEventsBarStore(() => 'uuid');
  function Services({ isAwaited }: { isAwaited: boolean }) {
    stack = useHighlightStack();
    useAwaitedAnswer(isAwaited);
    return (
      <DropsHighlightService
        channelId={CHANNEL.id}
        channelLogin={CHANNEL.login}
        currentUserID={VIEWER.id}
        isLive
        isPortrait
        bar={bar}
      />
    );
  }
  const theatre = (isAwaited: boolean) => (
    <ChannelProvider value={testChannel()}>
      <DropsHighlightContext value={DROPS}>
        <HighlightStackProvider>
          <Services isAwaited={isAwaited} />
        </HighlightStackProvider>
      </DropsHighlightContext>
    </ChannelProvider>
  );
  const pushPoll = (id: string) =>
    act(() =>
      stack.pushHighlight({ id, viewUUID: 'view', event: { type: 'poll', stage: 'open', payload: {} } }),
    );
  const cards = () => stack.getState().highlights.map(({ event }) => event.type);
  const entries = () => bar.getState().pendingEvents.map(({ type }) => type);

  const { rerender } = renderWithProviders(theatre(true));
  // No poll is open yet. The awaited answer alone holds the card back.
  expect(cards()).toEqual([]);
  // The poll opens before the waiting ends, so there is no calm moment in between in which the
  // card could slip in.
  pushPoll('first');
  rerender(theatre(false));
  expect(cards()).toEqual(['poll']);
  expect(entries()).toEqual([]);
  // With the poll gone the stack is calm for the first time, and the card and the entry appear
  // together.
  act(() => stack.removeHighlight('first'));
  expect(cards()).toEqual(['mw-drop-available']);
  expect(entries()).toEqual(['drops']);
  // A later poll joins the card and doesn't remove it.
  pushPoll('second');
  expect(cards()).toEqual(['poll', 'mw-drop-available']);
});
