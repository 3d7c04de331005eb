/*
 * Drives the pipeline through its two inputs, push messages and the ongoing query's answer, and
 * checks the resulting card and the changes to the stack. Messages pass through the pubsub parser,
 * so the tests cover its output as well. Time is faked, which lets callouts and endings be
 * compared as exact timelines in milliseconds. The tests at the end call model functions directly,
 * without a pipeline.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { zelvane } from '#app/pubsub';
import { createHighlightStackStore } from '../../highlights';
import { enqueueTrovikCallout, type TrovikHitEntry, type TrovikHitTier, trovikHitTier } from '../model';
import { applyTrovikSnapshot, createTrovikPipelineRefs, resetTrovikPipeline, seedOngoingTrovik } from '.';

/**
 * Marks an execution as a Trovik. The pipeline remembers the id, so later messages of the same
 * execution can leave the mark out.
 */
const MARK = { variantTrainDetails: { __typename: 'TrovikTrainDetails' } };
const hit = (display_name: string, hit_size = 'SMALL') => ({ display_name, hit_size });

function setUp() {
  const refs = createTrovikPipelineRefs();
  const stack = createHighlightStackStore(() => 'uuid');
  const onChange = vi.fn();
  stack.subscribe(onChange);
  function send(type: string, data: object = {}): void {
    // The id defaults to 'a' here and in `seed`, so both inputs mean the same execution unless a
    // test passes another.
    const snapshot = zelvane('1').parser({ type: `zelvane-${type}`, data: { id: 'a', ...data } });
    // Without this, a refused message could let a test pass that expects no change.
    if (!snapshot) throw new Error('The parser refused the message');
    applyTrovikSnapshot(stack, snapshot, '1', refs, 'orla');
  }
  const seed = (execution: object = {}) =>
    seedOngoingTrovik(stack, { id: 'a', ...MARK, ...execution }, '1', refs);
  /** Runs all timers, and returns when each new value of `read` appeared. */
  function timeline(read: () => unknown) {
    const start = Date.now();
    const seen: [number, unknown][] = [[0, read()]];
    // Ends only when no timer is left, so a timer that kept renewing itself would hang the test.
    while (vi.getTimerCount() > 0) {
      vi.advanceTimersToNextTimer();
      // Compares by identity, so `read` should return primitives; a fresh object would be recorded
      // at every timer.
      if (read() !== seen.at(-1)?.[1]) seen.push([Date.now() - start, read()]);
    }
    return seen;
  }
  return { refs, stack, onChange, send, seed, timeline };
}

// Date is faked along with the timers, which `timeline` relies on for its differences.
beforeEach(() => void vi.useFakeTimers());

