/*
 * Runs one ad break through read, skipTo and advance, so that the texts emitted by second 60 are
 * exactly the cues that the seek kept, in order of their start.
 */
import type { LevelDetails } from 'hls.js';
import { expect, it } from 'vitest';
import { createTextCues } from './text-cues';

const range = (id: string, startTime: number, rest = {}) => [id, { id, startTime, attr: id, ...rest }];

/** Two ads of ten seconds; the second ends early. */
const dateRanges: LevelDetails['dateRanges'] = Object.fromEntries([
  range('first', 10, { duration: 10 }),
  range('first-start', 10),
  range('second', 20, { duration: 10 }),
  range('second-start', 20),
  range('end', 25, { class: 'vexora-stream-source' }),
]);

// At 23 the second ad still runs until 30, so cues from its start at 20 on are kept. At 28 the end
// at 25 is the latest match, and both ads go.
it.each([
  ['before the break', 5, ['first', 'first-start', 'second', 'second-start', 'end']],
  ['into the second ad', 23, ['second', 'second-start', 'end']],
  ['past an early end', 28, ['end']],
  ['past the break', 40, ['end']],
])('createTextCues: a seek %s emits only the ads that still play', (_, position, expected) => {
  const emitted: string[] = [];
  const cues = createTextCues((text) => emitted.push(JSON.parse(text)));
  cues.read({ dateRanges }, 0);
  cues.skipTo(position);
  cues.advance(60);
  expect(emitted).toEqual(expected);
});
