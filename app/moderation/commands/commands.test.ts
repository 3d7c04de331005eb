/*
 * Runs typed commands through the real dispatcher and context, and checks what comes out: notices,
 * chat text, analytics events, error reports and request input. Some tests use a simulated service
 * that remembers bans and roles between commands, others a client with canned answers or a
 * replaced `mutate`. One helper builds the context and collects the output in arrays that the
 * assertions read.
 */
import type { ApolloClient } from '@apollo/client';
import { createIntl } from 'react-intl';
import { describe, expect, it, vi } from 'vitest';
import { createTestGraphQLClient, createTestPlatform } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { CHANNEL_SHIELD_MODE_QUERY } from '../modes/shield-mode';
import { createModerationContext, type ModerationContextOptions } from './context';
import { MODERATION_COMMANDS, runModerationCommand } from './dispatch';
import { ROOM_MODE_COMMANDS } from './room-modes';

/**
 * No translations are passed, so the notices are the default English messages, which the expected
 * texts below repeat.
 */
const intl = createIntl({ locale: 'en', defaultLocale: 'en' });
const ORLA = '900';

/**
 * The default viewer is the broadcaster, since one id serves as both channel and current user.
 * `options` are spread last, so a test can replace any of the defaults.
 */
function setUp(graphqlClient: ApolloClient, options: Partial<ModerationContextOptions> = {}) {
  const { platform, events, errors } = createTestPlatform();
  const notices: string[] = [];
  const sent: string[] = [];
  // The kind is put before the text, so that one string comparison also proves which sink was
  // called.
  const sink = (kind: string) => (text: string) => void notices.push(`${kind}: ${text}`);
  const context = createModerationContext({
    intl,
    platform,
    graphqlClient,
    channelID: ORLA,
    channelLogin: 'orla',
    currentUserID: ORLA,
    currentUserLogin: 'orla',
    isCurrentUserModerator: true,
    isCurrentUserEditor: false,
    send: (text) => void sent.push(text),
    onError: sink('error'),
    onInfo: sink('info'),
    onSuccess: sink('success'),
    onShieldSuccess: (isActive) => sink('shield')(String(isActive)),
    ...options,
  });
  // Splits at single spaces and joins the rest again, so extra spaces reach the parsers:
  // "followers" with three spaces after it passes on two.
  function start(typed: string): void {
    const [command = '', ...args] = typed.split(' ');
    runModerationCommand(context, command, args.join(' '));
  }
  /** Resolves with the command's only notice. */
  async function run(typed: string) {
    start(typed);
    // Taking the notice out leaves the list empty for the next command. A command that shows
    // nothing, or two notices at once, fails here when the wait times out.
    await vi.waitFor(() => expect(notices).toHaveLength(1), { interval: 1 });
    return notices.pop();
  }
  return { start, run, notices, sent, events, errors };
}

