import { describe, expect, it } from 'vitest';
import { noteServiceTime } from '#app/platform';
import type { ChannelPointsRewardUpdate, CommunityGoalSnapshot } from '#app/pubsub';
import {
  applyChannelPointsRewardUpdate,
  applyChannelPointsSettingsUpdate,
  applyCommunityGoalUpdate,
  applyRewardCooldownIsInStock,
  buildEarnRateRows,
  buildPowerUpOptions,
  buildRewardOptions,
  buildRewardSnapshotMap,
  type ChannelPointsAnswer,
  type EarnRateLabels,
  getPointsName,
  getPointsSettings,
  isRewardOnCooldown,
  type RewardOption,
  resolveOutOfStockKind,
  rewardChanged,
  rewardIneligibility,
} from '.';
import type { EarningSettings } from './query';

const answerWith = (settings: object) =>
  ({
    channel: {
      id: '9',
      self: null,
      communityPointsSettings: { isEnabled: true, name: null, image: null, ...settings },
    },
  }) as ChannelPointsAnswer;

it.each([
  ['Pebbles', 'Pebbles'],
  [null, 'Channel Points'],
  ['', 'Channel Points'],
])('getPointsName: points that a channel has named %j are called %s', (name, shown) => {
  expect(getPointsName(answerWith({ name }), 'Channel Points')).toBe(shown);
});

describe('reward options', () => {
  const names = { fallback: 'Reward', SEND_HIGHLIGHTED_MESSAGE: 'Highlight' };
  const settings = {
    image: { url: 'icon' },
    automaticRewards: [
      null,
      { id: 'a', type: 'SEND_HIGHLIGHTED_MESSAGE', cost: null, defaultCost: 200 },
      { id: 'b', type: 'NEW', cost: 0, defaultCost: 200 },
      { id: 'c', type: 'CELEBRATION', pricingType: 'ZIBS', defaultZibsCost: 75 },
    ],
    customRewards: [
      {
        id: '9',
        title: 'Nine',
        cost: 50,
        isPaused: true,
        defaultImage: { url: '1x', url2x: '2x', url4x: '' },
      },
      { id: '10', title: 'Ten', cost: 50 },
      { id: 'off', title: 'Off', cost: 1, isEnabled: false },
      { id: 'up', title: 'Up', cost: 1, pricingType: 'ZIBS', zibsCost: 30 },
    ],
  };
  const answer = answerWith(settings);

  it('buildRewardOptions sorts points rewards by cost, then by id as text', () => {
    expect(buildRewardOptions(answer, names)).toMatchObject([
      { title: 'Reward', cost: 0 },
      { id: '10', imageURL: 'icon', isRedeemable: true },
      { id: '9', heroImageURL: '2x', isRedeemable: false, isInStock: true },
      { title: 'Highlight', cost: 200 },
    ]);
    expect(buildRewardOptions(answerWith({ ...settings, isEnabled: false }), names)).toEqual([]);
  });

  it('buildPowerUpOptions prices in Zibs, and buildRewardSnapshotMap keeps every reward', () => {
    expect(buildPowerUpOptions(answer, true)).toMatchObject([{ id: 'up', cost: 30 }]);
    expect(buildPowerUpOptions(answer, false)).toEqual([]);
    expect(Object.fromEntries(buildRewardSnapshotMap(getPointsSettings(answer), names))).toMatchObject({
      a: { isHighlighted: true },
      c: { cost: 75 },
      off: { name: 'Off' },
    });
  });
});

const fivePerStream = { maxPerStreamSetting: { isEnabled: true, maxPerStream: 5 } };
const cooldownUntil = (ms: number) => ({
  isInStock: false,
  cooldownExpiresAt: new Date(ms).toISOString(),
  globalCooldownSetting: { isEnabled: true, globalCooldownSeconds: 60 },
});

