import { act, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import type { StorePricesRequest } from '#app/commerce/core';
import { useChannelPromotions, usePromotionSource } from '#app/commerce/promotions';
import { SnackbarHost } from '#app/components';
import { createSharedDismissalLedger, noop } from '#app/platform';
import { SSB_FLAG } from '#app/pubsub';
import { getStorageValue, setStorageValue } from '#app/storage';
import { type Channel, ChannelProvider, TheatreGiftContext } from '#app/theatre-session';
import { createTestPlatform, createTestPush, installFakeHost, renderWithProviders } from '#test/kit';
import { createContext } from '../../../service/context';
import { domains } from '../../../service/domains';
import { OPERATIONS } from '../../../service/domains/store/operations';
import { changeSettings } from '../../../service/domains/store/settings';
import { castOf, type ExampleName, examples } from '../../../service/push/examples';
import { createWorld } from '../../../service/world';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import {
  AnnouncementTimer,
  EventsBarProvider,
  type EventsBarStore,
  ExpiryReaper,
  useEventsBar,
} from '../events-bar';
import { communityBoostKind } from './community-boost';
import { selectRecentlyStartedChallenges } from './community-challenge/recent';
import { creatorGoalKind } from './creator-goal';
import { communityGiftKind, mysterySubGiftKind } from './gifts';
import { bannerDurationSeconds, communityGiftDurationSeconds, setGiftingRefreshEnabled } from './gifts/model';
import { pinnedChatKind } from './pinned-chat';
import { channelPollKind, winningPollChoice } from './poll';
import { pollDismissalMap } from './poll/model';
import { communityPredictionKind } from './prediction';
import { promotionKind } from './promotion';
import { raidKind } from './raid';
import { raidsLeft } from './raid/actions';
import type { HighlightKind, HighlightServiceProps } from './registry';
import { sharedChatKind } from './shared-chat';
import { classifySharedChatSession } from './shared-chat/service';
import { socialSharingBadgeDismissal } from './social-sharing-badge/dismissal';
import { SocialSharingBadgeHighlightService } from './social-sharing-badge/service';
import {
  type HighlightInput,
  HighlightStackProvider,
  type HighlightStackStore,
  useHighlightStack,
} from './store';

type Service = ComponentType<HighlightServiceProps>;

/** Mounts kinds with a stack and an events bar. */
function mount(
  kinds: readonly (HighlightKind | { Service: Service })[],
  flags: Record<string, unknown> = {},
  canGift = false,
) {
  const world = createWorld();
  const cast = castOf(world, { channel: 'orla' });
  const push = createTestPush();
  const host = { channelId: cast.channel.id, channelLogin: 'orla', currentUserID: cast.viewer.id };
  const graphql = createServiceGraphQLClient({ world, viewer: 'me' }).client;
  const isLoading = () =>
    [...graphql.getObservableQueries()].some((query) => query.getCurrentResult().loading);
  const channel = { id: host.channelId, login: 'orla', viewer: { id: cast.viewer.id } } as Channel;
  const dismissals = createSharedDismissalLedger();
  let stack: HighlightStackStore;
  let bar: EventsBarStore;
  function Services() {
    stack = useHighlightStack();
    bar = useEventsBar();
    return kinds.map(
      ({ Service }) => Service && <Service key={Service.name} {...host} isLive isPortrait bar={bar} />,
    );
  }
  renderWithProviders(
    <ChannelProvider value={channel}>
      <SnackbarHost />
      <TheatreGiftContext
        value={{ canGift, openGiftSheet: noop, openCommunityGift: noop, openSubscribe: noop }}
      >
        <EventsBarProvider dismissals={dismissals}>
          <HighlightStackProvider dismissals={dismissals}>
            <AnnouncementTimer />
            <ExpiryReaper />
            <Services />
          </HighlightStackProvider>
        </EventsBarProvider>
      </TheatreGiftContext>
    </ChannelProvider>,
    {
      graphql,
      push: push.client,
      platform: createTestPlatform({ flags }).platform,
    },
  );
  const cards = () => stack.getState().highlights;
  return {
    cast,
    cards,
    bar: () => bar,
    entries: () => [...bar.getState().events, ...bar.getState().pendingEvents],
    dismiss: () => act(() => stack.dismissHighlight(cards()[0]?.id ?? '')),
    show: (card: HighlightInput) => act(() => stack.pushHighlight(card)),
    /** Sends an example message, with one text in it replaced. The service's responses don't know what it tells. */
    async play(name: ExampleName, from = '', to = '') {
      while (isLoading()) await act(async () => {});
      const [topic, payload] = examples[name](cast);
      await act(async () => push.send(topic, JSON.parse(JSON.stringify(payload).replaceAll(from, to))));
    },
  };
}

it.each([
  [5, 10, 10],
  [11, 20, 10],
  [25, 20, 15],
  [50, 30, 20],
  [74, 50, 20],
  [90, 50, 25],
  [91, 60, 25],
  [500, 60, 30],
])('communityGiftDurationSeconds: %i gifts show %i s as a banner, %i s as a card', (count, banner, card) => {
  expect([bannerDurationSeconds(count), communityGiftDurationSeconds(count)]).toEqual([banner, card]);
});

it.each([
  [true, 5, ['community-gift-view-1']],
  [true, 4, []],
  [false, 4, ['mystery-sub-gift-view-1']],
])('communityGiftKind: with refresh %s, a gift of %i shows as %j', async (isEnabled, count, viewIds) => {
  setGiftingRefreshEnabled(isEnabled);
  const { cards, play } = mount([communityGiftKind, mysterySubGiftKind]);
  await play('gifts', '"count":5', `"count":${count}`);
  expect(cards()).toMatchObject(viewIds.map((viewUUID) => ({ id: 'gift-sub-example-gifts', viewUUID })));
});

it('communityBoostKind brings a dismissed boost back at the next milestone, and ends a finished one', async () => {
  const { cards, play, dismiss } = mount([communityBoostKind], { promotions_boost_viewer: true });
  await play('boost-start');
  dismiss();
  await play('boost-start');
  expect(cards()).toEqual([]);
  await play('boost-progress');
  expect(cards()[0]?.event.stage).toBe('25_percent');
  expect(cards()[0]?.expiresAt).toBeUndefined();
  await play('boost-end');
  expect(cards()[0]?.expiresAt).toBeGreaterThan(Date.now());
});

it('communityBoostKind shows no boost in a Lofter channel', async () => {
  const lofteers = [createWorld().userByLogin('orla')?.id];
  const flags = { promotions_boost_viewer: true, launch_pad_ready: true, lofteers };
  const { cards, play } = mount([communityBoostKind], flags);
  await play('boost-start');
  expect(cards()).toEqual([]);
});

it.each(['zelvane', 'trovik'] as const)(
  'creatorGoalKind puts no progress in front of a running %s, but tells that the goal is reached',
  async (type) => {
    const { cards, play, show } = mount([creatorGoalKind]);
    show({ id: type, viewUUID: 'view', event: { type, payload: {} } });
    await play('goal-start');
    await play('goal-progress');
    expect(cards().map(({ event }) => event.type)).toEqual([type]);
    await play('goal-reached');
    expect(cards().map(({ event }) => event.type)).toEqual(['creator_goal', type]);
  },
);

it('creatorGoalKind keeps one card for a goal, which expires even if it is never rendered', async () => {
  const { cards, play } = mount([creatorGoalKind]);
  await play('goal-start');
  await play('goal-progress');
  expect(cards()).toMatchObject([{ event: { stage: 'goal_updated-50' }, expiresAt: expect.any(Number) }]);
  await play('goal-end');
  expect(cards()).toEqual([]);
});

it('sharedChatKind announces a shared chat again only for a new channel', async () => {
  const { cards, play } = mount([sharedChatKind]);
  await play('shared-chat-start');
  await play('shared-chat-start');
  await waitFor(() => expect(cards()).toMatchObject([{ viewUUID: 'shared-chat-view-1' }]));
  await play('shared-chat-change');
  await waitFor(() => expect(cards()).toMatchObject([{ viewUUID: 'shared-chat-view-2' }]));
  await play('shared-chat-end');
  await waitFor(() => expect(cards()).toEqual([]));
});

it('SocialSharingBadgeHighlightService offers the badge without the hotfix, until it is dismissed', async () => {
  const Unskipped = (host: HighlightServiceProps) => (
    <SocialSharingBadgeHighlightService {...host} skip={false} />
  );
  const skipped = mount([{ Service: SocialSharingBadgeHighlightService }], { [SSB_FLAG]: true });
  const { cards } = mount([{ Service: Unskipped }], { [SSB_FLAG]: true });
  await waitFor(() => expect(cards()).toHaveLength(1));
  expect(skipped.cards()).toEqual([]);
  act(() => setStorageValue(socialSharingBadgeDismissal.of(null), { global_ssb: true }));
  expect(cards()).toEqual([]);
});

it.each([
  ['STARTED', '2030-01-01T11:55:30Z', 1],
  ['STARTED', '2030-01-01T11:54:59Z', 0],
  ['STARTED', null, 0],
  ['ENDED', '2030-01-01T11:59:00Z', 0],
])('selectRecentlyStartedChallenges: %s at %s gives %i', (status, startedAt, count) => {
  const data = { channel: { communityPointsSettings: { goals: [{ status, startedAt }] } } };
  expect(selectRecentlyStartedChallenges(data as never, Date.parse('2030-01-01T12:00:00Z'))).toHaveLength(
    count,
  );
});

it.each([
  ['where gifts are sold', true, 'granted', 1],
  ['not where none are sold', false, 'granted', 0],
  ['not what the store refuses to this account', true, 'refused', 0],
])('promotionKind announces cheaper gifts: %s', async (_, canGift, promotions, count) => {
  vi.useFakeTimers();
  const world = createWorld();
  const call = { service: createContext(world, domains), viewer: castOf(world).viewer };
  changeSettings(world, { promotions });
  installFakeHost({
    VexoraRNInAppPurchase: {
      checkEligibility: async () => ({ eligible: true }),
      getSkuToPricingDetails: async (request: StorePricesRequest) => OPERATIONS.prices(call, request),
    },
  });
  let isSettled = false;
  function Promotions({ channelId, channelLogin, currentUserID }: HighlightServiceProps) {
    const audience = { channelId, currentUserID };
    usePromotionSource({ ...audience, channelLogin, hasSubscriptionProducts: true, canSubscribe: true });
    isSettled = useChannelPromotions(audience).isSettled;
    return null;
  }
  const [startDate, endDate] = [-1, 1].map((hours) => new Date(Date.now() + hours * 3_600_000).toISOString());
  const flags = { expiring_gift_promotion_dates: { startDate, endDate, discountPercent: 20 } };
  const { cards } = mount([{ Service: Promotions }, promotionKind], flags, canGift);
  // The prices wait until the page is interactive.
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect([isSettled, cards().length]).toEqual([true, count]);
});

const wait = (ms: number) => act(async () => void vi.advanceTimersByTime(ms));

it.each(['LOCKED', 'CANCEL_PENDING', 'CANCELED'])(
  'the events bar removes a %s prediction',
  async (status) => {
    const { play, entries } = mount([communityPredictionKind]);
    await play('prediction-start');
    expect(entries()).toMatchObject([{ announcementText: 'New Prediction!', stage: 'active' }]);
    await play('prediction-locked', 'LOCKED', status);
    expect(entries()).toEqual([]);
  },
);

it.each([
  [communityPredictionKind, 'prediction-result', 120_000, 'Results: Never (40%)'],
  [channelPollKind, 'poll-end', 30_000, 'Results: The harbour (75%)'],
] as const)(
  'the events bar shows a result once, if sent again too: $registration.type',
  async (kind, example, ms, displayText) => {
    vi.useFakeTimers();
    const { play, entries } = mount([kind]);
    const end = () => play(example, '"winning_outcome_id":"yes"', '"winning_outcome_id":"no"');
    await end();
    await wait(ms - 1);
    await end();
    expect(entries()).toMatchObject([{ displayText }]);
    await wait(1);
    await end();
    expect(entries()).toEqual([]);
  },
);

it.each([
  [channelPollKind, 'poll-start', 'poll-votes'],
  [raidKind, 'raid-start', 'raid-start'],
] as const)(
  'votes and a repeated message change neither card nor entry: $registration.type',
  async (kind, first, next) => {
    const { play, cards, bar } = mount([kind]);
    await play(first);
    const before = [cards(), bar().getState()];
    await play(next);
    expect(cards()).toHaveLength(1);
    expect(bar().getState().events).toHaveLength(1);
    expect([cards(), bar().getState()]).toEqual(before);
    expect(cards()).toBe(before[0]);
  },
);

it('a poll hidden in its sheet stays away for good, on both surfaces, until its result is in', async () => {
  const { play, cards, entries, bar } = mount([channelPollKind]);
  await play('poll-start');
  act(() => bar().dismissEvent(entries()[0]?.id ?? ''));
  await vi.waitFor(() => expect(getStorageValue(pollDismissalMap)).not.toEqual({}));
  await play('poll-votes');
  expect([cards(), entries()]).toEqual([[], []]);
  await play('poll-end');
  expect(cards()).toMatchObject([{ event: { stage: 'ended' } }]);
  expect(entries()).toMatchObject([{ announcementText: 'Poll results are in!' }]);
});

it("the events bar announces a poll's result, also while the poll still has its entry there", async () => {
  const { play, entries, bar } = mount([channelPollKind]);
  await play('poll-start');
  act(() => bar().advanceSlot());
  expect(bar().getState().slot?.phase).toBe('featured');
  await play('poll-end');
  expect(entries()).toMatchObject([{ stage: 'ended', announcementText: 'Poll results are in!' }]);
  expect(bar().getState().slot?.phase).toBe('announcing');
});

it('a raid leaves both surfaces when its own time is up, and for a viewer who hides it on one', async () => {
  vi.useFakeTimers();
  const { play, cards, entries, bar } = mount([raidKind]);
  await play('raid-start');
  const endsAt = Date.now() + 80_000;
  expect([cards()[0]?.expiresAt, entries()[0]?.expiresAt]).toEqual([endsAt, endsAt]);
  await wait(10_000);
  await play('raid-start', '"viewer_count":', '"viewer_count":1');
  expect(entries()).toMatchObject([{ expiresAt: endsAt, countdown: { durationMs: 80_000 } }]);
  act(() => bar().dismissEvent(entries()[0]?.id ?? ''));
  expect([cards(), entries()]).toEqual([[], []]);
});

it('a raid takes the place of the last one, whose end was missed', async () => {
  const { play, cards, entries } = mount([raidKind]);
  await play('raid-start');
  await play('raid-start', 'example-raid', 'next-raid');
  const payload = { raidID: 'next-raid' };
  expect(cards()).toMatchObject([{ event: { payload } }]);
  expect(entries()).toMatchObject([{ payload }]);
});

it('a raid that outlasts its card and its entry is not announced again', async () => {
  vi.useFakeTimers();
  const { play, cards, entries, bar } = mount([raidKind]);
  await play('raid-start');
  await wait(1200);
  await wait(90_000);
  await play('raid-start', '"viewer_count":', '"viewer_count":1');
  expect([entries(), bar().getState().slot]).toEqual([[], null]);
  expect(cards().filter(({ expiresAt = 0 }) => expiresAt > Date.now())).toEqual([]);
});

it.each([
  ['a viewer in the raid', {}, 1],
  ['nobody who has left it in its last seconds', { 'example-raid': true }, 0],
])('raidKind tells %s that the target has gone offline', async (_, left, count) => {
  vi.useFakeTimers();
  const { cast, play, cards } = mount([raidKind]);
  await play('raid-start');
  cast.other.stream = null;
  await play('raid-go');
  expect(cards()).toMatchObject([{ event: { stage: 'going' } }]);
  act(() => setStorageValue(raidsLeft.of(cast.viewer.id), left));
  // The longest that a raid can take to leave.
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect(cards()).toEqual([]);
  const text = `${cast.other.displayName} has gone offline, so the raid ends here.`;
  expect(screen.queryAllByText(text)).toHaveLength(count);
});

it('raidKind: whoever leaves a raid after an earlier one has gone sees other events in front of it', async () => {
  vi.useFakeTimers();
  const { play, cards } = mount([raidKind]);
  await play('raid-start');
  await play('raid-go');
  await act(() => vi.advanceTimersByTimeAsync(6000));
  await play('raid-start', 'example-raid', 'next-raid');
  // Nobody is signed in on the test's platform.
  act(() => setStorageValue(raidsLeft.of(null), { 'next-raid': true }));
  await wait(4000);
  expect(cards()).toMatchObject([{ declined: true }]);
});

it('the events bar announces a goal when it starts and when it is met, but never its progress', async () => {
  vi.useFakeTimers();
  const { play, entries, bar } = mount([creatorGoalKind]);
  await play('goal-progress');
  expect(entries()).toEqual([]);
  await play('goal-start');
  expect(bar().getState().slot?.phase).toBe('announcing');
  await wait(1200);
  await wait(18_800);
  expect(entries()).toEqual([]);
  await play('goal-progress');
  expect([entries().length, bar().getState().slot]).toEqual([1, null]);
  await play('goal-reached');
  expect(entries()).toMatchObject([
    { id: bar().getState().slot?.id, announcementText: expect.stringContaining('met!') },
  ]);
  await play('goal-end');
  expect(entries()).toEqual([]);
});

it('one moderator pin shows on both surfaces, until the end that was announced last', async () => {
  vi.useFakeTimers();
  const { play, cards, entries } = mount([pinnedChatKind]);
  await play('pin-paid');
  expect(entries()).toEqual([]);
  await play('pin', 'example-pin', 'earlier-pin');
  await play('pin');
  await play('unpin', 'example-pin', 'earlier-pin');
  await play('pin-longer');
  expect([cards().length, entries().length]).toEqual([1, 1]);
  const { startTimeMs = 0, durationMs = 0 } = entries()[0]?.countdown ?? {};
  await wait(startTimeMs + durationMs - Date.now() - 1);
  expect([cards().length, entries().length]).toEqual([1, 1]);
  await wait(1);
  expect([cards(), entries()]).toEqual([[], []]);
});

it('the events bar names the channel that joined a shared chat, and never shows its id', async () => {
  const { play, entries, cast } = mount([sharedChatKind]);
  await play('shared-chat-start');
  await play('shared-chat-change');
  await waitFor(() =>
    expect(entries()[0]?.displayText).toBe(`${cast.third.displayName} joined the shared chat`),
  );
  await play('shared-chat-end');
  await waitFor(() => expect(entries()).toEqual([]));
});

it.each([
  [[], ['own', 'a'], 'start'],
  [['own', 'a'], ['own', 'a', 'b'], 'newParticipant'],
  [['own'], ['own', 'a', 'b'], 'start'],
  [['a'], ['a', 'own'], 'start'],
])('classifySharedChatSession: from %j to %j is "%s"', (previous, current, sessionType) => {
  expect(classifySharedChatSession(previous, current, 'own').sessionType).toBe(sessionType);
});

it('winningPollChoice gives a tie to the first choice, and has no winner without votes', () => {
  const choices = [3, 3, 1].map((totalVotes, at) => ({ id: `${at}`, title: `choice ${at}`, totalVotes }));
  expect(winningPollChoice({ choices, totalVotes: 7 })).toEqual({ title: 'choice 0', percent: 43 });
  expect(winningPollChoice({ choices, totalVotes: 0 })).toBeNull();
});

const PREDICTION = {
  title: 'First try?',
  outcomes: [
    { id: 'yes', title: 'Yes', totalPoints: 100 },
    { id: 'no', title: 'No', totalPoints: 300 },
  ],
};
const PAID_OUT = { ...PREDICTION, status: 'RESOLVED', winningOutcomeID: 'yes' };
const POLL = { title: 'What next?', choices: [{ id: '1', title: 'Chess', totalVotes: 4 }], totalVotes: 4 };

it.each([
  ['First try?', communityPredictionKind, { ...PREDICTION, status: 'ACTIVE' }],
  ['Yes ✓', communityPredictionKind, PAID_OUT],
  [
    'You win 200!',
    communityPredictionKind,
    { ...PAID_OUT, userPrediction: { outcomeID: 'yes', points: 50 } },
  ],
  ['What next?', channelPollKind, { ...POLL, status: 'ACTIVE' }],
  ['Chess ✓', channelPollKind, { ...POLL, status: 'COMPLETED' }],
])('the one-line header says "%s" of an open or ended event', (text, { registration }, payload) => {
  const highlight = { event: { payload } } as never;
  expect(registration.compactText?.(highlight, createIntl({ locale: 'en' }))).toBe(text);
});
