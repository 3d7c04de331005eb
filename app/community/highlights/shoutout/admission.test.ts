import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ShoutoutEvent } from '#app/pubsub';
import { type AdmissionInputs, createShoutoutAdmission } from './admission';

const SHOUTOUT = { shoutoutID: 'one', targetUserID: 'target' } as ShoutoutEvent;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
});
afterEach(() => void vi.restoreAllMocks());

function setUp(change: Partial<AdmissionInputs> = {}, self: object = {}) {
  const query = vi.fn(async () => ({ data: { user: { id: 'target', self } } }));
  const inputs: AdmissionInputs = {
    client: { query } as never,
    flags: undefined,
    channelId: 'channel',
    viewerId: 'viewer',
    viewers: null,
    excludedIds: new Set(),
    isOff: false,
    show: vi.fn(),
    ...change,
  };
  return { ...createShoutoutAdmission(() => inputs), inputs, query };
}

it.each<[string, Partial<AdmissionInputs>, object, number, number]>([
  ['a viewer at the cap', { viewers: 100_000 }, {}, 1, 1],
  ['a viewer outside the sample', { viewers: 1_000_000 }, {}, 0, 0],
  ['the broadcaster above the cap', { viewers: 1_000_000, viewerId: 'channel' }, {}, 1, 0],
  ['a signed-out viewer', { viewerId: undefined }, {}, 1, 0],
  ['the target', { viewerId: 'target' }, {}, 0, 0],
  ['a follower without a follow time', {}, { follower: { followedAt: null } }, 0, 1],
  ['a banned viewer', {}, { banStatus: { expiresAt: null } }, 0, 1],
  ['a viewer who blocked the target', { excludedIds: new Set(['target']) }, {}, 0, 1],
])('createShoutoutAdmission: %s', async (_name, change, self, shown, requests) => {
  const { admit, inputs, query } = setUp(change, self);
  admit(SHOUTOUT);
  await vi.runAllTimersAsync();
  expect(inputs.show).toHaveBeenCalledTimes(shown);
  expect(query).toHaveBeenCalledTimes(requests);
});

it('createShoutoutAdmission checks a repeated shout-out once', async () => {
  const { admit, query } = setUp();
  admit(SHOUTOUT);
  admit(SHOUTOUT);
  await vi.runAllTimersAsync();
  expect(query).toHaveBeenCalledOnce();
});

it('createShoutoutAdmission drops a response that arrives after the service has stopped', async () => {
  const { admit, stop, inputs, query } = setUp();
  admit(SHOUTOUT);
  vi.runAllTimers();
  stop();
  await vi.runAllTimersAsync();
  expect(query).toHaveBeenCalledOnce();
  expect(inputs.show).not.toHaveBeenCalled();
});
