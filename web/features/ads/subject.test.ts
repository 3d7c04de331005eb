/*
 * Checks that a subject survives the way through the page's fragment, and that unusable fragments
 * give null instead of an exception.
 */
import { expect, it } from 'vitest';
import { parseDsaSubject } from './subject';

/**
 * `URLSearchParams` escapes the JSON. Unescaped, the `&` in 'Tallow & Wick #1' would end the
 * parameter early.
 */
const hashOf = (subject: unknown) => `#${new URLSearchParams({ subject: JSON.stringify(subject) })}`;

it('parseDsaSubject reads a sponsorship whose name needs escaping', () => {
  const subject = { sponsorshipInput: {}, clientInput: {}, advertiserName: 'Tallow & Wick #1' };
  expect(parseDsaSubject(hashOf(subject))).toEqual(subject);
});

it.each([
  ['no fragment', ''],
  ['broken JSON', '#subject=%7B'],
  ['neither ad nor sponsorship', hashOf({ clientInput: {} })],
  ['a name that is no text', hashOf({ adInput: {}, clientInput: {}, advertiserName: {} })],
])('parseDsaSubject gives null for %s', (_, hash) => expect(parseDsaSubject(hash)).toBeNull());
