import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { type ComponentProps, useEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { type NewCallout, pushCallout } from '#app/callouts';
import type { InlinePrivateCalloutLine } from '#app/chat';
import { CalloutRenderersContext } from '#app/chat-lines';
import { useTurn } from '#app/components';
import { links, noop } from '#app/platform';
import { pictureInPicture } from '#app/player';
import {
  collaborationGroupUser,
  moderatorAdded,
  selfRoleChange,
  userPrivateCallouts,
  userSubscribe,
  zelvaneRewards,
} from '#app/pubsub';
import {
  ChannelProvider,
  ChatHandleProvider,
  type MessageTray,
  TheatreStoreProvider,
  useServeChatHandle,
  useTheatreStoreApi,
} from '#app/theatre-session';
import {
  CHANNEL,
  createTestPlatform,
  createTestPush,
  type GraphQLAnswers,
  OTHER_VIEWER,
  renderWithProviders,
  testChannel,
  userOf,
  VIEWER,
} from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { CalloutBridgeProvider, CalloutServices, MobilePrivateCalloutQueue } from '.';
import { type CalloutChatBridge, useCalloutChatBridge } from './bridge';

beforeEach(() => void vi.useFakeTimers());

interface Scene {
  viewerId?: string;
  login?: string;
  isLive?: boolean;
  isLoading?: boolean;
  /** Changing it remounts the queue, as a rotation does. */
  turn?: number;
  isChatHidden?: boolean;
  renderers?: ComponentProps<typeof CalloutRenderersContext>['value'];
}

function open(first: Scene = {}, graphql: GraphQLAnswers = {}) {
  const push = createTestPush();
  const { platform, events } = createTestPlatform({ flags: { 'stream-events-QV-gate': true } });
  const lines: InlinePrivateCalloutLine[] = [];
  const chat = { insertText: vi.fn(), openMessageTray: vi.fn<(tray: MessageTray) => void>() };
  const showChat = vi.fn();
  const theatre = sampleTheatre({
    layout: { handoff: { enterTempColumnChatForKeyboard: showChat } as never },
  });
  const inside = {} as { bridge: CalloutChatBridge; setTyping(isTyping: boolean): void };
  function Chat({ isHidden }: { isHidden?: boolean }) {
    const { setChatInputFacts } = useTheatreStoreApi().getState();
    inside.bridge = useCalloutChatBridge();
    inside.setTyping = (isChatInputFocused) =>
      act(() => setChatInputFacts({ isChatInputFocused, isAnyChatTrayOpen: false }));
    useServeChatHandle({ pushLine: (line) => lines.push(line as InlinePrivateCalloutLine) });
    return isHidden ? null : <Composer />;
  }
  function Composer() {
    useServeChatHandle(chat);
    const theatre = useTheatreStoreApi();
    useEffect(() => theatre.getState().setVideoFirstFrame(true), [theatre]);
    return null;
  }
  function tree({
    viewerId = VIEWER.id,
    login = CHANNEL.login,
    isLive = true,
    isLoading,
    turn,
    isChatHidden,
    renderers = {},
  }: Scene) {
    const id = isLoading ? undefined : CHANNEL.id;
    const channel = testChannel({ id, login, isLive, viewer: { id: viewerId } });
    return (
      <TheatreStoreProvider>
        <LiveTheatreContexts theatre={theatre}>
          <ChatHandleProvider>
            <CalloutBridgeProvider>
              <ChannelProvider value={channel}>
                <Chat isHidden={isChatHidden} />
                <CalloutServices />
                <CalloutRenderersContext value={renderers}>
                  <MobilePrivateCalloutQueue key={turn} />
                </CalloutRenderersContext>
              </ChannelProvider>
            </CalloutBridgeProvider>
          </ChatHandleProvider>
        </LiveTheatreContexts>
      </TheatreStoreProvider>
    );
  }
  const { rerender, unmount } = renderWithProviders(tree(first), { platform, push: push.client, graphql });
  return {
    ...chat,
    inside,
    lines,
    showChat,
    unmount,
    change: (scene: Scene) => rerender(tree({ ...first, ...scene })),
    send: (topic: { topic: string | null }, payload: object) => act(() => push.send(topic, payload)),
    notify: (...callouts: object[]) =>
      act(() => {
        for (const private_callout of callouts)
          push.send(userPrivateCallouts('1'), { type: 'send-private-callout', data: { private_callout } });
      }),
    tracked: (name: string) =>
      events.filter(({ event }) => event === name).map(({ properties }) => properties),
  };
}

const notice = (id: string, action?: object) => ({
  id,
  body: `Notice ${id}`,
  type: 'news',
  ...(action && {
    render_style: 'PRIVATE_CALLOUT_ONE_BUTTON',
    actions: [{ id: 'x', body: 'Go', ...action }],
  }),
});
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const tap = (testID: string) => fireEvent.click(screen.getByTestId(testID));
const shown = () => screen.queryByTestId('callout-queue')?.textContent ?? null;

it('MobilePrivateCalloutQueue waits while a hint shows, without losing time', async () => {
  const hint = renderHook((isDue) => useTurn('hint', 'intro', isDue), { initialProps: true });
  const { notify } = open();
  notify(notice('a'));
  await wait(120_000);
  const isHidden = () => screen.getByTestId('callout-queue').getAttribute('aria-hidden') === 'true';
  expect(isHidden()).toBe(true);
  hint.rerender(false);
  await wait(10_000);
  expect(isHidden()).toBe(false);
});

it('MobilePrivateCalloutQueue counts visible time only, across remounts, and then leaves an echo', async () => {
  const { notify, inside, change, lines, tracked } = open();
  notify(notice('a'));
  await wait(10_000);
  inside.setTyping(true);
  await wait(60_000);
  inside.setTyping(false);
  await wait(10_000);
  change({ turn: 1 });
  await wait(9_900);
  expect(shown()).toBe('Notice a');
  await wait(200);
  expect([shown(), lines.map(({ title }) => title)]).toEqual([null, ['Notice a']]);
  expect(tracked('private_callout_chat_impression')).toMatchObject([
    { callout_type: 'news', event_id: 'a', has_cta: false },
  ]);
});

it('CalloutServices queues every message of a burst, and skips those that are broken, unknown or crash', () => {
  vi.spyOn(console, 'error').mockImplementation(noop);
  const generic = ({ id }: { id: string }) => {
    if (id === 'crash') throw new Error('broken body');
    return undefined;
  };
  const { notify } = open({ renderers: { generic } });
  act(() => pushCallout({ key: 'later', event: { type: 'unknown' } as never }));
  act(() => pushCallout({ key: 'bare', event: { type: 'unknown-kind' } as never }));
  notify(
    { id: 'n', body: 7 },
    notice(''),
    notice('crash'),
    { ...notice('a', {}), actions: 'none' },
    notice('b'),
  );
  expect(shown()).toBe('Notice a');
  tap('generic-callout-close');
  expect(shown()).toBe('Notice b');
});

it.each([
  [
    { url: 'https://example.test/a', modal_id: 'CHAT_INPUT', post_action_content: 'hi' },
    ['https://example.test/a'],
    [],
  ],
  [{ url: 'intent://scan' }, [], []],
  [{ modal_id: 'CHAT_INPUT', post_action_content: 'hi' }, [], ['hi']],
  [{ modal_id: 'VIEWER_MILESTONES_CONSENT', post_action_content: '{' }, [], []],
])('runs %j alike from the card and from the echo', (action, urls, texts) => {
  const openURL = vi.spyOn(links(), 'openURL').mockClear();
  const { notify, lines, inside, insertText } = open();
  notify(notice('a', action), notice('b', action));
  tap('generic-callout-action');
  tap('generic-callout-close');
  expect(lines.map(({ title }) => title)).toEqual(['Notice b']);
  inside.bridge.calloutReopenValue.runEchoAction(lines[0] as InlinePrivateCalloutLine);
  expect([openURL.mock.calls.flat(), insertText.mock.calls.flat()]).toEqual([
    [...urls, ...urls],
    [...texts, ...texts],
  ]);
});

it('CalloutServices brings back a hidden chat for a button that needs the composer', () => {
  const { notify, change, showChat, insertText } = open({ isChatHidden: true });
  notify(notice('a', { modal_id: 'CHAT_INPUT', post_action_content: 'hi' }));
  tap('generic-callout-action');
  expect(showChat).toHaveBeenCalledOnce();
  change({ isChatHidden: false });
  expect(insertText.mock.calls).toEqual([['hi']]);
});

it('CalloutServices keeps the queue through picture-in-picture, but not for another viewer or after leaving', () => {
  const entry: NewCallout = { key: 'g', event: { type: 'spender-rewards-grant', awardedZibs: 1 } };
  const first = open();
  act(() => pushCallout(entry));
  const getState = vi.spyOn(pictureInPicture, 'getState').mockReturnValue('active');
  first.unmount();
  const second = open();
  getState.mockRestore();
  expect(shown()).toContain('1 BONUS Zib!');
  second.change({ viewerId: '2' });
  expect(shown()).toBeNull();
  act(() => pushCallout(entry));
  second.unmount();
  open({ viewerId: '2' });
  expect(shown()).toBeNull();
});

it('CalloutServices offers the mod tools again after a time-out, but never after a close', async () => {
  const visit = async (then: (theatre: ReturnType<typeof open>) => unknown = noop) => {
    const theatre = open({ viewerId: '900' });
    await wait(0);
    await then(theatre);
    await wait(3100);
    return theatre;
  };
  let theatre = await visit(({ send }) =>
    send(moderatorAdded('900', '900'), { type: 'moderator_added', data: { target_user_id: '900' } }),
  );
  tap('appointed-moderator-callout-close');
  expect(shown()).toBeNull();
  theatre.unmount();
  theatre = await visit();
  await wait(15_000);
  expect(shown()).toBeNull();
  theatre.unmount();
  theatre = await visit();
  tap('mod-tools-callout-close');
  theatre.unmount();
  await visit();
  expect(shown()).toBeNull();
});

it('CalloutServices tells only the viewer who has become a moderator', () => {
  const { send } = open();
  const appoint = (target_user_id: string) =>
    send(moderatorAdded(VIEWER.id, CHANNEL.id), { type: 'moderator_added', data: { target_user_id } });
  appoint(OTHER_VIEWER.id);
  expect(shown()).toBeNull();
  appoint(VIEWER.id);
  screen.getByTestId('appointed-moderator-callout-close');
});

it('CalloutServices shows an early invitation once the channel has loaded, and none of another channel', async () => {
  const collaborators: unknown[] = [{ id: 'm', role: 'GUEST', status: 'INVITED', user: { id: VIEWER.id } }];
  const { send, change } = open(
    {},
    { CollaborationGroupByChannel: () => ({ collaborationGroupByChannel: { id: 'g', collaborators } }) },
  );
  const user = { user_id: VIEWER.id, status: 'INVITED', role: 'GUEST' };
  async function invite() {
    send(collaborationGroupUser(VIEWER.id), {
      type: 'collaborator-updated',
      data: { operation: 'INVITED', user },
    });
    await wait(100);
  }
  change({ isLoading: true, isLive: false });
  await invite();
  // The id can be known first, from an earlier visit.
  change({ isLive: false });
  expect(shown()).toBeNull();
  change({});
  await wait(100);
  expect(shown()).toContain('invited to join Orla');
  // The end of the stream withdraws it.
  change({ isLive: false });
  expect(shown()).toBeNull();
  change({});
  await invite();
  tap('request-to-join-accepted-callout-close');
  // By then the app has looked at the call a second time.
  await wait(5000);
  expect(shown()).toBeNull();
  // The next one comes from a channel that the viewer has left.
  change({});
  collaborators.pop();
  await invite();
  expect(shown()).toBeNull();
});

it('CalloutServices repeats a warning that an interrupted stream took away, but none that was closed', async () => {
  const missed = { state: 'SUSPENDED', broadcastIdentifiers: [{ id: 'missed' }] };
  const watchStreakMilestone = { state: 'SUSPENDED', missedStreams: [missed] };
  const { change } = open(
    {},
    { RewardList: { channel: { __typename: 'Channel', id: CHANNEL.id, self: { watchStreakMilestone } } } },
  );
  await wait(100);
  expect(shown()).toContain('save your Streak');
  change({ isLive: false });
  expect(shown()).toBeNull();
  change({ isLive: true });
  expect(shown()).toContain('save your Streak');
  tap('watch-streak-suspended-callout-close');
  change({ isLive: false });
  change({ isLive: true });
  expect(shown()).toBeNull();
});

it('CalloutServices withdraws the mod tools when the viewer loses the role', async () => {
  const self = { isEditor: false, isModerator: true, isVIP: false, subscriptionBenefit: null };
  const { send } = open(
    {},
    {
      CurrentUser: { currentUser: { __typename: 'User', ...VIEWER, roles: null } },
      Chat_ChannelData: () => ({ channel: { __typename: 'User', ...CHANNEL, self: { ...self } } }),
    },
  );
  await wait(3100);
  expect(shown()).toContain('Access more tools');
  self.isModerator = false;
  send(selfRoleChange(VIEWER.id, CHANNEL.id), {
    type: 'moderator_removed',
    data: { target_user_id: VIEWER.id },
  });
  await wait(100);
  expect(shown()).toBeNull();
});

const celebrating = (__typename: string): GraphQLAnswers => ({
  StreamEventsActiveCelebration: {
    channel: { __typename: 'Channel', id: '900', activeStreamEventCelebration: { __typename, id: '42' } },
  },
});

it('CalloutServices offers a known celebration once, after a failed request too, and tracks its share from the echo', async () => {
  const unknown = open({}, celebrating('MoonLandingCelebration'));
  await wait(100);
  expect(shown()).toBeNull();
  unknown.unmount();

  const birthday = celebrating('CreatorBirthdayStreamEventCelebration');
  const answer = vi.fn(() => birthday.StreamEventsActiveCelebration as Record<string, unknown>);
  answer.mockReturnValueOnce({ errors: [{ message: 'down' }] });
  const { openMessageTray, lines, inside, tracked, unmount } = open(
    {},
    { StreamEventsActiveCelebration: answer },
  );
  await wait(5000);
  tap('creator-anniversaries-callout-action');
  expect(lines).toEqual([]);
  openMessageTray.mock.lastCall?.[0].onDismiss?.();
  inside.bridge.calloutReopenValue.shareFromEcho(lines[0] as InlinePrivateCalloutLine);
  await openMessageTray.mock.lastCall?.[0].onSend(' Jubilo Happy birthday, Orla! ', async () => true);
  expect(tracked('private_callout_chat_action')).toMatchObject([
    {
      action: 'chat_message_send',
      event_id: 'creator-anniversaries-42',
      ui_context: 'private_callout_chat',
      used_prompt: true,
    },
  ]);
  unmount();
  open({}, birthday);
  await wait(100);
  expect(shown()).toBeNull();
});

const resubNotification = {
  id: 'r',
  cumulativeTenureMonths: 7,
  streakTenureMonths: 7,
  token: 't',
  gifter: null,
};

it('CalloutServices offers to share a resubscription that the service registers late', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const self: { resubNotification: typeof resubNotification | null } = { resubNotification: null };
  const { send } = open({}, { Chat_ShareResub_ChannelData: () => ({ user: { id: CHANNEL.id, self } }) });
  await wait(100);
  send(userSubscribe(VIEWER.id), { type: 'user-subscribed' });
  await wait(2000);
  self.resubNotification = resubNotification;
  await wait(1000);
  expect(shown()).toContain('7 months');
});