it.each<[Partial<RewardOption>, boolean, string | null]>([
  [{ isPaused: true, ...cooldownUntil(2000) }, true, 'paused'],
  [{ maxPerUserPerStreamSetting: { isEnabled: true, maxPerUserPerStream: 2 } }, true, 'user'],
  [{ ...fivePerStream, redemptionsRedeemedCurrentStream: 5 }, true, 'stream'],
  [cooldownUntil(2000), true, 'cooldown'],
  [cooldownUntil(500), true, null],
  [fivePerStream, false, 'offline'],
  [fivePerStream, true, null],
  [{ isInStock: false }, true, 'generic'],
])('resolveOutOfStockKind: %j, live %s, is %s', (reward, isLive, kind) => {
  expect(resolveOutOfStockKind(reward, 2, isLive, 1000)).toBe(kind);
});

it.each<[Partial<RewardOption>, boolean, string | null]>([
  [{ kind: 'automatic', isHiddenForSubs: true }, true, 'ALREADY_SUBBED'],
  [{ kind: 'custom', isSubOnly: true }, false, 'NOT_SUBBED'],
  [{ kind: 'custom', isSubOnly: true }, true, null],
  [{ kind: 'automatic', automaticType: 'SINGLE_MESSAGE_BYPASS_SUB_MODE' }, false, 'NOT_SUB_ONLY_MODE'],
])('rewardIneligibility: %j, subscribed %s, is %s', (reward, isUserSubscribed, reason) => {
  expect(rewardIneligibility(reward, { isUserSubscribed, isChannelSubsOnlyMode: false })).toBe(reason);
});

it('rewardChanged compares texts for custom rewards only', () => {
  expect(rewardChanged({ cost: 1, prompt: null }, { cost: 1 })).toBe(false);
  expect(rewardChanged({ cost: 1, title: 'a' }, { cost: 1, title: 'b' })).toBe(true);
  expect(rewardChanged({ cost: 1, title: 'a' }, { cost: 1, title: 'b', kind: 'automatic' })).toBe(false);
});

it('the folds of channel points return the same response when nothing changed', () => {
  const answer = answerWith({
    goals: null,
    customRewards: [{ id: 'r', isInStock: false, ...fivePerStream }],
  });
  const settings = {
    type: 'channel-settings-update',
    channelID: '9',
    isEnabled: true,
    name: null,
    imageURL: '',
  } as const;
  const goal = { type: 'community-goal-created', id: 'g' } as CommunityGoalSnapshot;
  expect(applyChannelPointsSettingsUpdate(answer, settings)).toBe(answer);
  expect(applyCommunityGoalUpdate(answer, goal)).toBe(answer);
  expect(applyRewardCooldownIsInStock(answer, 'r', false)).toBe(answer);
  expect(
    getPointsSettings(applyRewardCooldownIsInStock(answer, 'r', true))?.customRewards?.[0]?.isInStock,
  ).toBe(true);
});

it('the folds of channel points change only the reward or the goal that they are about', () => {
  const answer = answerWith({
    goals: ['g', 'h'].map((id) => ({ id, title: id })),
    customRewards: ['r', 's'].map((id) => ({ id, cost: 5, isInStock: false })),
  });
  const goal = { type: 'community-goal-updated', id: 'h', title: 'new' } as CommunityGoalSnapshot;
  expect(getPointsSettings(applyCommunityGoalUpdate(answer, goal))?.goals).toMatchObject([
    { id: 'g', title: 'g' },
    { id: 'h', title: 'new' },
  ]);
  const update = { action: 'updated', rewardKind: 'custom', reward: { id: 's', cost: 7 } };
  const repriced = applyChannelPointsRewardUpdate(answer, update as ChannelPointsRewardUpdate);
  const restocked = applyRewardCooldownIsInStock(repriced, 's', true);
  expect(getPointsSettings(restocked)?.customRewards).toMatchObject([
    { id: 'r', cost: 5, isInStock: false },
    { id: 's', cost: 7, isInStock: true },
  ]);
});

