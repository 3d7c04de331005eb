// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type Service, startService, VIEWER_TOKEN } from '.';
import { createContext } from './context';
import { domains } from './domains';
import { sendJson } from './http';
import type { Domain } from './part';
import { createWorld, type World } from './world';

let service: Service | undefined;
// Runs after a failed test too. Clearing the variable keeps a test that never got its service
// started from closing the previous one again.
afterEach(async () => {
  await service?.close();
  service = undefined;
});

/**
 * Starts a service with the usual domains plus one made from the argument, so a test sees it work
 * next to the real ones. `ask` posts a query as the viewer.
 */
async function startWith(domain: Omit<Domain, 'title'>, isLively = false) {
  const started = await startService({
    world: createWorld({ isLively }),
    domains: [...domains, { title: 'Test', ...domain }],
  });
  service = started;
  const get = (path: string) => fetch(started.origin + path);
  async function ask(query: string) {
    const headers = { Authorization: `OAuth ${VIEWER_TOKEN}` };
    const body = JSON.stringify({ query });
    return (await fetch(`${started.origin}/gql`, { method: 'POST', headers, body })).json();
  }
  return { ...started, get, ask };
}

/** A world's records. The rest of it is functions. */
const recordsOf = (world: World) =>
  Object.fromEntries(Object.entries(world).filter(([, value]) => typeof value === 'object'));

it('service: accepts every thing to try twice, in any order, and forgets them all when it starts over', async () => {
  const options = { now: () => 1_790_000_000_000, isLively: true };
  // A second world from the same options, seeded but never played with, is what the used one is
  // compared with at the end. The fixed clock keeps times equal in both.
  const untouched = createContext(createWorld(options), domains).world;
  const started = await startService({ world: createWorld(options) });
  service = started;
  const listed = domains.flatMap((domain) => domain.thingsToTry ?? []);
  const failures: string[] = [];
  // For things A, B and C the order is C, B, A, A, B, C, so any two of them run in both orders.
  // `toReversed` copies, which leaves `listed` in its own order for the second half.
  for (const { title, as, channel, before = [], steps = [] } of [...listed.toReversed(), ...listed]) {
    // Stands outside the `try`: a login that doesn't exist ends the test at once, while a failing
    // control is noted under its title and the loop goes on.
    for (const login of [as, channel])
      if (login) expect(started.context.world.userByLogin(login), title).not.toBeNull();
    const calls = [...before, ...steps];
    const isRenaming = calls.some(([name]) => name === 'rename');
    try {
      // The same calls run twice with no start-over between the rounds, so a control has to cope
      // with what its own first run left behind. Only things that rename a user start over after
      // each round.
      for (const round of [calls, calls]) {
        for (const call of round) await started.control(...call);
        // The next one may use the old name. The desk starts over before each, which takes too long here.
        if (isRenaming) started.control('start-over');
      }
    } catch (error) {
      failures.push(`${title}: ${error}`);
    }
  }
  // Comparing the whole list shows the titles of all failing things in one run.
  expect(failures).toEqual([]);

  started.control('start-over');
  // Compares records only, since the functions of two worlds are never equal.
  expect(recordsOf(started.context.world)).toEqual(recordsOf(untouched));
});

it('service: refuses two resolvers for one field', async () => {
  // `Query.currentUser` already has a resolver among the usual domains, so merging fails while the
  // service starts, and the error names the field.
  await expect(startWith({ resolvers: { Query: { currentUser: () => null } } })).rejects.toThrow(
    'currentUser',
  );
});

it("service: serves a domain's pages and pictures", async () => {
  const { get } = await startWith({
    pages: { '/help/': ({ response, url }) => sendJson(response, url.pathname) },
    pictures: { dot: (name) => (name === 'red' ? { width: 1, height: 1, body: '<circle/>' } : null) },
  });
  // A page whose key ends in a slash also gets the paths below it, with the full path in `url`.
  expect(await (await get('/help/a/b')).json()).toBe('/help/a/b');
  expect(await (await get('/images/dot/red.svg')).text()).toContain('<circle/>');
  // A picture function gets the name without ".svg", and its null becomes a 404.
  expect((await get('/images/dot/blue.svg')).status).toBe(404);
});

it.each([true, false])("service: sets a domain's flags in a lively world only: %s", async (isLively) => {
  const { get } = await startWith({ flags: { applause: true } }, isLively);
  const { flags } = await (await get('/eppo/api/flag-config/v1/config')).json();
  // Looks for the key itself, because a flag that is present but false would still count as set.
  expect('applause' in flags).toBe(isLively);
});

it('service: lets a domain refuse or withhold a chat message', async () => {
  const { ask, context } = await startWith({
    screenChatMessage({ text }) {
      if (text === 'rude') return { id: 'msg_rejected', dropReason: 'MSG_REJECTED', text: 'No.' };
      return text === 'odd' ? 'withheld' : undefined;
    },
  });
  const reasons = [];
  for (const text of ['rude', 'odd', 'fine']) {
    const input = `{channelID: "900", message: "${text}", nonce: "n"}`;
    const { data } = await ask(`mutation { sendChatMessage(input: ${input}) { dropReason } }`);
    reasons.push(data.sendChatMessage.dropReason);
  }
  // The sender learns of "rude" through its drop reason. "odd" answers null just as "fine" does,
  // so the reply doesn't tell that it was withheld.
  expect(reasons).toEqual(['MSG_REJECTED', null, null]);
  // Neither the refused nor the withheld message may reach the room.
  expect(context.world.roomOf('900').messages.map(({ text }) => text)).toEqual(['fine']);
});

it('service: lets a domain guard a push topic', async () => {
  const { origin } = await startWith({
    refuseTopic: (topic) => (topic === 'secret' ? 'forbidden' : undefined),
  });
  const socket = new WebSocket(`${origin.replace('http', 'ws')}/push`);
  const frames: unknown[] = [];
  // Listens before the socket opens, so no early frame is missed.
  socket.on('message', (data) => frames.push(JSON.parse(String(data))));
  socket.on('open', () => {
    socket.send(JSON.stringify({ op: 'auth', token: null }));
    socket.send(JSON.stringify({ op: 'listen', topics: ['secret', 'open'] }));
  });
  // Refusing "secret" must not fail the rest of the same request: "open" is still subscribed, and
  // the reply lists it alone.
  await vi.waitFor(() => expect(frames).toContainEqual({ op: 'subscribed', topics: ['open'] }));
});
