/*
 * Tests the viewer card as a whole, against a fake service whose world can be read and changed
 * directly. Most tests open the card through one helper, press parts by test ID, and then check
 * the screen, the world or the mocked host. A test forces a refusal by queueing an answer for the
 * next mutation; once the queue is empty, mutations reach the fake service again. The last tests
 * call the identity function and the timeout hook without a card.
 */
import { ApolloLink } from '@apollo/client/link';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { mergeMap, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { createChatStore } from '#app/chat';
import { MessageBody } from '#app/chat-lines';
import {
  BLOCKED_USERS_QUERY,
  blockUserCacheUpdate,
  CURRENT_USER_QUERY,
  getBlockedUserIds,
  unblockUserCacheUpdate,
} from '#app/graphql/viewer';
import { moderationActionsStrikeStatus, selfRoleChange } from '#app/pubsub';
import { AuthSession } from '#app/session';
import { createTestPush, installFakeHost, TestProviders } from '#test/kit';
import { requireUser } from '../../../service/world';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { UPDATE_LOW_TRUST_TREATMENT_MUTATION } from '../operations';
import { ChatViewerCardSheet, type ViewerCardHost } from '.';
import { viewerCardIdentity } from './identity';
import { type TimeoutDetails, useViewerCardTimeoutExpired } from './timeout-expiry';

/**
 * The id of the channel that each card opens in, and the key of its room in the fake world.
 */
const ORLA = '900';

/**
 * `satisfies` checks the mocks against the host's type but keeps them typed as mocks, so tests can
 * inspect their calls.
 */
const createHost = () =>
  ({
    requireLogin: vi.fn(),
    openGiftSheet: vi.fn(),
    mention: vi.fn(),
    report: vi.fn(),
    postChatNotice: vi.fn(),
    openURL: vi.fn(),
  }) satisfies ViewerCardHost;
let host: ReturnType<typeof createHost>;
// Fresh mocks for each test, so that call counts and "not called" checks see only the current one.
beforeEach(() => {
  host = createHost();
});

/**
 * Renders the card for `login` as seen by `viewer`, or by nobody signed in when that is left out.
 * Pass a `service` to prepare the world or to open a second card on the same cache, and a `userID`
 * to look the user up by id instead of login.
 */
async function open(
  login: string,
  viewer?: string,
  service = createServiceGraphQLClient({ viewer }),
  userID?: string,
) {
  const { client, world } = service;
  const session = new AuthSession();
  // The viewer is loaded into the cache before the first render, so the card starts with a known
  // viewer.
  if (viewer) {
    session.setToken('token');
    await client.query({ query: CURRENT_USER_QUERY });
  }
  const push = createTestPush();
  const { unmount } = render(
    <TestProviders graphql={client} session={session} push={push.client}>
      <ChatViewerCardSheet
        login={login}
        userID={userID}
        message={{
          id: 'm1',
          isDeleted: false,
          // The text holds a bare domain, which the link test clicks.
          renderBody: () => <MessageBody body="buy my apples at a.tv" emotes={[]} />,
        }}
        channelID={ORLA}
        channelLogin="orla"
        channelName="Orla"
        useHighContrastColors={false}
        chatStore={createChatStore('orla')}
        host={host}
        onClosed={() => {}}
      />
    </TestProviders>,
  );
  // `part` throws while the element is missing, which makes waitFor try again until the card shows
  // its actions.
  await waitFor(() => part('report'));
  /** Sets the service's next response. */
  const answer = (data: object) => vi.spyOn(client, 'mutate').mockResolvedValueOnce({ data } as never);
  return { client, world, push, answer, unmount };
}

/**
 * Throws when the part is missing, so a call on a line of its own is a check too.
 */
const part = (name: string) => screen.getByTestId(`chat-viewer-card-${name}`);
/**
 * Presses one after another, each in its own `act`. The next name is looked up only after the last
 * press has rendered, so a button of a question can follow the button that opens it.
 */
const press = async (...names: string[]) => {
  for (const name of names) await act(async () => void fireEvent.click(part(name)));
};
/**
 * An action that is shown but disabled counts as not offered, just like one that is absent.
 */
const isOffered = (name: string) => {
  const element = screen.queryByTestId(`chat-viewer-card-${name}`);
  return element !== null && element.getAttribute('aria-disabled') !== 'true';
};

/**
 * The tested actions. Expected lists are filtered out of this one, so an action must be added here
 * before a test can notice it.
 */
const ALL = ['follow', 'mention', 'block', 'message-delete', 'timeout-quick', 'ban', 'mod', 'monitor'];
const REGULAR = ['follow', 'mention', 'block'];
const MODERATOR = ['follow', 'mention', 'block', 'message-delete', 'timeout-quick', 'ban', 'monitor'];

// Each row holds a description, the login on the card, the login of the viewer and the expected
// actions. Signed-out viewers are still offered follow and block, which lead to the login, but not
// mention, which needs a viewer.
it.each<[string, string, string | undefined, string[]]>([
  ['nobody who is signed in', 'mira', undefined, ['follow', 'block']],
  ['a viewer', 'mira', 'noor', REGULAR],
  ['the viewer on their own card', 'noor', 'noor', []],
  ['a moderator', 'mira', 'ada', MODERATOR],
  ['a moderator on another one', 'ben', 'ada', REGULAR],
  ['a moderator on the broadcaster', 'orla', 'ada', REGULAR],
  ['the broadcaster', 'mira', 'orla', ALL],
  ['the broadcaster on a moderator', 'ben', 'orla', MODERATOR],
])('ChatViewerCardSheet offers %s the actions they may use', async (_, login, viewer, offered) => {
  await open(login, viewer);
  // Filtering both sides from the same list makes the order irrelevant, and an action too many
  // fails just as a missing one does. The check is repeated because permissions arrive after the
  // card.
  await waitFor(() => expect(ALL.filter(isOffered)).toEqual(ALL.filter((name) => offered.includes(name))));
});

it('ChatViewerCardSheet keeps the room of the moderator’s tools while it asks for the permissions', async () => {
  const service = createServiceGraphQLClient({ viewer: 'ada' });
  const { client } = service;
  // A gate for the permissions request. A Subject doesn't replay, so the card must already be
  // waiting when it emits.
  const answered = new Subject<void>();
  const { link } = client;
  // Holds only the permissions operation until the gate emits, and lets the others straight
  // through.
  const holdTools = new ApolloLink((operation, forward) =>
    operation.operationName === 'ViewerCardModPermissions'
      ? answered.pipe(mergeMap(() => forward(operation)))
      : forward(operation),
  );
  client.setLink(holdTools.concat(link));
  await open('mira', 'ada', service);
  // The test IDs of the rows in screen order, whether they are enabled or not.
  const rows = () =>
    screen
      .getAllByTestId(/^chat-viewer-card-(timeout-\d+|monitor|restrict|mention)$/)
      .map((row) => row.dataset.testid);
  const before = rows();
  expect(isOffered('timeout-60')).toBe(false);
  await act(async () => answered.next());
  await waitFor(() => expect(isOffered('timeout-60')).toBe(true));
  // Rows may become enabled but must not appear, vanish or move, or a press could land on a
  // different action than the viewer aimed at.
  expect(rows()).toEqual(before);
});

it.each([
  ['ben', true],
  ['mira, who subscribes', false],
  ['orla, whose channel it is', false],
])('ChatViewerCardSheet offers a gift for %s: %s', async (name, isGiftable) => {
  // The text before the comma is the login, so "mira, who subscribes" both names the case and
  // opens the card of mira.
  await open(name.split(',')[0] ?? '', 'noor');
  expect(isOffered('gift-sub')).toBe(isGiftable);
});

it('ChatViewerCardSheet is about the author of the line, also after they have changed their login', async () => {
  const service = createServiceGraphQLClient({ viewer: 'noor' });
  const author = requireUser(service.world, 'mira');
  author.login = 'mira_elsewhere';
  // The old login now belongs to somebody else, so a lookup by login would find the wrong user.
  // Only the id passed below leads to the author.
  requireUser(service.world, 'ben').login = 'mira';
  await open('mira', 'noor', service, author.id);
  await press('report');
  await waitFor(() =>
    expect(host.report).toHaveBeenCalledWith({ id: author.id, login: 'mira_elsewhere', displayName: 'Mira' }),
  );
});

it('ChatViewerCardSheet keeps what it shows when a later request fails', async () => {
  // Names of operations that the service is to fail. The tests expect a name to leave the set once
  // its failure has been served.
  const failing = new Set<string>();
  const { client } = await open('mira', 'noor', createServiceGraphQLClient({ viewer: 'noor', failing }));
  failing.add('ChatViewerCard');
  await act(() => client.refetchQueries({ include: ['ChatViewerCard'] }));
  // An empty set shows that the refetch really met the failure, without which the next check would
  // prove nothing.
  expect(failing.size).toBe(0);
  expect(REGULAR.filter(isOffered)).toEqual(REGULAR);
});

it('ChatViewerCardSheet sends a signed-out viewer to the login on any action', async () => {
  await open('mira');
  await press('follow');
  await waitFor(() => expect(host.requireLogin).toHaveBeenCalledOnce());
});

it('ChatViewerCardSheet closes before it hands over a link of the message', async () => {
  await open('mira');
  await act(async () => void fireEvent.click(screen.getByText('a.tv')));
  // The message holds only "a.tv", and the host receives the full address with its scheme.
  await waitFor(() => expect(host.openURL).toHaveBeenCalledWith('https://a.tv'));
  expect(screen.queryByTestId('chat-viewer-card-sheet')).toBeNull();
});

it('ChatViewerCardSheet reports a follow’s outcome, and never a refusal as success', async () => {
  const { answer, world } = await open('mira', 'noor');
  const refuse = (code: string) => answer({ followUser: { follow: null, error: { code } } });
  refuse('FORBIDDEN');
  await press('follow');
  await screen.findByText('You cannot follow Mira right now.');
  // Without an answer, the follow is sent again.
  for (const data of [{ followUser: null }, { followUser: null }]) answer(data);
  await press('follow');
  await screen.findByText(/unexpected error while following Mira/);
  // A code the card doesn't know must still count as a refusal.
  refuse('SOMETHING_NEW');
  await press('follow');
  expect(screen.queryByText(/now following/)).toBeNull();
  // No queued answer is left, so this follow reaches the fake service and succeeds.
  await press('follow');
  await screen.findByText("You're now following Mira!");
  const idOf = (login: string) => world.userByLogin(login)?.id ?? '';
  // Exactly one follow exists, so the refused attempts left nothing behind in the world.
  expect([...(world.follows.get(idOf('noor'))?.keys() ?? [])]).toEqual([idOf('mira')]);
});

it('ChatViewerCardSheet times out, tells the chat, and follows what other moderators do', async () => {
  const { world, push } = await open('mira', 'ada');
  await waitFor(() => expect(isOffered('timeout-quick')).toBe(true));
  await press('timeout-quick');
  await waitFor(() => part('untimeout-quick'));
  const mira = world.userByLogin('mira')?.id ?? '';
  // An expiry is what tells a timeout from a permanent ban.
  expect(world.roomOf(ORLA).bans.get(mira)?.expiresAt).toBeTruthy();
  expect(host.postChatNotice).toHaveBeenCalledWith('mira has been timed out for 10 minutes.');

  const topic = moderationActionsStrikeStatus(world.userByLogin('ada')?.id, ORLA);
  // Sends a moderation event as if another moderator had acted. `args` names the same login in
  // each event, so only the target id says whom it concerns.
  const tell = (action: string, target = mira) =>
    act(() =>
      push.send(topic, {
        type: 'moderation_action',
        data: { id: 'x', moderation_action: action, args: ['mira'], target_user_id: target },
      }),
    );
  // Has the login of this card's user but another id, so it must not show as a ban here.
  tell('ban', 'somebody else');
  tell('untimeout');
  await waitFor(() => part('timeout-quick'));
  expect(screen.queryByTestId('chat-viewer-card-status-banned')).toBeNull();
  tell('ban');
  await waitFor(() => part('status-banned'));
  // A timeout may have replaced the ban, so the service is asked.
  tell('timeout');
  await waitFor(() => expect(screen.queryByTestId('chat-viewer-card-status-banned')).toBeNull());
});

it('ChatViewerCardSheet counts the viewer’s own timeout, also when the service takes it late', async () => {
  const { client } = await open('mira', 'ada');
  const count = () => screen.queryByTestId('mod-logs-section-actions-count')?.textContent;
  await waitFor(() => expect([isOffered('timeout-quick'), count()]).toEqual([true, '0/0/0']));
  const mutate = client.mutate.bind(client);
  // Delays the first mutation until the card already shows the timeout and the log counts have
  // been fetched again. That fetch still finds no timeout in the service, so it could overwrite a
  // count made early.
  vi.spyOn(client, 'mutate').mockImplementationOnce(async (options) => {
    await waitFor(() => part('untimeout-quick'));
    await client.refetchQueries({ include: ['ViewerCardModLogsCount'] });
    return mutate(options);
  });
  await press('timeout-quick');
  // The timeout counts once: it is neither lost to the early fetch nor added twice.
  await waitFor(() => expect(count()).toBe('0/1/0'));
});

it.each([
  [
    'a reason',
    { banUserFromChatRoom: { error: { code: 'TARGET_IS_STAFF' } } },
    'You cannot timeout staff mira.',
  ],
  ['no payload', { banUserFromChatRoom: null }, 'Unable to timeout mira.'],
])('ChatViewerCardSheet treats a timeout response of %s as a refusal', async (_, data, text) => {
  const { answer } = await open('mira', 'ada');
  await waitFor(() => expect(isOffered('timeout-60')).toBe(true));
  answer(data);
  // A response without a payload confirms nothing, so the request is sent again.
  if (!data.banUserFromChatRoom) answer(data);
  await press('timeout-60');
  await screen.findByText(text);
  // The button for a new timeout is back, so the card no longer treats the user as timed out.
  part('timeout-quick');
  expect(host.postChatNotice).not.toHaveBeenCalled();
});

it('ChatViewerCardSheet parses a custom timeout duration, and closes its field for good', async () => {
  const { client } = await open('mira', 'ada');
  await waitFor(() => expect(isOffered('timeout-custom-toggle')).toBe(true));
  await press('timeout-custom-toggle');
  const write = (value: string) => fireEvent.change(part('timeout-custom'), { target: { value } });
  // Text that is no duration leaves the submit button unavailable.
  write('soon');
  expect(isOffered('timeout-custom-submit')).toBe(false);
  write('1h30m');
  expect(part('timeout-custom-submit').textContent).toBe('Timeout for 1 hour, 30 minutes');
  // Spies without replacing, so the request still reaches the service and the user can be released
  // below.
  const mutate = vi.spyOn(client, 'mutate');
  await press('timeout-custom-submit');
  // 1h30m is 3600 + 1800 = 5400 seconds, sent as a string with its unit.
  expect(mutate.mock.calls[0]?.[0].variables).toEqual({
    input: { channelID: ORLA, bannedUserLogin: 'mira', expiresIn: '5400s' },
  });
  await press('untimeout-quick');
  await waitFor(() => expect(isOffered('timeout-custom-toggle')).toBe(true));
  // Lifting the timeout brings back the toggle but not the field, which must be opened again by
  // hand.
  expect(isOffered('timeout-custom')).toBe(false);
});

it('ChatViewerCardSheet changes roles and monitoring, and then offers the way back', async () => {
  await open('mira', 'orla');
  // The steps build on each other: each starts from the state the previous one left. The role is
  // given and taken back first, since a moderator would not be offered the monitoring steps that
  // follow.
  for (const [action, text, next] of [
    ['mod', 'mira is now a moderator of this channel.', 'unmod'],
    ['unmod', 'mira is no longer a moderator of this channel.', 'mod'],
    ['restrict', "You are now restricting mira's messages.", 'unrestrict'],
    ['monitor', "You are now monitoring mira's messages.", 'unmonitor'],
  ] as const) {
    await waitFor(() => expect(isOffered(action)).toBe(true));
    await press(action);
    await screen.findByText(text);
    await waitFor(() => part(next));
  }
});

it('ChatViewerCardSheet knows a role that changed since the card was last open', async () => {
  const { client, world, unmount } = await open('mira', 'orla');
  await waitFor(() => expect(isOffered('mod')).toBe(true));
  unmount();
  // Changes the world without a push, so the second card can learn of the role only by asking the
  // service again.
  world.roomOf(ORLA).moderators.add(world.userByLogin('mira')?.id ?? '');
  // Reuses the client, whose cache still holds the answer from before the change.
  await open('mira', 'orla', { client, world });
  await waitFor(() => part('unmod'));
});

// Each row pairs the test ID of the tool with the name of the question it opens, as the two differ
// for deletion.
it.each([
  ['ban', 'ban'],
  ['message-delete', 'delete'],
])(
  'ChatViewerCardSheet closes the question of "%s" when the viewer loses the role',
  async (tool, question) => {
    const { world, push } = await open('mira', 'ada');
    await waitFor(() => expect(isOffered(tool)).toBe(true));
    await press(tool);
    part(`confirm-${question}`);
    const ada = requireUser(world, 'ada').id;
    // The role goes from the world before the event is sent, so a request that the event causes
    // also finds it gone.
    world.roomOf(ORLA).moderators.delete(ada);
    const removal = { type: 'moderator_removed', data: { target_user_id: ada } };
    act(() => push.send(selfRoleChange(ada, ORLA), removal));
    await waitFor(() => expect(screen.queryByTestId(`chat-viewer-card-confirm-${question}`)).toBeNull());
  },
);

it('ChatViewerCardSheet asks again for what failed to load, and shows no sign of it', async () => {
  // The fake clock also moves along with real time. Otherwise waitFor and the fake service could
  // stall while the test waits for them.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const failing = new Set(['ViewerCardModPermissions', 'LowTrustUserProperties', 'ViewerCardModLogsCount']);
  const service = createServiceGraphQLClient({ viewer: 'orla', failing });
  const input = { channelID: ORLA, targetID: '501', treatment: 'RESTRICTED' } as const;
  // The restriction is set before the card opens, so "unrestrict" can appear only once the
  // properties have loaded after their failure.
  await service.client.mutate({ mutation: UPDATE_LOW_TRUST_TREATMENT_MUTATION, variables: { input } });
  await open('mira', 'orla', service);
  // Waits until each of the three requests has failed once, and only then moves the clock on to
  // the retries.
  await waitFor(() => expect(failing.size).toBe(0));
  await act(() => vi.advanceTimersByTimeAsync(5_000));
  await waitFor(() => expect([isOffered('mod'), isOffered('unrestrict')]).toEqual([true, true]));
  await waitFor(() => expect(screen.getByTestId('mod-logs-section-actions-count').textContent).toBe('0/0/0'));
});

it('ChatViewerCardSheet puts a message back that couldn’t be deleted', async () => {
  const { answer } = await open('mira', 'ada');
  await waitFor(() => expect(isOffered('message-delete')).toBe(true));
  // Deletion takes two presses, the tool and then the button of its question.
  const remove = () => press('message-delete', 'confirm-delete-action');
  for (const [data, text] of [
    [
      { deleteChatMessage: { responseCode: 'TARGET_IS_MODERATOR' } },
      'You cannot delete messages from moderator Mira',
    ],
    [{ deleteChatMessage: { responseCode: null } }, 'Unable to delete message.'],
  ] as const) {
    answer(data);
    // Without a code it says nothing, so the request is sent again.
    if (!data.deleteChatMessage.responseCode) answer(data);
    await remove();
    await screen.findByText(text);
    // After a refusal the message can be deleted again, which the next round of the loop relies
    // on.
    expect(isOffered('message-delete')).toBe(true);
  }
  // With the queue empty, this deletion reaches the service and is accepted.
  await remove();
  expect(part('message-delete').textContent).toBe('Deleted');
});

it('ChatViewerCardSheet blocks a user, updates the cached block list and tells the host', async () => {
  const notifyBlockedUsersChanged = vi.fn();
  installFakeHost({ VexoraRNContentPreferences: { notifyBlockedUsersChanged } });
  const { client } = await open('mira', 'noor');
  const blocked = () => [...getBlockedUserIds(client.readQuery({ query: BLOCKED_USERS_QUERY }))];
  // Waits until the block list is in the cache, as the reads below need it there.
  await waitFor(() => expect(client.readQuery({ query: BLOCKED_USERS_QUERY })).not.toBeNull());
  await press('block', 'confirm-block-action');
  await screen.findByText('Blocked Mira');
  expect(blocked()).toEqual(['501']);
  expect(notifyBlockedUsersChanged).toHaveBeenCalledOnce();
  // Blocking an id that is already listed must not add it a second time.
  blockUserCacheUpdate(client.cache, '501');
  expect(blocked()).toEqual(['501']);
  unblockUserCacheUpdate(client.cache, '501');
  expect(blocked()).toEqual([]);
});

it('ChatViewerCardSheet renders as the viewer’s own card while the viewer is unknown', () => {
  const blockedUserIds = new Set(['7']);
  const ids = { currentUserId: null, targetUserId: '7', blockedUserIds };
  // With an error on the viewer's own field nobody can tell whose card it is. It then counts as
  // the viewer's own, and the block is left out although id 7 is in the set.
  expect(viewerCardIdentity({ ...ids, errors: [{ path: ['currentUser'] }] })).toEqual({
    identityUnknown: true,
    isSelf: true,
    isBlocked: false,
  });
  // The same missing viewer without an error is an ordinary answer, so the card is somebody else's
  // and the block shows.
  expect(viewerCardIdentity({ ...ids, errors: null })).toMatchObject({ isSelf: false, isBlocked: true });
});

it('useViewerCardTimeoutExpired ends a timeout whose time has run out, also on a card that opens later', () => {
  vi.useFakeTimers();
  // Each call mounts the hook separately, as another card would.
  const isOver = (details: TimeoutDetails | null) =>
    renderHook(() => useViewerCardTimeoutExpired(ORLA, details)).result;
  const running = { id: 'a', expiresInMs: 60_000 };
  // Details without a time stand for a timeout with no known end, which must not run out.
  const [first, endless] = [isOver(running), isOver({ id: 'b' })];
  expect([first.current, endless.current, isOver({ id: 'c', expiresInMs: 0 }).current]).toEqual([
    false,
    false,
    true,
  ]);
  act(() => void vi.advanceTimersByTime(59_000));
  expect(first.current).toBe(false);
  // Mounted after 59 of the 60 seconds with the same details, which still say 60. It must end one
  // second later together with the first, so the deadline can't be counted from the mount.
  const second = isOver(running);
  act(() => void vi.advanceTimersByTime(1_000));
  expect([first.current, second.current, endless.current]).toEqual([true, true, false]);
});

it('useViewerCardTimeoutExpired believes the service rather than an older cached time', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook((details) => useViewerCardTimeoutExpired(ORLA, details), {
    initialProps: { id: 'cached', expiresInMs: 600_000 },
  });
  // The id stays the same but the remaining time drops from 600 to 5 seconds. The hook must take
  // the new deadline instead of keeping the one it knows for that id.
  rerender({ id: 'cached', expiresInMs: 5_000 });
  act(() => void vi.advanceTimersByTime(5_000));
  expect(result.current).toBe(true);
});