it('CalloutServices offers to share a resubscription, and again on the evening after it was closed', async () => {
  const visit = async () => {
    const { unmount } = open(
      {},
      { Chat_ShareResub_ChannelData: { user: { id: CHANNEL.id, self: { resubNotification } } } },
    );
    await wait(100);
    const callout = shown();
    if (callout) tap('share-resub-callout-close');
    unmount();
    return callout;
  };
  expect(await visit()).toContain('7 months');
  expect(await visit()).toBeNull();
  await wait(23 * 3_600_000);
  expect(await visit()).toContain('7 months');
});

it.each<[string, (tray: MessageTray | undefined) => unknown, string | null]>([
  ['left the channel while writing it', noop, '7 months'],
  ['dismissed it', (tray) => tray?.onDismiss?.(), null],
  ['sent it', (tray) => tray?.onSend('Hooray', async () => true), null],
])(
  'CalloutServices: the share of a resubscription to a viewer who returns and %s',
  async (_, end, offered) => {
    // The service can still answer as before the share.
    const answers = {
      Chat_ShareResub_ChannelData: { user: { id: CHANNEL.id, self: { resubNotification } } },
      Chat_ShareResub_UseResubToken: { useChatNotificationToken: { isSuccess: true } },
    };
    const first = open({}, answers);
    await wait(100);
    tap('share-resub-callout-action');
    await act(async () => end(first.openMessageTray.mock.lastCall?.[0]));
    first.unmount();
    const second = open({}, answers);
    await wait(100);
    expect(shown()?.match(/\d+ months/)?.[0] ?? null).toBe(offered);
    second.unmount();
    open({}, answers);
    await wait(100);
    expect(shown()).toBeNull();
  },
);

