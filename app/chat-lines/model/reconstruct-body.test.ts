import { expect, it } from 'vitest';
import { reconstructBody } from './reconstruct-body';

it('reconstructBody counts code points, skips empty emotes, and falls back to the plain text', () => {
  const content = { __typename: 'Emote', emoteID: '7' };
  const fragments = [{ text: '🍎a ' }, { text: '', content }, { text: 'Wave', content }];
  expect(reconstructBody({ text: 'unused', fragments })).toEqual({
    body: '🍎a Wave',
    emotes: [{ id: '7', start: 3, end: 6 }],
  });
  expect(reconstructBody({ text: 'plain', fragments: [] })).toEqual({ body: 'plain', emotes: [] });
});
