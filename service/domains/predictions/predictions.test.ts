/*
 * Tests the rules for stakes, the payout and the scene's options. Each test gets its own world
 * from setUp, with a clock that moves only through wait, a running prediction and a viewer who is
 * ready to stake.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import type { ControlInput } from '../../part';
import { createWorld, requireChannel, requireUser } from '../../world';
import { walletOf } from '../channel-points';
import { endEvent, makePrediction } from './actions';
import { playPrediction } from './scene';
import { eventsOf, type PredictionEvent, stateOf } from './state';

function setUp(options: ControlInput = {}) {
  let now = Date.now();
  // The world reads the variable at each call, so wait can move time forward without real waiting.
  const world = createWorld({ now: () => now });
  const service = createContext(world, []);
  const channel = requireChannel(world, 'orla');
  const viewer = requireUser(world, 'me');
  const scene = playPrediction({ ...service, channel, options, newId: (kind) => kind });
  // Runs the scene to its first pause, after which its event is stored and open.
  scene.next();
  const event = eventsOf(world, channel)[0] as PredictionEvent;
  const wallet = walletOf(world, viewer, channel);
  // More than the 250,000 allowed in one event, so a stake that is too large fails on the limit
  // and not on the balance.
  wallet.balance = 300_000;
  stateOf(world).settings.set(viewer.id, { hasAcceptedTOS: true, isTemporaryChatBadgeEnabled: true });
  let count = 0;
  // Each call gets a new transaction id unless one is given; only then can a test repeat a
  // transaction.
  const stake = (outcome: number, points: number, transactionID = `id-${++count}`, user = viewer) =>
    makePrediction(service, user, {
      eventID: event.id,
      outcomeID: event.outcomes[outcome]?.id ?? '',
      points,
      transactionID,
    });
  const wait = (ms: number) => {
    now += ms;
  };
  return { world, service, channel, viewer, scene, event, wallet, stake, wait };
}

it('makePrediction books a stake once, and refuses by the rules', () => {
  const { world, channel, viewer, wallet, stake, wait } = setUp();
  expect(stake(0, 100, 'first')).toBeUndefined();
  expect(stake(0, 100, 'first')).toBe('DUPLICATE_TRANSACTION');
  expect(stake(1, 100)).toBe('MULTIPLE_OUTCOMES');
  // The first stake counts too: 100 + 249,901 = 250,001, one above the limit.
  expect(stake(0, 249_901)).toBe('MAX_POINTS_PER_EVENT');
  expect(stake(0, -5)).toBe('INVALID_POINTS');
  expect(stake(0, 10, 'own', channel)).toBe('FORBIDDEN');
  expect(stake(0, 10, 'new', requireUser(world, 'ada'))).toBe('MUST_ACCEPT_TOS');
  stateOf(world).restrictions.set(viewer.id, 'REGION_LOCKED');
  // The restriction itself comes back as the code, while the stake of 0 after it passes.
  expect(stake(0, 10)).toBe('REGION_LOCKED');
  expect(stake(0, 0)).toBeUndefined();
  wait(120_000);
  expect(stake(0, 0)).toBe('EVENT_NOT_ACTIVE');
  // Only the first stake was charged: 300,000 - 100. None of the refusals took points.
  expect(wallet.balance).toBe(299_900);
});

it.each([
  ['pays the winner the pool', 0, 300],
  ['keeps a lost stake', 1, -100],
  ['refunds on a cancellation', -1, 0],
])('endEvent %s', (_, winner, gain) => {
  // The third row's winner of -1 finds no outcome, and the fallback to null makes endEvent cancel.
  const { service, event, wallet, stake } = setUp();
  stake(0, 100);
  // Gives the other outcome 300 points without a stake behind them. The pool is then 400 and the
  // sole winner gets all of it: -100 + 400 = 300 gained.
  Object.assign(event.outcomes[1] ?? {}, { totalPoints: 300 });
  endEvent(service, event, event.outcomes[winner] ?? null);
  expect(wallet.balance).toBe(300_000 + gain);
});

it('playPrediction takes its outcome count and winner', () => {
  const { scene, event } = setUp({ outcomes: 5, winner: 4 });
  Array.from(scene);
  // The ids must differ, as stakes and the winner are matched to outcomes by id.
  expect(new Set(event.outcomes.map(({ id }) => id)).size).toBe(5);
  // The winner option counts from 1, so 4 is the outcome at position 3.
  expect(event).toMatchObject({ status: 'RESOLVED', winningOutcome: { id: event.outcomes[3]?.id } });
});
