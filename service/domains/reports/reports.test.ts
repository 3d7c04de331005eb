// @vitest-environment node
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '../..';

let service: Service;
// Each test starts its own service, because the last one counts the reports that were filed.
beforeEach(async () => {
  service = await startService();
});
afterEach(() => service.close());

/**
 * Sends a report as the signed-in viewer and gives the code of the refusal, or undefined if it was
 * accepted. The fields replace the defaults of the input; target is taken out first because it is
 * a login, which has to become an id.
 */
async function report({ target = 'mira', ...fields }: Record<string, string>): Promise<string | undefined> {
  const targetID = service.context.world.userByLogin(target)?.id ?? 'nobody';
  const input = { sessionID: 'one', targetID, content: 'CHAT_REPORT', reasonID: 'spam', ...fields };
  const query = 'mutation ($input: ReportContentInput!) { reportContent(input: $input) { error { code } } }';
  const response = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify({ query, variables: { input } }),
  });
  return (await response.json()).data.reportContent.error?.code;
}

test.each<[Record<string, string>, string]>([
  [{ target: 'me' }, 'TARGET_IS_SELF'],
  [{ target: 'no_such_login' }, 'TARGET_NOT_FOUND'],
  [{ reasonID: 'other', description: ' ' }, 'INVALID_REPORT'],
])('reportContent refuses %o', async (fields, code) => {
  expect(await report(fields)).toBe(code);
});

test('reportContent files a repeated report once, and five in a minute', async () => {
  // The second "a" repeats a session, so six calls file five reports: a, b, c, d and e. That fills
  // the minute, and "f" is refused.
  for (const sessionID of 'aabcde') expect(await report({ sessionID })).toBeUndefined();
  expect(await report({ sessionID: 'f' })).toBe('RATE_LIMITED');
  expect(service.control('records', { kind: 'report' })).toHaveLength(5);
});
