import { beforeEach, expect, it, vi } from 'vitest';
import type { ChannelSkin } from '#app/ads/sponsorships';
import type { SponsorshipCampaignInstanceUpdate } from '#app/pubsub';
import { createCampaignUpdates } from './campaign-updates';

const SHOWN = { campaignInstanceId: 'instance', activationProgression: 'shown' } as ChannelSkin['tracking'];

beforeEach(() => void vi.useFakeTimers());

function setUp() {
  const actions = { disable: vi.fn(), refetch: vi.fn(), refreshToken: vi.fn() };
  const updates = createCampaignUpdates(() => actions);
  function push({ listed = ['shown'], id = 'instance', type = 'CAMPAIGN_INSTANCE_UPDATE' } = {}): void {
    const update = {
      fetchDelaySeconds: 1,
      requiresVideoTokenRefresh: true,
      lastEvent: { type },
      campaignInstance: { id, activationProgressions: listed.map((each) => ({ id: each })) },
    };
    updates.apply(update as SponsorshipCampaignInstanceUpdate, SHOWN);
  }
  return { ...actions, push, stop: updates.stop };
}

it.each([
  ['user progress', { type: 'CAMPAIGN_INSTANCE_USER_PROGRESS' }, [0, 0, 0]],
  ['another instance', { id: 'other', listed: [] }, [0, 1, 1]],
  ['a replaced progression', { listed: ['next'] }, [1, 1, 1]],
  ['a withdrawn progression', { listed: [] }, [1, 0, 1]],
])('createCampaignUpdates on %s: disables, refetches, refreshes as needed', (_name, update, calls) => {
  const { push, disable, refetch, refreshToken } = setUp();
  push(update);
  vi.advanceTimersByTime(1000);
  expect([disable, refetch, refreshToken].map(({ mock }) => mock.calls.length)).toEqual(calls);
});

it('createCampaignUpdates refreshes the token once per cooldown and once after it, unless forced', () => {
  const { push, refreshToken } = setUp();
  for (let update = 0; update < 3; update++) push();
  vi.advanceTimersByTime(30_999);
  expect(refreshToken).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  expect(refreshToken).toHaveBeenCalledTimes(2);
  push({ listed: [] });
  vi.advanceTimersByTime(1000);
  expect(refreshToken).toHaveBeenCalledTimes(3);
});

it('createCampaignUpdates carries no pending update, refresh or cooldown over to the next channel', () => {
  const { push, stop, refreshToken } = setUp();
  push();
  push();
  vi.advanceTimersByTime(1000);
  push();
  stop();
  expect(vi.getTimerCount()).toBe(0);
  push();
  vi.advanceTimersByTime(1000);
  expect(refreshToken).toHaveBeenCalledTimes(2);
});
