// @vitest-environment node
import { gzipSync } from 'node:zlib';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '.';
import { passTime } from './domains/streams/life';
import { createWorld } from './world';

/**
 * All tests share this clock and nothing resets it, so the two-second steps of the sign-in test
 * carry over into the tests after it.
 */
let now = 1_790_000_000_000;
let service: Service;
beforeEach(async () => {
  service = await startService({ world: createWorld({ now: () => now }) });
});
afterEach(() => service.close());

/**
 * For URLSearchParams, fetch sets the form content type itself. A string body goes out as plain
 * text, even when it holds JSON.
 */
const post = (path: string, body: BodyInit) => fetch(service.origin + path, { method: 'POST', body });

it('service: signs a device in once somebody has approved its code', async () => {
  const begin = async () => (await post('/oauth2/device', new URLSearchParams({ client_id: 'app' }))).json();
  const poll = async (code: string) => {
    // No real time passes between polls. The service sees two seconds go by because its world
    // reads this variable.
    now += 2_000;
    const response = await post('/oauth2/token', new URLSearchParams({ device_code: code }));
    return { status: response.status, ...(await response.json()) };
  };
  const first = await begin();
  expect(await poll(first.device_code)).toMatchObject({ status: 400, error: 'authorization_pending' });
  // Lower case checks that a typed code is matched whatever its capitals.
  await post('/activate', new URLSearchParams({ user_code: first.user_code.toLowerCase(), login: 'mira' }));
  // The dot matters: `viewerOf` cuts the token there, and "mira-token" then leads back to the
  // login "mira".
  expect(await poll(first.device_code)).toMatchObject({
    status: 200,
    access_token: expect.stringMatching(/^mira-token\./),
  });

  const second = await begin();
  // No login is given here, and the token that comes back is the viewer's.
  service.control('approve-login');
  expect(await poll(second.device_code)).toMatchObject({
    access_token: expect.stringContaining(VIEWER_TOKEN),
  });

  const third = await begin();
  service.control('expire-logins');
  expect((await poll(third.device_code)).error).toContain('expired');
});

it('service: keeps analytics, packed or not, and crash reports', async () => {
  const events = (event: string) => JSON.stringify([{ event, properties: { channel: 'orla' } }]);
  const upload = (data: string) =>
    post('/gql', JSON.stringify({ query: 'mutation {}', variables: { input: { data, repository: 'app' } } }));
  await upload(events('plain'));
  // The same JSON as above, but gzipped and in base64, so the service has to tell the two forms
  // apart.
  await upload(gzipSync(events('packed')).toString('base64'));
  const report = { exception: { values: [{ type: 'TypeError', value: 'no such thing' }] } };
  await post('/api/1/envelope/', ['{}', '{"type":"event"}', JSON.stringify(report)].join('\n'));
  // An array in `toMatchObject` must agree in length and order, so a lost or doubled record fails.
  // Fields left out here are not compared.
  expect(service.control('records')).toMatchObject([
    { kind: 'analytics', name: 'plain', details: { channel: 'orla' } },
    { kind: 'analytics', name: 'packed' },
    { kind: 'crash', name: 'TypeError: no such thing' },
  ]);
});

it('service: serves the flags that the controls have set, a tried one until the next try', async () => {
  const flagNow = async () =>
    (await (await fetch(`${service.origin}/eppo/api/flag-config/v1/config`)).json()).flags['some-flag'];
  service.control('set-flags', { 'some-flag': 'on' });
  service.control('try-flags', { 'some-flag': 2 });
  expect(await flagNow()).toMatchObject({ variationType: 'INTEGER' });
  // An empty try drops the 2, and the "on" from `set-flags` shows again.
  service.control('try-flags', {});
  expect(await flagNow()).toMatchObject({
    variationType: 'STRING',
    variations: { fixture: { value: 'on' } },
  });
});

it('passTime gives the same streams for the same seed, and keeps steady channels live', () => {
  const steady = new Set(['orla']);
  // Each call builds a new world with the same seed and time, so the results differ if `passTime`
  // draws chance from anywhere but the world.
  const evening = () => {
    const world = createWorld({ now: () => now, seed: 7 });
    for (let step = 0; step < 500; step++) passTime(world, steady);
    return world.liveChannels().map(({ login, stream }) => [login, stream?.viewersCount]);
  };
  const later = evening();
  expect(later).toEqual(evening());
  // Guards against a `passTime` that does nothing, which would pass the comparison above. Starting
  // viewer counts come from the channel rows, so the other seed makes no difference.
  expect(later).not.toEqual(
    createWorld()
      .liveChannels()
      .map(({ login, stream }) => [login, stream?.viewersCount]),
  );
  expect(later.map(([login]) => login)).toContain('orla');
});
