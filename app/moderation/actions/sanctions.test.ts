/*
 * Runs sanctions, role changes and monitoring changes against a simulated service, with responses
 * that come late, get lost or never had a request arrive. `setUp` loads mira's strike status into
 * the cache and holds the first mutation response. A test then starts a change, lets something
 * happen meanwhile, and calls `respond` to deliver the response or fail it. The checks compare the
 * returned outcome, what the cache shows and what the service has recorded, since these can drift
 * apart.
 */
import { ApolloLink } from '@apollo/client/link';
import { createIntl } from 'react-intl';
import { throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { actionsAgainst } from '../../../service/domains/moderation';
import { requireUser } from '../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../test/kit/service';
import {
  CHAT_MODERATOR_STRIKE_STATUS_QUERY,
  isTargetTimedOut,
  UNBAN_USER_FROM_CHAT_ROOM_MUTATION,
} from '../operations';
import { changeMonitoring } from './monitoring';
import { changeRole } from './roles';
import { banChatter, unbanChatter } from './sanctions';

const channelID = '900';

/** Orla in her own channel. The service does as asked, and its first response waits for `respond`. */
async function setUp() {
  const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
  const mira = requireUser(world, 'mira');
  const userID = mira.id;
  const strike = {
    query: CHAT_MODERATOR_STRIKE_STATUS_QUERY,
    variables: { channelID, targetUserID: userID },
  };
  // `isShown` reads this same query with the same variables from the cache, so the result has to
  // be there before a test changes anything.
  await client.query(strike);
  const respond = holdNextResponse(client, 'mutation');
  return {
    client,
    world,
    target: { channelID, login: 'mira', userID },
    respond,
    // `true` includes optimistic data, so a change is visible here while its response is still
    // held.
    isShown: () => isTargetTimedOut(client.readQuery(strike, true)),
    isBanned: () => world.roomOf(channelID).bans.has(userID),
    countTimeouts: () =>
      actionsAgainst(world, mira, requireUser(world, 'orla')).filter(({ action }) => action === 'timeout')
        .length,
  };
}

it('banChatter, then unbanChatter: a late response to the timeout doesn’t bring it back', async () => {
  const { client, target, respond, isShown, isBanned } = await setUp();
  const timeout = banChatter(client, { ...target, expiresIn: '600s' });
  expect(isShown()).toBe(true);
  // Both calls have the subject "sanction/900/mira", so the lift supersedes the timeout that is
  // still waiting.
  const lift = unbanChatter(client, target);
  expect(isShown()).toBe(false);
  await respond();
  // "replaced" makes `sanction` return before it writes the strike, so the timeout's late payload
  // never reaches the cache.
  expect([(await timeout).status, (await lift).status]).toEqual(['replaced', 'done']);
  expect([isShown(), isBanned()]).toEqual([false, false]);
});

it('banChatter: a late response leaves alone what another moderator has done since', async () => {
  const { client, target, respond, isShown, isBanned } = await setUp();
  const timeout = banChatter(client, { ...target, expiresIn: '600s' });
  // The service has carried out the timeout although its response is held. Without this wait, the
  // unban below could arrive first.
  await vi.waitFor(() => expect(isBanned()).toBe(true));
  const input = { channelID, bannedUserLogin: 'mira' };
  // Sent directly, as from another moderator. `unbanChatter` would share the timeout's subject and
  // replace it.
  await client.mutate({ mutation: UNBAN_USER_FROM_CHAT_ROOM_MUTATION, variables: { input } });
  await client.query({
    query: CHAT_MODERATOR_STRIKE_STATUS_QUERY,
    variables: { channelID, targetUserID: target.userID },
    fetchPolicy: 'network-only',
  });
  await respond();
  expect((await timeout).status).toBe('done');
  // `banChatter` first writes its own late payload, then rereads the status without awaiting it.
  // The timeout may therefore show for a moment after the outcome is in.
  await vi.waitFor(() => expect(isShown()).toBe(false));
});

it('banChatter: a timeout whose response is lost is made once', async () => {
  const { client, target, respond, countTimeouts } = await setUp();
  // A command knows the login only.
  const timeout = banChatter(client, { channelID, login: target.login, expiresIn: '600s' });
  // The timeout has been made, but the sender sees an error. When `send` runs again, it finds a
  // timeout no older than its first attempt and returns without a second mutation.
  await respond(new Error('offline'));
  expect((await timeout).status).toBe('done');
  expect(countTimeouts()).toBe(1);
});

it('banChatter: a timeout whose request is lost is sent again, though an earlier one still runs', async () => {
  const { client, world, target, respond, countTimeouts } = await setUp();
  const timeout = { ...target, expiresIn: '600s' };
  const earlier = banChatter(client, timeout);
  await respond();
  await earlier;
  const strike = world.roomOf(channelID).bans.get(target.userID);
  const aMinuteBefore = (time?: string | null) => new Date(Date.parse(time ?? '') - 60_000).toISOString();
  // Both times move by a minute, so the length stays 600 s. With 540 s left, `isTimedOutSince`
  // gets an age of 60 s, too old to be the timeout sent below.
  Object.assign(strike ?? {}, {
    createdAt: aMinuteBefore(strike?.createdAt),
    expiresAt: aMinuteBefore(strike?.expiresAt),
  });
  const { link } = client;
  // Fails a single request and puts the real link back, so the next attempt gets through.
  const disconnect = () => {
    client.setLink(link);
    return throwError(() => new Error('offline'));
  };
  client.setLink(new ApolloLink(disconnect));
  // Without the id, the first request is the mutation itself. With it, the login lookup would use
  // up the failure, and `sentAt` would still be unset on the next attempt.
  expect((await banChatter(client, { ...timeout, userID: undefined })).status).toBe('done');
  expect(countTimeouts()).toBe(2);
});

it('banChatter and unbanChatter: whose id is known is meant, also once somebody else has their old login', async () => {
  const { client, world, target, respond, isBanned } = await setUp();
  // The target still says "mira", which is noor's login from here on. Only the id leads to
  // "mira_elsewhere".
  requireUser(world, 'mira').login = 'mira_elsewhere';
  const noor = requireUser(world, 'noor');
  noor.login = 'mira';
  const ban = banChatter(client, target);
  await respond();
  expect((await ban).status).toBe('done');
  expect([isBanned(), world.roomOf(channelID).bans.has(noor.id)]).toEqual([true, false]);
  await unbanChatter(client, target);
  expect(isBanned()).toBe(false);
  // The lookup by id now finds no login, so the ban is refused rather than sent to noor under the
  // old one.
  world.users.delete(target.userID);
  expect(await banChatter(client, target)).toMatchObject({ status: 'refused', code: 'TARGET_NOT_FOUND' });
});

const intl = createIntl({ locale: 'en' });
type Setup = Awaited<ReturnType<typeof setUp>>;

// Sanctions report a `status`, the other two an `isDone`, so each row brings the part of the
// outcome to match.
it.each<[string, (setup: Setup) => Promise<object>, object]>([
  ['a ban', ({ client, target }) => banChatter(client, target), { status: 'done' }],
  ['a role', ({ client, target }) => changeRole(client, intl, 'mod', target), { isDone: true }],
  [
    'a treatment',
    ({ client, target }) => changeMonitoring(client, intl, 'monitor', target),
    { isDone: true },
  ],
])('%s whose response is lost counts as made', async (_, change, outcome) => {
  const setup = await setUp();
  const result = change(setup);
  await setup.respond(new Error('offline'));
  expect(await result).toMatchObject(outcome);
});
