import { createReplay, MAX_REPLAY_LINES } from '../app/screens/theatre/vod/replay/replay';
import { samplePage } from '../app/screens/theatre/vod/replay/testing';
import { compare } from './harness';

const STEPS = 50;
const REPLAYS = 20;

/** Plays the last `STEPS` seconds of many replays, each holding `count` comments. They are built ahead of the clock. */
function stepsWith(count: number, rounds: number) {
  const firstPage = samplePage(0, count, false);
  const start = count - STEPS - 1;
  const create = () =>
    createReplay({
      startSeconds: start,
      firstPage,
      linkedOffset: null,
      blockedUserIds: new Set(),
      getVideoLength: () => count,
      fetchPage: () => Promise.resolve(firstPage),
    });
  const batches = Array.from({ length: rounds }, () => Array.from({ length: REPLAYS }, create));
  return () => {
    for (const replay of batches.pop() ?? []) {
      for (let step = 1; step <= STEPS; step++) replay.setPlayhead(start + step);
    }
  };
}

const ROUNDS = 7;
const WITH_WARM_UP = ROUNDS + 2;

// The second baseline fills the list too, so the two sides publish equally many lines.
for (const held of [100, MAX_REPLAY_LINES + STEPS]) {
  await compare({
    name: `a replay step, 5,000 held comments against ${held}`,
    ours: stepsWith(5000, WITH_WARM_UP),
    baseline: stepsWith(held, WITH_WARM_UP),
    rounds: ROUNDS,
  });
}
