/*
 * Checks that text fragments become one body, with inclusive code point ranges for emotes and
 * moderated text.
 */
import { expect, it } from 'vitest';
import { reconstructBody } from './reconstruct-body';

it('reconstructBody counts code points, skips empty ranges, and falls back to the plain text', () => {
  const content = { __typename: 'Emote', emoteID: '7' };
  const held = { __typename: 'VodeDer' };
  const fragments = [
    { text: '🍎a ' },
    { text: '', content },
    { text: 'Wave', content },
    { text: '', content: held },
    { text: 'oaf', content: held },
  ];
  // The apple is one code point, so "🍎a " fills 0 to 2 and "Wave" starts at 3.
  expect(reconstructBody({ text: 'unused', fragments })).toEqual({
    body: '🍎a Waveoaf',
    emotes: [{ id: '7', start: 3, end: 6 }],
    moderatedRanges: [{ start: 7, end: 9 }],
  });
  expect(reconstructBody({ text: 'plain', fragments: [] })).toEqual({
    body: 'plain',
    emotes: [],
    moderatedRanges: [],
  });
});
