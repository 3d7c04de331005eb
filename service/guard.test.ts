// @vitest-environment node
import { request } from 'node:http';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import { type Service, startService } from '.';

let service: Service;
beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

const END_STREAM = '/control/stream-down?login=pax';
const FOREIGN = 'https://evil.example';

/** Not `fetch`, which doesn't let its caller set Host. */
const statusOf = (method: string, path: string, headers: Record<string, string>) =>
  new Promise((resolve, reject) => {
    request(service.origin + path, { method, headers }, (response) => resolve(response.resume().statusCode))
      .on('error', reject)
      .end();
  });

it.each([
  ['an image on a foreign page', 'GET', END_STREAM, {}, 405],
  ['a foreign page', 'POST', END_STREAM, { Origin: FOREIGN }, 403],
  ['a page on another port', 'POST', END_STREAM, { Origin: 'http://127.0.0.1:1' }, 403],
  ['a sandboxed frame that posts', 'POST', END_STREAM, { Origin: 'null' }, 403],
  ['a sandboxed frame that loads a picture', 'GET', '/images/avatar/pax.svg', { Origin: 'null' }, 200],
  ['a rebound name', 'POST', END_STREAM, { Host: 'rebound.example', Origin: 'http://rebound.example' }, 403],
  ['a name that only begins as loopback', 'GET', '/service', { Host: 'localhost.example' }, 403],
  ['our own page', 'POST', '/control/records', { Host: 'localhost:80', Origin: 'http://localhost:80' }, 200],
])('guard, %s: %s %s %j gets %i', async (_who, method, path, headers, status) => {
  expect(await statusOf(method, path, headers)).toBe(status);
  expect(service.context.world.userByLogin('pax')?.stream).not.toBeNull();
});

it.each(['/', '/push'])('guard opens the socket at %s to our own origin only', async (path) => {
  const opens = (options: WebSocket.ClientOptions) =>
    new Promise((resolve) => {
      const socket = new WebSocket(service.origin.replace('http', 'ws') + path, options);
      socket.on('open', () => resolve(true)).on('error', () => resolve(false));
    });
  expect(await opens({ origin: service.origin })).toBe(true);
  expect(await opens({ origin: FOREIGN })).toBe(false);
  expect(await opens({ origin: 'null' })).toBe(false);
  expect(await opens({ headers: { Host: 'rebound.example' } })).toBe(false);
});