const chestFrom = (channel_id: string) => ({
  type: 'zelvane-rewards',
  data: { zelvane_id: 'z', channel_id, rewards: [{ id: '5', type: 'EMOTE', token: 'Toot' }] },
});

it('CalloutServices echoes a closed chest, reopens it opened, and then leaves no echo', async () => {
  const { send, lines, inside, tracked } = open();
  for (const id of ['elsewhere', CHANNEL.id]) send(zelvaneRewards(VIEWER.id), chestFrom(id));
  await act(() => vi.dynamicImportSettled());
  await wait(15_000);
  expect(shown()).toBeNull();
  act(() => void inside.bridge.calloutReopenValue.reopen(lines[0]?.reopenCalloutId ?? ''));
  expect(shown()).toContain('Toot Emote');
  tap('zelvane-rewards-callout-close');
  expect(lines).toHaveLength(1);
  expect(tracked('zelvane_chest').map(({ action }) => action)).toEqual([
    'impression',
    'impression',
    'open',
    'dismiss_after_open',
  ]);
});

it('CalloutServices shares a chest’s emote with a space behind it: what one writes next may have none', async () => {
  const { send, insertText } = open();
  send(zelvaneRewards(VIEWER.id), chestFrom(CHANNEL.id));
  await act(() => vi.dynamicImportSettled());
  tap('zelvane-rewards-callout-action');
  await wait(1000);
  tap('zelvane-rewards-callout-action');
  expect(insertText.mock.calls).toEqual([['Choo Chooo Toot ']]);
});

