// @vitest-environment node
import { expect, onTestFinished, test } from 'vitest';
import { startService } from '../..';
import { createWorld, requireUser } from '../../world';
import { issueRelayCode } from './site-login';

test('/auth/handoff signs in once per code, and leads only to a path', async () => {
  const world = createWorld();
  const service = await startService({ world });
  onTestFinished(() => service.close());
  const body = new URLSearchParams({ code: issueRelayCode(world, requireUser(world, 'me')) });
  async function handOff(next: string) {
    const url = `${service.origin}/auth/handoff?${new URLSearchParams({ next })}`;
    const response = await fetch(url, { method: 'POST', body });
    return [response.headers.has('set-cookie'), (await response.json()).next];
  }
  expect(await handOff('/subs/orla?months=3')).toEqual([true, '/subs/orla?months=3']);
  expect(await handOff('//elsewhere.example')).toEqual([false, '/']);
});
