import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { selfRoleChange } from '#app/pubsub';
import { AuthSession } from '#app/session';
import { createTestPush, TestProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import {
  getCurrentUserChatPermissions,
  useChannelViewerPrivilege,
  useCurrentUserChatPermissions,
} from './permissions';

type Answers = Parameters<typeof getCurrentUserChatPermissions>[0];
const viewer = (roles: object = {}, login = 'me') =>
  ({ currentUser: { id: '1', login, roles } }) as Answers['userData'];
const channel = (self: object | null = {}) =>
  ({ channel: { id: '9', login: 'orla', self } }) as Answers['channelData'];

it.each([
  [channel({ isModerator: true }), viewer(), { isCurrentUserModerator: true, isCurrentUserEditor: false }],
  [channel(), viewer({}, 'orla'), { isCurrentUserModerator: true }],
  [channel(), viewer({ isGlobalMod: true }), { isCurrentUserModerator: true }],
  [channel(), viewer({ isStaff: true }), { isCurrentUserModerator: false, isStaff: true }],
  [
    channel({ subscriptionBenefit: { tier: '2000' } }),
    viewer(),
    { isCurrentUserSubscribed: true, currentUserSubscriptionTier: '2000' },
  ],
  [channel(null), viewer({ isSiteAdmin: true }), { isCurrentUserModerator: false, isSiteAdmin: false }],
])('getCurrentUserChatPermissions of %j and %j: %o', (channelData, userData, permissions) => {
  expect(getCurrentUserChatPermissions({ channelData, userData })).toMatchObject(permissions);
});

it('useCurrentUserChatPermissions learns at once that the viewer has become a moderator', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const push = createTestPush();
  const [me, orla] = ['me', 'orla'].map((login) => world.userByLogin(login)?.id ?? '') as [string, string];
  const session = new AuthSession({ load: () => 'viewer-token', save() {} });
  await client.query({ query: CURRENT_USER_QUERY });
  const { result } = renderHook(
    () => ({
      ...useCurrentUserChatPermissions({ channelID: orla, channelLogin: 'orla', isLoggedIn: true }),
      ...useChannelViewerPrivilege({ channelID: orla, channelLogin: 'orla' }),
    }),
    {
      wrapper: ({ children }) => (
        <TestProviders graphql={client} push={push.client} session={session}>
          {children}
        </TestProviders>
      ),
    },
  );
  expect(result.current.settled).toBe(false);
  // A message may overtake the first response.
  expect(push.listenersOf(selfRoleChange(me, orla))).toBeGreaterThan(0);
  await waitFor(() => expect(result.current).toMatchObject({ settled: true, privilege: 'viewer' }));
  world.roomOf(orla).moderators.add(me);
  act(() => push.send(selfRoleChange(me, orla), { type: 'moderator_added', data: { target_user_id: me } }));
  await waitFor(() => expect(result.current.privilege).toBe('moderator'));
});
