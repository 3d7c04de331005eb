import type { ApolloClient } from '@apollo/client';
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { BLOCKED_USERS_QUERY, getBlockedUserIds } from '#app/graphql/viewer';
import { beginViewerStep, noop, noteServiceTime, requestBeingSent } from '#app/platform';
import { ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import { renderHookWithProviders, TestProviders, testChannel } from '#test/kit';
import { storePoll } from '../../../../../../service/domains/polls';
import { examplePoll } from '../../../../../../service/push/examples';
import { createWorld, requireChannel, requireUser } from '../../../../../../service/world';
import { createServiceGraphQLClient } from '../../../../../../test/kit/service';
import {
  useAnnouncementCommand,
  useBlockCommands,
  useBlockConfirmation,
  useColorCommand,
  useCostreamCommands,
  useMarkerCommand,
  useRosterCommands,
  useShoutoutCommand,
  useUserCardCommand,
  useVoteCommand,
  useWhisperCommand,
} from '.';

const MINUTE_MS = 60_000;
const channel = { channelID: '900', channelLogin: 'orla', currentUserID: '900', userLogin: 'Orla' };

function useRunners(currentUserID = channel.currentUserID) {
  const { handleColor } = useColorCommand();
  return {
    handleColor: async (color: string) => (await handleColor(color)).notice,
    ...useAnnouncementCommand(channel),
    ...useCostreamCommands(channel),
    ...useMarkerCommand(channel),
    ...useRosterCommands(channel),
    ...useShoutoutCommand(channel),
    ...useUserCardCommand({ openViewerCard: noop }),
    ...useVoteCommand({ ...channel, currentUserID }),
    ...useWhisperCommand(channel),
  };
}

const runnersOn = (graphql: ApolloClient, currentUserID?: string) =>
  renderHookWithProviders(() => useRunners(currentUserID), { graphql }).result.current;

it('each command returns the notice for its outcome, or null', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
  const run = runnersOn(client);
  expect(await run.handleColor('HotPink')).toBe('Your color has been changed.');
  expect(await run.handleColor('#123456')).toBe('The color is only available to users with nimbo.');
  expect(world.userByLogin('orla')?.chatColor).toBe('#FF69B4');
  expect(await run.handleListMods()).toMatch(/^The moderators of this channel are: ada.*\.$/);
  world.roomOf('900').vips.clear();
  expect(await run.handleListVips()).toBe('This channel does not have any VIPs.');
  expect(await run.handleUserCard('nobody')).toBe('No user matching that login.');
  expect(await run.handleAnnounce('BLUE', '  ')).toBe('Cannot send an empty announcement.');
  expect(await run.handleAnnounce('BLUE', 'hi')).toBeNull();
  expect(await run.handleWhisper('orla', 'hi')).toBe('You cannot whisper to yourself.');
  expect(await run.handleWhisper('mira', 'hi')).toBeNull();
  expect(await run.handleMarker('x'.repeat(200))).toMatch(/ marker at \d\d:\d\d:\d\d: "x{140}"$/);
  expect(await run.handleShoutout('tams')).toBe('No user matching that login.');
  expect(await run.handleShoutout('@Tamsin')).toBeNull();
  expect(await run.handleShoutout('tamsin')).toMatch(/^You can give the next shoutout in /);
  expect(await run.handleCostream('tamsin')).toBe('tamsin is not organizing a co-stream right now.');
  expect(await run.handleCostream('kestrel')).toBe('This channel is now co-streaming kestrel.');
  expect(await run.handleCostreamEnd()).toBe('This channel is no longer co-streaming kestrel.');
  expect(await run.handleCostreamEnd()).toBe('This channel is not co-streaming.');
});

it('handleMarker names the place in the stream, also on a phone that is an hour ahead', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
  const tellTime = (ms: number) =>
    noteServiceTime(new Headers({ Date: new Date(ms).toUTCString() }), Date.now());
  const serviceMs = Date.now() - 60 * MINUTE_MS;
  Object.assign(world.userByLogin('orla')?.stream ?? {}, {
    createdAt: new Date(serviceMs - 30.5 * MINUTE_MS).toISOString(),
  });
  tellTime(serviceMs);
  const notice = await runnersOn(client).handleMarker('');
  tellTime(Date.now());
  expect(notice).toContain(' 00:30:');
});

it('handleShoutout tells how long the next one has to wait, also on a phone that is five minutes ahead', async () => {
  const world = createWorld({ now: () => Date.now() - 5 * MINUTE_MS });
  const tellTime = (ms: number) =>
    noteServiceTime(new Headers({ Date: new Date(ms).toUTCString() }), Date.now());
  tellTime(world.now());
  const run = runnersOn(createServiceGraphQLClient({ world, viewer: 'orla' }).client);
  await run.handleShoutout('tamsin');
  const notice = await run.handleShoutout('tamsin');
  tellTime(Date.now());
  expect(notice).toMatch(/^You can give the next shoutout in [12] minute/);
});