it('CalloutServices keeps chests for their viewer until the channel and its shared chat have loaded', async () => {
  const partner = userOf('partner');
  const participants = [CHANNEL, partner].map(({ id }) => ({
    __typename: 'SharedChatParticipant',
    id: `s-${id}`,
    channel: { __typename: 'Channel', id },
    autoAcceptsAt: null,
    status: 'ACTIVE',
  }));
  const sharedChatSession = {
    __typename: 'SharedChatSession',
    id: 's',
    host: null,
    status: 'ACTIVE',
    participants,
    createdAt: null,
    updatedAt: null,
    autoStartsAt: null,
  };
  const { change, send, lines } = open({ isLoading: true }, { SharedChatSession: { sharedChatSession } });
  send(zelvaneRewards(VIEWER.id), chestFrom(CHANNEL.id));
  change({ viewerId: OTHER_VIEWER.id });
  for (const { id } of [partner, CHANNEL]) send(zelvaneRewards(OTHER_VIEWER.id), chestFrom(id));
  change({ viewerId: OTHER_VIEWER.id, isLoading: false });
  await act(() => vi.dynamicImportSettled());
  await wait(120_000);
  expect(lines).toHaveLength(2);
});

it('CalloutServices keeps one line for an emote chest in each chat, however often it is reopened', () => {
  const { change, inside, lines } = open({ renderers: { 'emote-levels-prompt': () => 'Chest' } });
  const { echo, calloutReopenValue } = inside.bridge;
  const close = () =>
    echo({ type: 'emote-levels-prompt', id: 'c' } as NewCallout['event'], {} as InlinePrivateCalloutLine);
  for (let round = 0; round < 2; round++) {
    close();
    act(() =>
      expect([calloutReopenValue.reopen('c'), calloutReopenValue.reopen('c')]).toEqual([true, false]),
    );
  }
  expect([lines.length, shown()]).toEqual([1, 'Chest']);
  for (const login of ['elsewhere', CHANNEL.login]) change({ login });
  close();
  expect(lines).toHaveLength(2);
});

it('MobilePrivateCalloutQueue resumes a prompt at its page, and closes it on the last "next"', async () => {
  const { change } = open();
  const page = (heading: string) =>
    ({ heading, bannerPosition: 'top', primaryAction: { text: '', navigation: 'next' } }) as const;
  act(() =>
    pushCallout({ key: 'p', event: { type: 'chat-prompt', id: 'p', pages: [page('One'), page('Two')] } }),
  );
  await act(() => vi.dynamicImportSettled());
  tap('chat-prompt-primary');
  change({ turn: 1 });
  expect(shown()).toBe('Two');
  tap('chat-prompt-primary');
  expect(shown()).toBeNull();
});
