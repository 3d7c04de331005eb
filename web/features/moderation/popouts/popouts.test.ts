/*
 * Tests the pop-out helpers at their edges: how reward counts are shortened, how logins and ids
 * are escaped in addresses, and when a push payload's user has to be looked up. The page set up
 * below answers that lookup.
 */
import { expect, it, vi } from 'vitest';
import { getGraphQLClient } from '#web/platform';
import { setUpPage } from '../../../platform/testing';
import { openRewardQueuePopout, openShieldModePopout, resolveShieldModeUser, unbanRequestPath } from '.';
import { formatRequestCount } from './request-count';

vi.setConfig({ testTimeout: 60_000 });

const { idOf } = setUpPage();

it.each([
  [[60, 50], false, '99+'],
  [[99], false, '99'],
  [[3, 4], true, '7+'],
  [[0], true, ''],
])('formatRequestCount: %j, at maximum %s, is "%s"', (counts, isCountAtMaximum, text) => {
  // Every count in a row gets the same flag. 60 + 50 = 110 is over 99, so the cap applies, while a
  // total of 0 gives no text even at maximum.
  expect(formatRequestCount(counts.map((count) => ({ count, isCountAtMaximum })))).toBe(text);
});

it('openRewardQueuePopout and openShieldModePopout encode logins and ids, and survive a blocked window', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  openRewardQueuePopout('mod_view', '../a?b', '1', 'x&y=z');
  expect(openShieldModePopout('a/b#c')).toBeNull();
  // Drops everything through the first "/popout", so the site's host does not matter here.
  expect(open.mock.calls.map(([url]) => String(url).replace(/^.*?\/popout/, ''))).toEqual([
    '/..%2Fa%3Fb/reward-queue?rewardID=x%26y%3Dz',
    '/moderator/a%2Fb%23c/shield-mode',
  ]);
  expect(unbanRequestPath('1/2')).toBe('/popout/moderator/unban-request/1%2F2');
});

it('resolveShieldModeUser reads a payload that has a login, and looks up one that has none', async () => {
  const client = getGraphQLClient();
  const payload = { id: '1', login: 'ann', profile_image_url: '/%s/a-%s.png' };
  expect(await resolveShieldModeUser(client, payload)).toMatchObject({
    displayName: 'ann',
    profileImageURL: '/50x50/a-50x50.png',
  });
  // The capital letter shows that the name came from the lookup.
  expect(await resolveShieldModeUser(client, { id: idOf('ben') })).toMatchObject({ displayName: 'Ben' });
});
