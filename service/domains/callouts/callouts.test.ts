// @vitest-environment node
import { expect, onTestFinished, test } from 'vitest';
import { startService } from '../..';
import { createWorld, requireChannel, requireUser, tokenOf } from '../../world';
import { resubNotificationOf } from './resubs';

// The order of the attempts matters: a stranger's attempt must fail without using up the token,
// the owner's then succeeds, and the owner's repeat finds nothing left.
test('useChatNotificationToken spends a token once, and only for its owner', async () => {
  const world = createWorld();
  const service = await startService({ world });
  onTestFinished(() => service.close());
  // The empty input relies on the control's defaults, which are the viewer me and the channel
  // orla, the same pair that is looked up next.
  service.control('resub', {});
  const tokenID = resubNotificationOf(world, requireUser(world, 'me'), requireChannel(world, 'orla'))?.token;

  async function share(login: string) {
    const query =
      'mutation ($input: UseChatNotificationTokenInput!) { useChatNotificationToken(input: $input) { isSuccess } }';
    const response = await fetch(`${service.origin}/gql`, {
      method: 'POST',
      headers: { Authorization: `OAuth ${tokenOf(login)}` },
      body: JSON.stringify({
        query,
        variables: { input: { channelLogin: 'orla', includeStreak: true, tokenID } },
      }),
    });
    return (await response.json()).data.useChatNotificationToken.isSuccess;
  }
  // The awaits run from left to right, so each request ends before the next begins.
  expect([await share('ada'), await share('me'), await share('me')]).toEqual([false, true, false]);
});