it.each([
  ['nothing new', { isInStock: false, cooldownExpiresAt: null }, 'stream'],
  ['that it is in stock again', { isInStock: true, cooldownExpiresAt: null }, null],
  ['that it is cooling down', { isInStock: false, cooldownExpiresAt: '2999-01-01' }, 'cooldown'],
])('a used-up reward whose message tells %s', (_, told, kind) => {
  const limits = {
    maxPerStreamSetting: { isEnabled: true, maxPerStream: 1 },
    globalCooldownSetting: { isEnabled: false, globalCooldownSeconds: 0 },
    redemptionsRedeemedCurrentStream: kind === 'cooldown' ? 0 : 1,
  };
  const answer = answerWith({ customRewards: [{ id: 'r', cooldownExpiresAt: null, ...limits }] });
  const update = { action: 'updated', rewardKind: 'custom', reward: { id: 'r', cost: 5, ...told } };
  const changed = applyChannelPointsRewardUpdate(answer, update as ChannelPointsRewardUpdate);
  const [reward] = buildRewardOptions(changed, { fallback: 'Reward' });
  expect(resolveOutOfStockKind(reward as RewardOption, 0, true, Date.now())).toBe(kind);
});

it('isRewardOnCooldown: a cooldown ends by the service’s clock, also on a phone that is five minutes behind', () => {
  const phoneMs = Date.now();
  const serviceMs = phoneMs + 5 * 60_000;
  noteServiceTime(new Headers({ Date: new Date(serviceMs).toUTCString() }), phoneMs);
  const reward = cooldownUntil(serviceMs + 60_000);
  expect([30_000, 90_000].map((ms) => isRewardOnCooldown(reward, phoneMs + ms))).toEqual([true, false]);
});

it('isRewardOnCooldown: a cooldown that the broadcaster takes off ends at once, and the next one counts', () => {
  const end = '2999-01-01';
  const cooling = { id: 'r', isInStock: false, cooldownExpiresAt: end };
  const isOnCooldown = (answer: ChannelPointsAnswer) => {
    const [reward] = buildRewardOptions(answer, { fallback: 'Reward' });
    return isRewardOnCooldown(reward as RewardOption, Date.now());
  };
  let answer = answerWith({ customRewards: [{ ...cooling, globalCooldownSetting: { isEnabled: true } }] });
  expect(isOnCooldown(answer)).toBe(true);
  const shown = [
    { isInStock: true, cooldownExpiresAt: end },
    { isInStock: true, cooldownExpiresAt: end, cost: 5 },
    { isInStock: false, cooldownExpiresAt: '2999-01-02' },
  ].map((told) => {
    const update = { action: 'updated', rewardKind: 'custom', reward: { id: 'r', ...told } };
    answer = applyChannelPointsRewardUpdate(answer, update as ChannelPointsRewardUpdate);
    return isOnCooldown(answer);
  });
  expect(shown).toEqual([false, false, true]);
});

it('buildEarnRateRows notes only future dates, and shows the last streak bonus', () => {
  const labels = {
    formatPoints: String,
    formatAvailableAt: String,
    formatMaximumPoints: String,
    multiplierReason: String,
    formatMultiplier: String,
  } as unknown as EarnRateLabels;
  const earning = {
    watchStreakPoints: [{ points: 100 }, { points: 450 }],
    multipliers: [null, { reasonCode: 'SUB_T1', factor: 0.2 }],
  } as EarningSettings;
  const rows = buildEarnRateRows(earning, labels, {
    cheerAvailableAt: '2001-01-01',
    subscriptionGiftAvailableAt: '2999-01-01',
  });
  expect(rows.slice(4)).toEqual([
    { key: 'cheer', value: '0' },
    { key: 'gift', value: '0', note: '2999-01-01' },
    { key: 'streak', value: '450' },
    { key: 'multiplier-SUB_T1', label: 'SUB_T1', value: '1.2' },
  ]);
});
