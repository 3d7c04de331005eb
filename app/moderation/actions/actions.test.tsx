/*
 * Tests the hooks for chat moderation and pinned messages through their visible results:
 * callbacks, snackbar texts, returned error keys and the Apollo cache. Tests of refusals and odd
 * responses use fixed responses by operation name. Tests of whole flows use a client backed by a
 * simulated service, whose `world` they both prepare and inspect. The long pin test is one
 * sequence, in which each step needs the pin that the step before has left.
 */
import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SnackbarHost } from '#app/components';
import { noop } from '#app/platform';
import { GET_PINNED_CHAT_QUERY } from '#app/pubsub';
import { type ProvidersOptions, TestProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { useChatModeration, usePinChatMessage, usePinnedChatHostValue } from '.';

/**
 * The snackbar host is mounted beside the hook, so notices can be found on the screen. The
 * returned `result` isn't a snapshot: its `current` follows later renders.
 */
const mount = <Result,>(hook: () => Result, graphql: ProvidersOptions['graphql']) =>
  renderHook(hook, {
    wrapper: ({ children }) => (
      <TestProviders graphql={graphql}>
        {children}
        <SnackbarHost />
      </TestProviders>
    ),
  }).result;

type Actions = NonNullable<ReturnType<typeof useChatModeration>>;

it.each<[string, (actions: Actions) => void]>([
  ['Unable to ban mira.', (actions) => actions.banUser('mira', {})],
  ['Unable to timeout mira.', (actions) => actions.timeoutUser('mira', {})],
  ['Unable to unban mira.', (actions) => actions.unbanUser('mira', {})],
  ['Unable to untimeout mira.', (actions) => actions.removeTimeout('mira', {})],
  ['Unable to delete message.', (actions) => actions.deleteMessage('m1')],
  ['Unable to deny this message.', (actions) => actions.denyHeldMessage('m1')],
])('useChatModeration reports a response without its payload: %s', async (text, run) => {
  const onError = vi.fn();
  // Each operation answers with null where its payload belongs, so there is no error code to
  // choose a text by.
  const { current } = mount(() => useChatModeration({ channelID: '900', onError }), {
    BanUserFromChatRoom: { banUserFromChatRoom: null },
    ChatUserID: { user: null },
    UnbanUserFromChatRoom: { unbanUserFromChatRoom: null },
    DeleteChatMessage: { deleteChatMessage: null },
    DenyRejectedChatMessage: { denyRejectedChatMessage: null },
  });
  run(current as Actions);
  // Comparing the whole list of calls also proves that the failure is reported once only.
  await waitFor(() => expect(onError.mock.calls).toEqual([[text]]));
});

it('useChatModeration says nothing of what has worked: chat shows it', async () => {
  const onError = vi.fn();
  const { client, world } = createServiceGraphQLClient({ viewer: 'ada' });
  const [orla, mira] = ['orla', 'mira'].map((login) => world.userByLogin(login)?.id ?? '');
  // This is the room's live record of bans in the simulated service, so the waits below see the
  // change at the service, not in the interface.
  const { bans } = world.roomOf(orla ?? '');
  const { current } = mount(() => useChatModeration({ channelID: orla, onError }), client);
  current?.banUser('mira', { userID: mira });
  await waitFor(() => expect(bans.has(mira ?? '')).toBe(true));
  current?.unbanUser('mira', { userID: mira });
  await waitFor(() => expect(bans.has(mira ?? '')).toBe(false));
  // Lets pending work finish first; otherwise an error that came late would escape the check
  // below.
  await act(async () => {});
  expect(onError).not.toHaveBeenCalled();
});

it('useChatModeration reports once when a message is deleted twice before the first response', async () => {
  const [onError, onInfo] = [vi.fn(), vi.fn()];
  const { current } = mount(() => useChatModeration({ channelID: '900', onError, onInfo }), {
    DeleteChatMessage: { deleteChatMessage: { responseCode: 'SUCCESS_STAFF', message: null } },
  });
  // Both calls are made in the same tick, so the second starts before any response can arrive.
  current?.deleteMessage('m1');
  current?.deleteMessage('m1');
  await waitFor(() => expect(onInfo).toHaveBeenCalledOnce());
  expect(onError).not.toHaveBeenCalled();
});

it('useChatModeration completes a decision without an id as failed', () => {
  const done = vi.fn();
  mount(() => useChatModeration({ channelID: '900' }), {}).current?.allowHeldMessage('', done);
  // Nothing is awaited before this check, so the callback has to be called during the call itself.
  expect(done.mock.calls).toEqual([[false]]);
});

/**
 * The default viewer '1' is a moderator but not the owner. To get the owner, pass the channel's id
 * as the second argument too.
 */
const hostInput = (channelID: string, currentUserID = '1') => ({
  channelID,
  channelLogin: 'marlow',
  currentUserID,
  isCurrentUserModerator: true,
  isLoggedIn: true,
  onOpenViewerCard: noop,
  onOpenReplyThread: noop,
});

it('usePinChatMessage pins a message; usePinnedChatHostValue changes its duration and unpins it once', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const channelID = world.userByLogin('marlow')?.id ?? '';
  const sentAt = new Date().toISOString();
  const said = { id: 'm1', threadId: 'm1', sentAt, login: 'marlow', displayName: 'Marlow', text: 'tea' };
  // The message must exist in the room before it can be pinned.
  world.roomOf(channelID).messages.push({ ...said, userId: channelID });
  const hooks = mount(
    () => ({
      pin: usePinChatMessage({ channelID, canPin: true }),
      moderation: usePinnedChatHostValue(hostInput(channelID)).moderation,
    }),
    client,
  );
  const query = { query: GET_PINNED_CHAT_QUERY, variables: { channelID } };
  // Reads the cache only and sends no request, so it shows a change only after something has
  // written it there.
  const cachedPin = () => client.readQuery(query)?.channel?.pinnedChatMessages?.edges?.[0]?.node;

  // Only the first mutation is replaced by a failure; later ones reach the service. The message
  // must end up pinned all the same.
  vi.spyOn(client, 'mutate').mockRejectedValueOnce(new Error('The response is lost'));
  await act(async () => hooks.current.pin?.('m1'));
  await screen.findByText('Message pinned');
  await waitFor(() => expect(cachedPin()?.endsAt).toBeTruthy());
  const id = cachedPin()?.id ?? '';
  // Without a duration the pin is to last until the stream ends, which the service shows as a null
  // `endsAt`.
  expect(await hooks.current.moderation?.onUnpinAfter(id)).toBe('');
  // The mutation's response selects ids only, so the new `endsAt` reaches the cache through this
  // request.
  await client.query({ ...query, fetchPolicy: 'network-only' });
  expect(cachedPin()?.endsAt).toBeNull();

  expect(await hooks.current.moderation?.onUnpin(id)).toBe('');
  // The pin is already gone, so this one fails. The failure sets state in the hook, hence `act`.
  expect(await act(async () => hooks.current.moderation?.onUnpin(id))).toBe('internal');
  expect(hooks.current.moderation?.mutationError).toBe('internal');
});