describe('runModerationCommand against the stand-in', () => {
  // The steps of a row share one simulated world, so their order matters: the second ban of mira
  // is refused only because the first one succeeded, and the unban then clears the way for the
  // untimeout error.
  it.each<[viewer: string, ...steps: [typed: string, notice: string][]]>([
    [
      'ada',
      ['ban @Mira spam', 'success: Mira has been banned from chat.'],
      ['ban mira', 'error: mira is already banned in this channel.'],
      ['unban mira and more', 'success: mira is no longer banned from chat.'],
      ['untimeout mira', 'error: mira is not currently timed out from this channel.'],
      ['ban orla', 'error: You cannot ban the broadcaster.'],
      ['ban @', 'info: Name the user to ban.'],
      ['timeout mira -5', 'info: A timeout must last at least 1 second.'],
      ['timeout mira 3w', 'error: A timeout can last from 1 second to 2 weeks.'],
      [
        'timeout mira you are rude',
        'error: you is not a valid timeout duration. Try something like 10m or 1h30m.',
      ],
      ['warn Mira Spamming', 'success: mira has been warned.'],
      ['warn orla hi', 'error: You cannot warn the broadcaster.'],
      ['vip mira', "error: You don't have permission to perform that action."],
      ['monitor ADA', 'info: You cannot monitor yourself.'],
      ['monitor orla', 'info: You cannot monitor the broadcaster.'],
      ['restrict {<b>}', 'info: There is no user named {<b>}.'],
      ['restrict mira extra words', "success: You are now restricting mira's messages."],
      ['restrict mira', "error: mira's messages are already being restricted."],
      ['unmonitor', 'info: Usage: "/unmonitor <username>" - Stop monitoring a user\'s messages.'],
    ],
    [
      'orla',
      ['mod mira ada', 'info: Usage: "/mod <username>" - Make a user a moderator.'],
      ['mod ada', 'error: ada is already a moderator of this channel.'],
      ['unmod ada', 'success: ada is no longer a moderator of this channel.'],
      ['unmod ada', 'error: ada is currently not a moderator of this channel.'],
      ['vip ada', 'success: ada is now a VIP of this channel.'],
      ['vip ada', 'error: ada is already a VIP of this channel.'],
      ['unvip ada', 'success: ada is no longer a VIP of this channel.'],
      ['leadmod orla', 'info: The broadcaster already has every right in this channel.'],
      ['leadmod nobody', 'info: Invalid username: nobody.'],
      ['leadmod mira', 'success: mira is now a lead moderator of this channel.'],
      ['unleadmod mira', 'success: mira is no longer a lead moderator of this channel.'],
      ['unleadmod mira', 'error: mira is not a lead moderator of this channel.'],
      ['shield', 'shield: true'],
      ['shield', 'info: Shield Mode is already on.'],
      ['shieldoff', 'shield: false'],
    ],
  ])('%s gets one notice for each command', async (viewer, ...steps) => {
    const { client, world } = createServiceGraphQLClient({ viewer });
    // The viewer's own id and login replace the defaults, which belong to orla. Otherwise "monitor
    // ADA" would not be recognised as ada monitoring herself.
    const { run } = setUp(client, { currentUserID: world.userByLogin(viewer)?.id, currentUserLogin: viewer });
    // Commands run strictly one after another. The typed text stands on both sides of the
    // comparison, so that a failure names the command.
    for (const [typed, notice] of steps) expect([typed, await run(typed)]).toEqual([typed, notice]);
  });

  it('leaves a timeout to the live feed, and still tracks it', async () => {
    const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
    const { start, notices, events } = setUp(client, { isModeratorActionFeedLive: () => true });
    start('timeout MIRA 90');
    // `run` would wait in vain here, as a live feed suppresses the success notice. The event is a
    // sound signal instead: tracking comes after the point where the notice would have been shown,
    // so the list checked below is final.
    await vi.waitFor(() => expect(events).toHaveLength(1));
    expect(events[0]?.properties).toMatchObject({
      action: 'timeout',
      target_login: 'mira',
      duration_seconds: 90,
    });
    expect(notices).toEqual([]);
    const ban = world.roomOf(ORLA).bans.get(world.userByLogin('mira')?.id ?? '');
    // Compares the two stored times with each other, so the result doesn't depend on the clock: 90
    // typed seconds are 90,000 milliseconds.
    expect(Date.parse(ban?.expiresAt ?? '') - Date.parse(ban?.createdAt ?? '')).toBe(90_000);
  });

  it('/shield updates the cached state', async () => {
    const { client } = createServiceGraphQLClient({ viewer: 'orla' });
    const query = { query: CHANNEL_SHIELD_MODE_QUERY, variables: { channelID: ORLA } };
    // Fills the cache first, so that the command has a state to update. The `readQuery` at the end
    // sends no request, so it proves that the cache itself changed.
    await client.query(query);
    await setUp(client).run('shield');
    expect(client.readQuery(query)?.channelShieldMode?.isActive).toBe(true);
  });
});

// Plain digits are reformatted, so 1000 becomes "16m40s", while "1000s" and "1e3" differ from the
// plain number and go out as typed. Zero falls back to ten minutes. Only the duration gets Latin
// digits; the reason keeps its own.
it.each([
  ['mira', { expiresIn: '10m' }],
  ['mira 0s', { expiresIn: '10m' }],
  ['mira 60', { expiresIn: '60s' }],
  ['mira 1000', { expiresIn: '16m40s' }],
  ['mira 1e3', { expiresIn: '1e3' }],
  ['mira ٦٠ ٢ times', { expiresIn: '60s', reason: '٢ times' }],
  ['mira 1000s', { expiresIn: '1000s' }],
  ['@mira 1h30m two\nlines', { expiresIn: '1h30m', reason: 'two\nlines' }],
])('/timeout %j sends %j', async (args, input) => {
  const { client, asked } = createTestGraphQLClient();
  setUp(client).start(`timeout ${args}`);
  // `toEqual` ignores undefined properties, so rows without a reason pass even if the key is
  // present.
  await vi.waitFor(() =>
    expect(asked[0]?.variables.input).toEqual({ channelID: ORLA, bannedUserLogin: 'mira', ...input }),
  );
});

