// @vitest-environment node
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '..';
import { isPlaybackTokenValid } from '../media/token';

let service: Service;
beforeEach(async () => {
  service = await startService();
});
afterEach(() => service.close());

function post(body: unknown, token: string | null = VIEWER_TOKEN): Promise<Response> {
  const headers: Record<string, string> = token ? { Authorization: `OAuth ${token}` } : {};
  return fetch(`${service.origin}/gql`, { method: 'POST', headers, body: JSON.stringify(body) });
}

// biome-ignore lint/suspicious/noExplicitAny: answers of many shapes.
const ask = async (query: string, variables = {}, token?: string | null): Promise<any> =>
  (await post({ query, variables }, token)).json();

describe('answers', () => {
  it('come in the order of the batch, each with its own request id', async () => {
    const logins = ['orla', 'nobody', 'pax'];
    const batch = logins.map((login) => ({ query: `{ user(login: "${login}") { displayName } }` }));
    const answers = await (await post(batch)).json();
    expect(answers.map(({ data }: { data: unknown }) => data)).toEqual([
      { user: { displayName: 'Orla' } },
      { user: null },
      { user: { displayName: 'Pax' } },
    ]);
    const ids = answers.map(({ extensions }: { extensions: { requestID: string } }) => extensions.requestID);
    expect(new Set(ids).size).toBe(3);
  });

  it('know the viewer by the token alone', async () => {
    const query = '{ currentUser { login } user(login: "orla") { self { follower { followedAt } } } }';
    expect((await ask(query, {}, null)).data).toEqual({ currentUser: null, user: { self: null } });
    expect((await ask(query, {}, 'ada-token')).data).toEqual({
      currentUser: { login: 'ada' },
      user: { self: { follower: null } },
    });
    expect((await ask(query)).data.user.self.follower.followedAt).toBeTypeOf('string');
  });

  it('are null where no fixture knows a field, and settings carry the id of their owner', async () => {
    const { data, errors } = await ask(
      '{ user(login: "orla") { offlineImageURL chatSettings { id } } sharedChatSession(channelID: "900") { id } }',
    );
    expect(errors).toBeUndefined();
    expect(data).toEqual({
      user: { offlineImageURL: null, chatSettings: { id: '900' } },
      sharedChatSession: null,
    });
  });

  it('give absolute image URLs in the requested size', async () => {
    const { data } = await ask('{ user(login: "orla") { small: profileImageURL(width: 50) } }');
    expect(data.user.small).toBe(`${service.origin}/images/avatar/orla.svg?width=50`);
    const picture = await fetch(data.user.small);
    expect(await picture.text()).toContain('<svg xmlns="http://www.w3.org/2000/svg" width="50" height="50"');
    const onPhone = await fetch(data.user.small, { headers: { 'User-Agent': 'okhttp/5.1.0' } });
    expect(onPhone.headers.get('Content-Type')).toBe('image/png');
  });

  it('say what is wrong with a text that the schema does not know', async () => {
    expect((await ask('{ user { nonsense } }')).errors[0].message).toContain('nonsense');
  });
});

it('GraphQL: pages stay in step while the list grows', async () => {
  const query = `query ($after: Cursor) { currentUser { follows(first: 3, after: $after) {
    edges { cursor node { login } } pageInfo { hasNextPage } } } }`;
  const first = (await ask(query)).data.currentUser.follows;
  service.context.world.follows.set(
    '42',
    new Map([
      ['910', { followedAt: '', disableNotifications: false }],
      ...(service.context.world.follows.get('42') ?? []),
    ]),
  );
  const second = (await ask(query, { after: first.edges.at(-1).cursor })).data.currentUser.follows;
  const logins = [...first.edges, ...second.edges].map(({ node }: { node: { login: string } }) => node.login);
  expect(new Set(logins).size).toBe(6);
  expect(second.pageInfo.hasNextPage).toBe(true);
});

it('GraphQL: remembers a follow until it is taken back', async () => {
  const isFollowed = async () =>
    (await ask('{ user(id: "910") { self { follower { followedAt } } } }')).data.user.self.follower !== null;
  await ask('mutation { followUser(input: {targetID: "910"}) { follow { user { id } } } }');
  expect(await isFollowed()).toBe(true);
  await ask('mutation { unfollowUser(input: {targetID: "910"}) { follow { user { id } } } }');
  expect(await isFollowed()).toBe(false);
});

it('GraphQL: hands out playback tokens that open the playlist, and none for a channel that is off', async () => {
  const query = `query ($name: String!) { token: streamPlaybackAccessToken(channelName: $name,
    params: {platform: "web", playerType: "site"}) { value signature authorization { forbiddenReasonCode } } }`;
  const { token } = (await ask(query, { name: 'orla' })).data;
  expect(isPlaybackTokenValid({ kind: 'live', id: 'orla' }, token.value, token.signature)).toBe(true);
  expect((await ask(query, { name: 'mabel' })).data.token).toBeNull();
  const refusal = async () =>
    (await ask(query, { name: 'quill_club' })).data.token.authorization.forbiddenReasonCode;
  expect(await refusal()).toBe('NONE');
  await service.control('end-preview', { channel: 'quill_club' });
  expect(await refusal()).toBe('SUB_ONLY');
});