it('usePinnedChatHostValue leaves moderation to the owner where mod access is off', async () => {
  const pinnedChatSettings = { __typename: 'PinnedChatSettings', isModAccessEnabled: false };
  // Two hosts share one response: viewer '1' is only a moderator, and viewer '900' owns channel
  // 900.
  const hosts = mount(
    () => [usePinnedChatHostValue(hostInput('900')), usePinnedChatHostValue(hostInput('900', '900'))],
    {
      PinnedChatSettings: { channel: { __typename: 'Channel', id: '900', pinnedChatSettings } },
    },
  );
  // Has to wait: until the setting arrives, a moderator counts as allowed, so the first render
  // gives true for both.
  await waitFor(() =>
    expect(hosts.current.map(({ moderation }) => Boolean(moderation))).toEqual([false, true]),
  );
});

it.each([
  ['RATE_LIMITED', "You're pinning messages too quickly. Try again later."],
  ['MESSAGE_NOT_FOUND', "This message has been deleted, so it can't be pinned."],
  [null, 'Unable to pin this message. Try again.'],
])('usePinChatMessage reports a response with the code %s and no pin', async (code, text) => {
  // For the null code this is null as well, so that response has neither a pin nor an error.
  const error = code && { __typename: 'PinnedChatError', code };
  const pin = mount(() => usePinChatMessage({ channelID: '900', canPin: true }), {
    PinChatMessage: {
      pinChatMessage: { __typename: 'PinChatMessagePayload', pinnedChatMessage: null, error },
    },
  });
  await act(async () => pin.current?.('m1'));
  await screen.findByText(text);
});
