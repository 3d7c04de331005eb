/*
 * Checks the branded content query against the test service for a channel that declares it, one
 * that doesn't, and one without an answer.
 */
import { expect, it } from 'vitest';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { CLIP_BRANDED_CONTENT_QUERY } from './branded-content';

it.each([
  ['hex_and_honey', true],
  ['orla', false],
  ['me', undefined],
])('ClipBrandedContent answers for %s: %s', async (login, isBranded) => {
  const { client } = createServiceGraphQLClient();
  const { data, error } = await client.query({ query: CLIP_BRANDED_CONTENT_QUERY, variables: { login } });
  expect(error).toBeUndefined();
  // A missing user or stream gives undefined, which toBe keeps apart from false.
  expect(data?.user?.stream?.contentPolicyProperties?.hasBrandedContent).toBe(isBranded);
});
