// @vitest-environment node
import { gql } from '@apollo/client';
import { parse, print, stripIgnoredCharacters } from 'graphql';
import { expect, it } from 'vitest';
import * as generated from '../generated/graphql';
import { queryTextOf } from './query-text';

it('queryTextOf keeps what a quoted text says', () => {
  const query = gql`
    query Search($first: Int = 5, $words: [String!]) {
      search(first: $first, words: $words, text: "two,  words: { \\"quoted\\" }", note: """a \\""" {  b }""") { id }
    }
  `;
  const text = queryTextOf(query);
  expect(text).toContain('"two,  words: { \\"quoted\\" }"');
  expect(parse(text, { noLocation: true })).toEqual(parse(print(query), { noLocation: true }));
});

it('queryTextOf leaves little to shorten in the app’s operations, and changes none', () => {
  let [shortest, sent] = [0, 0];
  for (const [name, document] of Object.entries(generated)) {
    if (!name.endsWith('Document') || typeof document !== 'object') continue;
    const text = queryTextOf(document);
    const shortestText = stripIgnoredCharacters(print(document));
    expect(stripIgnoredCharacters(text)).toBe(shortestText);
    sent += text.length;
    shortest += shortestText.length;
  }
  expect(sent / shortest).toBeLessThan(1.03);
});
