/*
 * Tests who may enter the queue and when a silent request lapses, by calling the queue's functions
 * directly on a new world with a clock that the test moves.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { addRequest, dropSilentRequests, type Queue, queueOf, sizeOf } from './queue';

function setUp(change: Partial<Queue> = {}) {
  // The world reads the time through this object, so changing now moves the clock for code that
  // already holds the world.
  const time = { now: Date.now() };
  const world = createWorld({ now: () => time.now });
  const service = createContext(world, []);
  // Writes to the queue without changeQueue, so each case starts from an open queue plus its one
  // change.
  const queue = Object.assign(queueOf(world, requireChannel(world, 'orla')), { status: 'OPEN' }, change);
  return { time, service, queue, add: () => addRequest(service, queue, requireUser(world, 'me')) };
}

it.each<[Partial<Queue>, string]>([
  [{ status: 'PAUSED' }, 'QUEUE_NOT_OPEN'],
  [{ cap: 2, crowd: 2 }, 'QUEUE_FULL'],
  [{ followers: true, followMinutes: 1e9 }, 'NOT_ELIGIBLE'],
  [{ subs: true, subMonths: 999 }, 'NOT_ELIGIBLE'],
  [{ phone: true }, 'PHONE_NUMBER_NOT_VERIFIED'],
])('addRequest to a queue with %j refuses with %s', (change, code) => {
  expect(setUp(change).add()).toBe(code);
});

it('addRequest takes a request once, and drops it after 90 s without a heartbeat', () => {
  const { time, service, queue, add } = setUp();
  expect([add(), add()]).toEqual([undefined, 'USER_ALREADY_IN_QUEUE']);
  const sizeAfter = (ms: number) => {
    time.now += ms;
    dropSilentRequests(service);
    return sizeOf(queue);
  };
  // The steps add up: at 89,000 ms the request is still there, and at exactly 90,000 ms it is
  // gone.
  expect([sizeAfter(89_000), sizeAfter(1000)]).toEqual([1, 0]);
});