// The last column is the tracked argument in whole units: "10m" for followers is 600 / 60 = 10,
// "30s" is rounded down to 0, and "1m" for slow is 60. Unreadable text is still sent, but tracked
// without an argument.
it.each([
  ['followers 10m', '/followers 10m', 'followers', '10'],
  ['followers 30s', '/followers 30s', 'followers', '0'],
  ['followers abc', '/followers abc', 'followers', undefined],
  ['followers   ', '/followers', 'followers', undefined],
  ['slow 1m', '/slow 1m', 'slow', '60'],
  ['slow ٣٠', '/slow 30', 'slow', '30'],
  ['clear now', '/clear', 'clear', undefined],
  ['uniquechat', '/r9kbeta', 'r9kbeta', undefined],
])('/%s goes to the chat server as %j', (typed, text, action, args) => {
  const { start, sent, events } = setUp(createTestGraphQLClient().client);
  start(typed);
  // Nothing is awaited, because these commands send their text before `start` returns.
  expect(sent).toEqual([text]);
  expect(events.map(({ properties }) => [properties?.action, properties?.args])).toEqual([[action, args]]);
});

// A reason comes back only if one was typed and the command failed, except when the target was
// already banned.
it.each([
  ['ban mira spam', 'RATE_EXCEEDED', 1],
  ['timeout mira 10m spam', null, 1],
  ['warn mira spam', 'REASON_FAILS_MODERATION', 1],
  ['warn mira spam', 'CONFLICT_OPERATION', 1],
  ['ban mira', 'RATE_EXCEEDED', 0],
  ['ban mira spam', 'TARGET_ALREADY_BANNED', 0],
])('/%s gives its reason back after %s: %i times', async (typed, code, times) => {
  // A null code makes the whole payload null, which stands for an answer without a result.
  const payload = code && { error: { code } };
  const { client } = createTestGraphQLClient({
    ChatUserID: { user: { id: '501' } },
    ChatModeratorStrikeStatus: { chatModeratorStrikeStatus: null },
  });
  // Fills the fields of both mutations, so that one stub serves the ban, timeout and warn rows.
  client.mutate = async () =>
    ({ data: { banUserFromChatRoom: payload, warnUserInChatRoom: payload } }) as never;
  const onReasonLost = vi.fn();
  await setUp(client, { onReasonLost }).run(typed);
  expect(onReasonLost).toHaveBeenCalledTimes(times);
});

it('/warn finds out after a lost response that the chatter is warned', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'ada' });
  // Bound before the override below, which would call itself endlessly if it used `client.mutate`.
  const mutate = client.mutate.bind(client);
  client.mutate = async (options: Parameters<typeof mutate>[0]) => {
    // The warning is stored before the error is thrown, so the command sees a failure although the
    // service has acted.
    await mutate(options);
    throw new Error('timeout');
  };
  expect(await setUp(client).run('warn mira why')).toBe('success: mira has been warned.');
});

// Room modes are left out because they go over the chat connection, not through `mutate`.
describe.each([...MODERATION_COMMANDS].filter((name) => !ROOM_MODE_COMMANDS.has(name)))('/%s', (command) => {
  // The shield commands get "mira" as well, but their runners drop the argument.
  const typed = command === 'warn' ? 'warn mira why' : `${command} mira`;
  // Only mutations are replaced. Queries keep their canned answers, so a command that looks up the
  // chatter first can still reach its mutation.
  const clientThat = (respond: () => Promise<object>) =>
    Object.assign(
      createTestGraphQLClient({
        ChatUserID: { user: { id: '501' } },
        ChatModeratorStrikeStatus: { chatModeratorStrikeStatus: null },
      }).client,
      { mutate: respond },
    );

  it('reports a failed request once, and shows the same error without a payload', async () => {
    const failed = setUp(clientThat(() => Promise.reject(new Error('offline'))));
    const notice = await failed.run(typed);
    expect(notice).toMatch(/^error: /);
    expect(failed.errors).toHaveLength(1);
    // This request resolves, but with no payload. The viewer sees the same notice as when offline,
    // yet there is no exception to report and no success to track.
    const empty = setUp(clientThat(async () => ({ data: {} })));
    expect(await empty.run(typed)).toBe(notice);
    expect([...empty.errors, ...empty.events]).toEqual([]);
  });
});