describe('applyTrovikSnapshot', () => {
  it('applies only new snapshots of the marked execution, and changes the stack only then', () => {
    const { refs, onChange, send } = setUp();
    const stage = (deteriorationStage: string) => ({ variantTrainDetails: { deteriorationStage } });
    send('start', { id: 'ordinary' });
    // An execution that was never marked is ignored, even though it is the first one seen.
    expect(onChange).not.toHaveBeenCalled();
    send('progression', { ...MARK, sequence_id: 1, expires_at: '2030-01-01T00:00:00Z' });
    // Carries neither the mark nor an expiry: the id admits it, and the expiry stays that of the
    // message before.
    send('progression', { ...stage('DETERIORATED'), sequence_id: 7 });
    onChange.mockClear();
    // Repeats sequence 7 and is dropped; otherwise the damage would become ALMOST_BROKEN.
    send('progression', { ...stage('ALMOST_BROKEN'), sequence_id: 7 });
    // This one is admitted, but it leads to an equal payload, so the stack isn't touched.
    send('progression', { sequence_id: 8 });
    send('end', { id: 'ordinary' });
    expect(onChange).not.toHaveBeenCalled();
    expect(refs.current).toMatchObject({ damageState: 'DETERIORATED', expiresAt: '2030-01-01T00:00:00Z' });
  });

  it('plays the intro, leaves the row empty, then rests on the call to action', () => {
    const { refs, send, timeline } = setUp();
    send('start', MARK);
    const row = () =>
      refs.current?.callout?.kind === 'idle' && `${refs.current.callout.copy} ${refs.current.calloutPhase}`;
    // Each intro callout shows for 6000 ms and fades for 200. The row is empty from 12 400, and
    // the call to action returns 2000 ms later.
    expect(timeline(row)).toEqual([
      [0, 'cta shown'],
      [6000, 'cta fading'],
      [6200, 'rally shown'],
      [12_200, 'rally fading'],
      [12_400, false],
      [14_400, 'cta shown'],
    ]);
    // Intro callouts aren't hits, so the card has none to play.
    expect(refs.current?.hitNonce).toBe(0);
  });

  it('bounds a flood of hits, and drains it faster the more are waiting', () => {
    const { refs, send, seed, timeline } = setUp();
    // Seeding queues no intro, so the first hit is shown at once.
    seed();
    for (let count = 0; count < 100; count++) send('progression', { trovik_hits: [hit('Mira')] });
    // One hit is on the card, 20 wait, and a single timer drives them; the rest of the 100 were
    // dropped.
    expect([refs.calloutQueue.length, vi.getTimerCount()]).toEqual([20, 1]);
    const times = timeline(() => refs.current?.hitNonce).map(([ms]) => ms);
    const gaps = times.slice(1).map((ms, index) => ms - (times[index] ?? 0));
    // Each gap is a dwell plus the 200 ms fade. The first hit had nobody behind it and dwells
    // 1500. The next has 19 behind it: with 10 or more waiting the dwell is 500, with 5 to 9 it is
    // 1000, and below that 1500 again.
    expect(gaps).toEqual([1700, ...Array(10).fill(700), ...Array(5).fill(1200), ...Array(4).fill(1700)]);
  });

  // The start of each beat is the sum of the dwells before it: 1500, then 4200 more, then 6000 for
  // the swing and 6000 for the rewards.
  const named = { final_hit: 0, broken: 1500, final_swing: 5700, rewards: 11_700, gone: 17_700 };
  it.each([
    ['a burst', { end_reason: 'COMPLETED', breaking_hit: hit('Ada') }, false, named],
    ['a late breaker', { end_reason: 'COMPLETED' }, true, named],
    [
      'no breaker',
      { end_reason: 'COMPLETED' },
      false,
      { final_hit: 0, broken: 1500, rewards: 5700, gone: 11_700 },
    ],
    [
      'an expiry',
      { breaking_hit: hit('Ada') },
      true,
      { timed_out: 0, retracting: 500, times_up: 1100, gone: 7100 },
    ],
  ])('plays the ending of %s', (_name, end, hasLateHit, beats) => {
    const { refs, send, timeline } = setUp();
    send('start', MARK);
    send('end', end);
    // The first end wins. If this one counted, its reason would switch the burst to the expired
    // outro.
    send('end', { end_reason: 'OTHER' });
    // The last hit of the list is taken as the breaker, so Ada is credited and not Mira.
    if (hasLateHit) send('progression', { trovik_hits: [hit('Mira'), hit('Ada')] });
    // The cases that share the `named` timeline are those that credit a breaker.
    expect(refs.current?.breakerDisplayName).toBe(beats === named ? 'Ada' : undefined);
    const seen = timeline(() => refs.current?.postEndPhase ?? 'gone');
    expect(seen).toEqual(Object.entries(beats).map(([phase, ms]) => [ms, phase]));
    // A straggler of the ended Trovik must not bring its card back.
    send('progression', MARK);
    expect(refs.current).toBeNull();
  });

  it('shows the hits of the next Trovik if its start was missed, also after a late hit of the last one', () => {
    const { refs, send, seed } = setUp();
    send('start', MARK);
    send('end', { sequence_id: 40 });
    // Comes after the end, which cleared the sequence counter. If it raised the counter to 41,
    // sequence 2 of the next Trovik would be refused as old.
    send('progression', { sequence_id: 41, trovik_hits: [hit('Mira')] });
    vi.runAllTimers();
    // Stands in for the missed start: seeding makes 'b' the known Trovik, so the unmarked message
    // below is admitted.
    seed({ id: 'b' });
    send('progression', { id: 'b', sequence_id: 2, trovik_hits: [hit('Ada')] });
    expect(refs.current?.callout).toMatchObject({ displayName: 'Ada' });
  });

  it('abandons an ending for a new Trovik, and leaves no timer after a reset', () => {
    const { refs, stack, send } = setUp();
    send('start', MARK);
    send('end', { end_reason: 'COMPLETED' });
    send('start', { ...MARK, id: 'b' });
    // Goes past 1500 ms, when the abandoned ending would have moved on to its next beat.
    vi.advanceTimersByTime(2000);
    expect([refs.current?.trovikID, refs.current?.postEndPhase]).toEqual(['b', undefined]);
    // The intro of 'b' is still playing, so there is a running timer to cancel.
    resetTrovikPipeline(stack, refs);
    expect(stack.getState().highlights).toEqual([]);
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('seedOngoingTrovik', () => {
  it.each([MARK, {}])('seeds nothing after the end has overtaken the response (%#)', (mark) => {
    const { onChange, send, seed } = setUp();
    // Without the mark, the pipeline can't tell that a Trovik ended, but it notes the id of any
    // ended execution, and that is enough to refuse the seed.
    send('end', { ...mark, end_reason: 'COMPLETED' });
    seed();
    expect(onChange).not.toHaveBeenCalled();
  });

  // 'soon' doesn't parse and counts as no expiry. Each other row breaks one condition of a live
  // Trovik.
  it.each([
    [{ expiresAt: 'soon' }, true],
    [{ expiresAt: '2001-01-01T00:00:00Z' }, false],
    [{ isActive: false }, false],
    [{ endedAt: '2001-01-01T00:00:00Z' }, false],
    [{ variantTrainDetails: { __typename: 'MythicTrainDetails' } }, false],
  ])('%j seeds a card: %s', (execution, isSeeded) => {
    const { refs, seed } = setUp();
    seed(execution);
    expect(refs.current !== null).toBe(isSeeded);
  });
});

it('enqueueTrovikCallout: a full queue drops its oldest weakest hit, or a weaker new one', () => {
  const entry = (tier: TrovikHitTier, displayName = ''): TrovikHitEntry => ({
    kind: 'hit',
    tier,
    displayName,
  });
  // Twenty entries fill the queue. The positions serve as names, so the result shows which of the
  // two WHACKs was dropped: the older one, at 3.
  const queue = Array.from({ length: 20 }, (_, at) =>
    entry(at === 3 || at === 8 ? 'WHACK' : 'SLAM', String(at)),
  );
  // A SWING is weaker than everything queued, so it is the one to go.
  expect(enqueueTrovikCallout(queue, entry('SWING'))).toEqual(queue);
  expect(enqueueTrovikCallout(queue, entry('WHACK'))).toEqual([
    ...queue.filter((_, at) => at !== 3),
    entry('WHACK'),
  ]);
});

// 4.5 gifts reach the row at 2 but not the one at 5, and a quantity of 99 just misses the lowest
// zibs row. Infinity exceeds every minimum, yet must not rate above SWING.
it.each([
  ['TIER_3_GIFTED_SUB', 1, 'SWING'],
  ['TIER_1_GIFTED_SUB', 4.5, 'WHACK'],
  ['TIER_1_GIFTED_SUB', 11, 'SMASH'],
  ['TIER_3_SUB', 1, 'SLAM'],
  ['CHEER', 99, 'SWING'],
  ['CHEER', 500, 'SLAM'],
  ['CHEER', Infinity, 'SWING'],
])('trovikHitTier: %s of %d is a %s', (action, quantity, tier) => {
  expect(trovikHitTier({ action, quantity })).toBe(tier);
});
