import { act, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, expect, it } from 'vitest';
import { noop } from '#app/platform';
import { SSB_FLAG } from '#app/pubsub';
import { removeStorageValue, setStorageValue } from '#app/storage';
import { TheatreGiftContext } from '#app/theatre-session';
import { createTestPlatform, createTestPush, renderWithProviders } from '#test/kit';
import { castOf, type ExampleName, examples } from '../../../service/push/examples';
import { createWorld } from '../../../service/world';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { communityBoostKind } from './community-boost';
import { selectRecentlyStartedChallenges } from './community-challenge/recent';
import { creatorGoalKind } from './creator-goal';
import { communityGiftKind, mysterySubGiftKind } from './gifts';
import {
  __resetGiftingRefresh,
  bannerDurationSeconds,
  communityGiftDurationSeconds,
  setGiftingRefreshEnabled,
} from './gifts/model';
import { promotionKind } from './promotion';
import type { HighlightServiceProps } from './registry';
import { sharedChatKind } from './shared-chat';
import { socialSharingBadgeDismissal } from './social-sharing-badge/dismissal';
import { SocialSharingBadgeHighlightService } from './social-sharing-badge/service';
import { dismissHighlight, HighlightStackProvider, useHighlightStoreApi } from './store';

afterEach(() => {
  __resetGiftingRefresh();
  removeStorageValue(socialSharingBadgeDismissal);
});

function mount(
  services: ComponentType<HighlightServiceProps>[],
  flags: Record<string, unknown> = {},
  canGift = false,
) {
  const world = createWorld();
  const cast = castOf(world, { channel: 'orla' });
  const push = createTestPush();
  const host = { channelId: cast.channel.id, channelLogin: 'orla', currentUserID: cast.viewer.id };
  let store: ReturnType<typeof useHighlightStoreApi>;
  function Services() {
    store = useHighlightStoreApi();
    return services.map((Service) => <Service key={Service.name} {...host} isLive isPortrait />);
  }
  renderWithProviders(
    <TheatreGiftContext
      value={{ canGift, openGiftSheet: noop, openCommunityGift: noop, openSubscribe: noop }}
    >
      <HighlightStackProvider>
        <Services />
      </HighlightStackProvider>
    </TheatreGiftContext>,
    {
      graphql: createServiceGraphQLClient({ world, viewer: 'me' }).client,
      push: push.client,
      platform: createTestPlatform({ flags }).platform,
    },
  );
  const cards = () => store.getState().state.highlights;
  return {
    cards,
    dismiss: () => act(() => store.getState().dispatch(dismissHighlight(cards()[0]?.id ?? ''))),
    async play(name: ExampleName) {
      const [topic, payload] = examples[name](cast);
      await act(async () => push.send(topic, payload));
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
  [true, 'community-gift-view-1'],
  [false, 'mystery-sub-gift-view-1'],
])('communityGiftKind or mysterySubGiftKind reacts, never both: refresh %s', async (isEnabled, viewUUID) => {
  setGiftingRefreshEnabled(isEnabled);
  const { cards, play } = mount([communityGiftKind.Service, mysterySubGiftKind.Service]);
  await play('gifts');
  expect(cards()).toMatchObject([{ id: 'gift-sub-example-gifts', viewUUID }]);
});

it('communityBoostKind brings a dismissed boost back at the next milestone, and ends a finished one', async () => {
  const { cards, play, dismiss } = mount([communityBoostKind.Service], { promotions_boost_viewer: true });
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
  const { cards, play } = mount([communityBoostKind.Service], flags);
  await play('boost-start');
  expect(cards()).toEqual([]);
});

it('creatorGoalKind keeps one card for a goal, which expires even if it is never rendered', async () => {
  const { cards, play } = mount([creatorGoalKind.Service]);
  await play('goal-start');
  await play('goal-progress');
  expect(cards()).toMatchObject([{ event: { stage: 'goal_updated-50' }, expiresAt: expect.any(Number) }]);
  await play('goal-end');
  expect(cards()).toEqual([]);
});

it('sharedChatKind announces a shared chat again only for a new channel', async () => {
  const { cards, play } = mount([sharedChatKind.Service]);
  await play('shared-chat-start');
  await play('shared-chat-start');
  expect(cards()).toMatchObject([{ viewUUID: 'shared-chat-view-1' }]);
  await play('shared-chat-change');
  expect(cards()).toMatchObject([{ viewUUID: 'shared-chat-view-2' }]);
  await play('shared-chat-end');
  expect(cards()).toEqual([]);
});

it('SocialSharingBadgeHighlightService offers the badge without the hotfix, until it is dismissed', async () => {
  const Unskipped = (host: HighlightServiceProps) => (
    <SocialSharingBadgeHighlightService {...host} skip={false} />
  );
  const skipped = mount([SocialSharingBadgeHighlightService], { [SSB_FLAG]: true });
  const { cards } = mount([Unskipped], { [SSB_FLAG]: true });
  await waitFor(() => expect(cards()).toHaveLength(1));
  expect(skipped.cards()).toEqual([]);
  act(() => setStorageValue(socialSharingBadgeDismissal, { global_ssb: true }));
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

it.each([true, false])(
  'promotionKind announces cheaper gifts only where gifts are sold: %s',
  async (canGift) => {
    const [startDate, endDate] = [-1, 1].map((hours) =>
      new Date(Date.now() + hours * 3_600_000).toISOString(),
    );
    const flags = { expiring_gift_promotion_dates: { startDate, endDate, discountPercent: 20 } };
    const { cards } = mount([promotionKind.Service], flags, canGift);
    await act(async () => {});
    expect(cards()).toHaveLength(canGift ? 1 : 0);
  },
);