it('handleShoutout finds a small channel whose name is the start of a popular one’s, and a name that is no login', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'orla' });
  requireUser(world, 'bossa_bit').stream = requireChannel(world, 'kestrel').stream;
  requireUser(world, 'tamsin').displayName = 'タムシン';
  const mutate = vi.spyOn(client, 'mutate');
  const { handleShoutout } = runnersOn(client);
  for (const name of ['bo', 'タムシン']) await handleShoutout(name);
  const targets = mutate.mock.calls.map(([{ variables }]) => variables?.input.targetUserID);
  expect(targets).toEqual(['bo', 'tamsin'].map((login) => requireUser(world, login).id));
});

it('/color keeps the accepted colour when the service refuses the one that follows at once', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'orla' });
  const syncChatColor = vi.fn();
  const { handleColor } = renderHookWithProviders(() => useColorCommand({ syncChatColor }), {
    graphql: client,
  }).result.current;
  expect(await Promise.all(['red', '#123456'].map(handleColor))).toMatchObject([
    { notice: null },
    { notice: 'The color is only available to users with nimbo.' },
  ]);
  expect(syncChatColor.mock.calls).toEqual([['#FF0000']]);
});

it('/vote counts once, from 1', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const { handleVote } = runnersOn(client, requireUser(world, 'me').id);
  expect(await handleVote(1)).toBe('There is currently no poll running.');
  const orla = requireChannel(world, 'orla');
  const { choices } = storePoll(world, orla, examplePoll({ now: world.now() }, 'ACTIVE', 0));
  expect(await handleVote(0)).toBe('Please vote for a valid option. Use 1, 2, 3...');
  expect(await handleVote(1)).toBe('Successfully voted');
  expect(await handleVote(2)).toBe('You already voted in this poll.');
  expect(choices).toMatchObject([{ totalVotes: 1 }, { totalVotes: 0 }]);
});

it.each([
  ['fails', () => Promise.reject(new Error('offline'))],
  ['has no payload', async () => ({ data: {} })],
])('a command returns the general text when its mutation %s', async (_, mutate) => {
  const { client } = createServiceGraphQLClient({ viewer: 'orla' });
  vi.spyOn(client, 'mutate').mockImplementation(mutate as never);
  const run = runnersOn(client);
  expect(await run.handleColor('red')).toBe('Unable to change your color.');
  expect(await run.handleAnnounce('BLUE', 'hi')).toMatch(/^Your announcement may have been posted/);
  expect(await run.handleMarker('')).toMatch(/^Your stream marker may have been added/);
  expect(await run.handleWhisper('mira', 'hi')).toMatch(/^Your whisper may have been sent/);
  expect(await run.handleShoutout('tamsin')).toBe('Unable to give a shoutout. Please try again.');
  expect(await run.handleCostream('kestrel')).toBe('Unable to update the co-stream. Please try again.');
});

it('an announcement or a whisper fails without a notice when the viewer declines the service’s verification', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'orla' });
  vi.spyOn(client, 'mutate').mockImplementation(async () => {
    beginViewerStep(requestBeingSent())(false);
    throw new Error('Declined');
  });
  const run = runnersOn(client);
  expect(await run.handleAnnounce('BLUE', 'hi')).toBe('');
  expect(await run.handleWhisper('mira', 'hi')).toBe('');
});

it('useBlockCommands holds one confirmation, and blocks only once it is confirmed', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'me' });
  await client.query({ query: BLOCKED_USERS_QUERY });
  const isBlocked = () => getBlockedUserIds(client.readQuery({ query: BLOCKED_USERS_QUERY })).has('501');
  const trackIgnore = vi.fn();
  const useBlock = () => ({
    ...useBlockCommands({ currentUserLogin: 'Me' }),
    ...useBlockConfirmation({ trackIgnore }),
  });
  const { result } = renderHook(useBlock, {
    wrapper: ({ children }) => (
      <TestProviders graphql={client}>
        <ChatHandleProvider>
          <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
        </ChatHandleProvider>
      </TestProviders>
    ),
  });
  expect(await result.current.handleBlock('me')).toBe('You cannot block yourself.');
  expect(await result.current.handleBlock('nobody')).toBe('No user matching that login.');
  await act(() => Promise.all([result.current.handleBlock('mira'), result.current.handleUnblock('ada')]));
  expect(result.current.pending).toMatchObject({ mode: 'block', login: 'mira' });
  expect(isBlocked()).toBe(false);
  await act(() => result.current.onConfirm());
  expect(isBlocked()).toBe(true);
  expect(trackIgnore).toHaveBeenCalledExactlyOnceWith({ login: 'mira', id: '501' });

  await act(() => result.current.handleUnblock('mira'));
  await act(() => result.current.onConfirm());
  expect(isBlocked()).toBe(false);
});
