/*
 * Checks both ways in which a ban reaches the cache: actions pushed by the service, which
 * `useUserBanStatus` folds into its query, and the answer to the page's own `banUserMutation`. The
 * tests read the results back from the hook or straight from the cache. What was queried
 * beforehand matters, because the mutation updates only statuses that are already cached.
 */
import { act, render, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { modLog } from '#app/pubsub/topics';
import { getGraphQLClient } from '#web/platform';
import { PageProviders, setUpPage } from '../../../platform/testing';
import {
  type BanUserProps,
  readChatModeratorStrikeStatus,
  readChatRoomBanStatus,
  STRIKE_STATUS_QUERY,
  useUserBanStatus,
  withBanUserMutation,
} from '.';
import { BAN_PARTY_FRAGMENT, BAN_STATUS_QUERY, typed } from './operations';

const { service, idOf, records } = setUpPage();

it('useUserBanStatus folds pushed actions, and ignores foreign and broken ones', async () => {
  const [channelID, targetID] = [idOf('marlow'), idOf('ben')];
  const { result } = renderHook(() => useUserBanStatus({ channelID, targetID }), { wrapper: PageProviders });
  const topic = modLog(idOf('me'), channelID);
  // Waits for the listener as well as for the query, so that no action is pushed before somebody
  // listens.
  await waitFor(() =>
    expect([result.current.loading, service().context.listenersSince(topic).length]).toEqual([false, 1]),
  );
  const push = (moderation_action: string, args: unknown, target_user_id = targetID) =>
    service().context.publish(topic, {
      type: 'moderation_action',
      data: {
        moderation_action,
        args,
        target_user_id,
        created_by: 'nokturno',
        created_by_user_id: idOf('nokturno'),
      },
    });
  const status = () => result.current.data?.chatRoomBanStatus;

  // "soon" is not a number, so the end can't be computed. The action must still count as a
  // timeout, with a null `expiresAt`.
  push('timeout', ['ben', 'soon', 'spam']);
  // This lifts the ban of somebody else, so the timeout above must survive it.
  push('unban', ['mira'], idOf('mira'));
  push('unban', 'junk');
  // The action with broken `args` is expected to leave one crash record and no change in the
  // status.
  await waitFor(() => expect(records('crash')).toHaveLength(1));
  await waitFor(() =>
    expect(status()).toMatchObject({
      isPermanent: false,
      expiresAt: null,
      reason: 'spam',
      bannedUser: { login: 'ben' },
    }),
  );
  // No reason follows the login, so an empty text is expected. For a ban the reason would be the
  // second argument, for a timeout the third.
  push('ban', ['ben']);
  await waitFor(() => expect(status()).toMatchObject({ isPermanent: true, reason: '' }));
  // Lifting a ban needs no arguments, so their absence must not matter.
  push('unban', undefined);
  await waitFor(() => expect(status()).toBeNull());
});

it('useUserBanStatus leaves the names that the page knows', async () => {
  const [channelID, targetID] = [idOf('marlow'), idOf('ben')];
  const { cache } = getGraphQLClient();
  const ben = { id: targetID, login: 'ben', displayName: 'Ben' };
  // Puts the name "Ben" into the cache first. The pushed action knows only the login, and would
  // otherwise bring "ben" as the display name.
  cache.writeFragment({ fragment: BAN_PARTY_FRAGMENT, data: typed('User', ben) });
  const { result } = renderHook(() => useUserBanStatus({ channelID, targetID }), { wrapper: PageProviders });
  const topic = modLog(idOf('me'), channelID);
  await waitFor(() =>
    expect([result.current.loading, service().context.listenersSince(topic).length]).toEqual([false, 1]),
  );
  service().control('chat-ban', { channel: 'marlow', login: 'ben', seconds: 60 });
  await waitFor(() => expect(result.current.data?.chatRoomBanStatus?.bannedUser).toMatchObject(ben));
});

it('banUserMutation rewrites only the statuses that the page has queried', async () => {
  const channelID = idOf('marlow');
  const client = getGraphQLClient();
  const variables = { channelID, targetUserID: idOf('ben') };
  // Without this query there would be no cached status for the mutation to rewrite.
  await client.query({ query: BAN_STATUS_QUERY, variables });
  // The probe copies its props in here on each render, so that the test can call the injected
  // function from outside.
  const given: Partial<BanUserProps> = {};
  const Probe = withBanUserMutation(() => ({ channelID }))((props) => {
    Object.assign(given, props);
    return null;
  });
  render(<Probe />, { wrapper: PageProviders });

  // A number is a duration in seconds, so this is a timeout of ten minutes.
  await act(async () => given.banUserMutation?.('ben', 600, 'spam'));
  expect(readChatRoomBanStatus(client.cache, channelID, idOf('ben'))?.chatRoomBanStatus).toMatchObject({
    isPermanent: false,
    reason: 'spam',
    moderator: { login: 'me' },
  });

  // Queried after the timeout, so that the strike status is cached when the next ban arrives.
  await client.query({ query: STRIKE_STATUS_QUERY, variables });
  // Without a duration the ban is permanent. It must fill `banDetails` and set `timeoutDetails` to
  // null.
  await act(async () => given.banUserMutation?.('ben'));
  expect(
    readChatModeratorStrikeStatus(client.cache, channelID, idOf('ben'))?.chatModeratorStrikeStatus,
  ).toMatchObject({ banDetails: { bannedBy: { login: 'me' } }, timeoutDetails: null });

  await act(async () => given.banUserMutation?.('mira'));
  // Nobody queried this user's status, so the ban must not create an entry for it.
  expect(readChatRoomBanStatus(client.cache, channelID, idOf('mira'))).toBeNull();

  service().control('next-answer', { operation: 'PortalBanUser', error: 'service error' });
  // Whatever the cause, the caller gets an error with this fixed text.
  await act(() => expect(given.banUserMutation?.('ada')).rejects.toThrow('Unable to ban user'));
});