it('GraphQL: turns the pages of the feed to their end without showing a channel twice', async () => {
  const query = `query ($cursor: Cursor) { feedItems(input: {limit: 10, fallbackCursor: $cursor}) {
    edges { id node { __typename ... on FeedStream { content { broadcaster { login } } } } }
    fallbackCursor isEndOfContent } }`;
  interface Page {
    edges: { node: { content?: { broadcaster: { login: string } } } }[];
    fallbackCursor: string | null;
    isEndOfContent: boolean;
  }
  const seen: string[] = [];
  let page: Page = { edges: [], fallbackCursor: null, isEndOfContent: false };
  while (!page.isEndOfContent && seen.length < 200) {
    page = (await ask(query, { cursor: page.fallbackCursor })).data.feedItems;
    seen.push(...page.edges.flatMap(({ node }) => node.content?.broadcaster.login ?? []));
  }
  expect(new Set(seen).size).toBe(seen.length);
  // The feed leaves out streams that ask for an age.
  const recommended = service.context.world
    .liveChannels()
    .filter(({ isLocal, login }) => !isLocal && !['velvet_odds', 'nightowl_nic'].includes(login));
  expect(seen.length).toBe(recommended.length);
});

describe('chat by GraphQL', () => {
  const SEND =
    'mutation ($input: SendChatMessageInput!) { sendChatMessage(input: $input) { dropReason message { id } } }';
  const input = { channelID: '900', message: 'hello Grinny', nonce: 'n1' };

  it('reaches the room with the nonce under both names', async () => {
    const say = vi.spyOn(service.context, 'sayInChat');
    const { message, dropReason } = (await ask(SEND, { input })).data.sendChatMessage;
    expect(dropReason).toBeNull();
    const [channel, line] = say.mock.calls[0] ?? [];
    expect(channel).toBe('orla');
    for (const tag of [`id=${message.id}`, 'client-nonce=n1', 'nonce=n1', 'emotes=25:6-11'])
      expect(line).toContain(tag);
  });

  it('drops messages that the room forbids, and applies a ban for everybody', async () => {
    const ban =
      'mutation ($input: BanUserFromChatRoomInput!) { banUserFromChatRoom(input: $input) { ban { isPermanent } error { code } } }';
    const banInput = { channelID: '900', bannedUserLogin: 'me', expiresIn: '10m' };
    expect((await ask(ban, { input: banInput })).data.banUserFromChatRoom.error.code).toBe('FORBIDDEN');

    const say = vi.spyOn(service.context, 'sayInChat');
    expect((await ask(ban, { input: banInput }, 'ada-token')).data.banUserFromChatRoom.ban.isPermanent).toBe(
      false,
    );
    expect(say.mock.calls[0]?.[1]).toMatch(/ban-duration=600.* CLEARCHAT #orla :me$/);
    expect((await ask(SEND, { input })).data.sendChatMessage.dropReason).toBe('MSG_TIMEDOUT');
    const status =
      '{ user(id: "900") { self { chatModeratorStrikeStatus { timeoutDetails { expiresInMs } } } } }';
    const { timeoutDetails } = (await ask(status)).data.user.self.chatModeratorStrikeStatus;
    expect(timeoutDetails.expiresInMs).toBeGreaterThan(590_000);
  });
});

describe('planned answers', () => {
  const operation = { operationName: 'Who', query: 'query Who { currentUser { id login } }' };
  const plain = { currentUser: { id: '42', login: 'me' } };
  const next = async (input: Record<string, unknown>) => {
    service.control('next-answer', input);
    return post([operation]);
  };

  it.each([
    [{ error: 'no' }, { data: null, errors: [{ message: 'no' }] }],
    [
      { error: 'no', path: 'currentUser.login' },
      {
        data: { currentUser: { id: '42', login: null } },
        errors: [{ message: 'no', path: ['currentUser', 'login'] }],
      },
    ],
    [{ data: { currentUser: null } }, { data: { currentUser: null } }],
    [
      { challenge: 'pii-nudge' },
      { data: null, extensions: { challenge: { type: 'challenge-gates', kind: 'pii-nudge' } } },
    ],
    [{ operation: 'Other', error: 'no' }, { data: plain }],
  ])('with %j the response is %j', async (planned, expected) => {
    expect(await (await next(planned)).json()).toMatchObject([expected]);
  });

  it.each([
    [{ cut: true }, false],
    [{ after: true }, true],
    [{ after: true, status: 500 }, true],
    [{ after: true, error: 'timeout' }, true],
  ])('%j loses the response; the mutation ran: %s', async (planned, hasRun) => {
    service.control('next-answer', planned);
    const follow = 'mutation { followUser(input: {targetID: "910"}) { follow { user { id } } } }';
    const answer = await ask(follow).catch(() => ({}));
    expect(answer.data).toBeFalsy();
    expect(service.context.world.follows.get('42')?.has('910')).toBe(hasRun);
  });

  it('fail as a whole, then recover', async () => {
    expect((await next({ status: 500 })).status).toBe(500);
    await expect(next({ cut: true }).then((response) => response.text())).rejects.toThrow();
    expect(await (await post(operation)).json()).toMatchObject({ data: plain });
  });
});
