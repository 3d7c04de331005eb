// @vitest-environment node
import { gql } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { lastValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { createFollowChangesLink } from './follow-changes';

const FOLLOW =
  'mutation Follow($input: In!) { followUser(input: $input) { error { code } follow { user { id } } } }';
const UNFOLLOW = 'mutation Unfollow { unfollowUser(input: { targetID: "7" }) { error { code } } }';
const ENROLL =
  'mutation Enroll($id: ID) { go: setLiveNotificationsEnrollment(input: { channelID: $id }) { error } }';
const TWICE =
  'mutation { a: followUser(input: {targetID: "1"}) { follow } b: followUser(input: {targetID: "2"}) { follow } }';

/** Sends one operation whose response arrives twice, and returns the reported changes. */
async function send(
  text: string,
  data: Record<string, unknown>,
  {
    variables = {},
    errors,
    viewers = ['42'],
  }: { variables?: object; errors?: object[]; viewers?: (string | null)[] } = {},
) {
  const onCommitted = vi.fn<(viewerId: string, channelId: string) => void>();
  const getViewerId = () => (viewers.length > 1 ? viewers.shift() : viewers[0]);
  const answer = { data, errors } as ApolloLink.Result;
  const link = ApolloLink.from([
    createFollowChangesLink({ getViewerId, onCommitted }),
    new ApolloLink(() => of(answer, answer)),
  ]);
  const result = ApolloLink.execute(link, { query: gql(text), variables }, { client: {} as never });
  expect(await lastValueFrom(result)).toBe(answer);
  return onCommitted.mock.calls;
}

const input = { targetID: '7', disableNotifications: false };

it.each([
  ['a follow', FOLLOW, { followUser: { error: null, follow: {} } }, { variables: { input } }, [['42', '7']]],
  [
    'a follow that was refused',
    FOLLOW,
    { followUser: { error: null, follow: null } },
    { variables: { input } },
    [],
  ],
  ['an unfollow, which has no follow', UNFOLLOW, { unfollowUser: { follow: null } }, {}, [['42', '7']]],
  ['an enrolment under an alias', ENROLL, { go: { error: null } }, { variables: { id: '9' } }, [['42', '9']]],
  ['an enrolment that failed', ENROLL, { go: { error: 'NO' } }, { variables: { id: '9' } }, []],
  [
    'two follows at once',
    TWICE,
    { a: { follow: {} }, b: { follow: {} } },
    {},
    [
      ['42', '1'],
      ['42', '2'],
    ],
  ],
  ['an answer with errors', UNFOLLOW, { unfollowUser: {} }, { errors: [{ message: 'no' }] }, []],
  ['nobody signed in', UNFOLLOW, { unfollowUser: {} }, { viewers: [null] }, []],
  ['another viewer by now', UNFOLLOW, { unfollowUser: {} }, { viewers: ['42', '43'] }, []],
  ['a query', '{ followUser { follow } }', { followUser: { follow: {} } }, {}, []],
] as const)('createFollowChangesLink reports only commits: %s', async (_, text, data, options, reported) => {
  expect(await send(text, data, structuredClone(options) as never)).toEqual(reported);
});

it('createFollowChangesLink goes on when the listener fails', async () => {
  const onError = vi.fn();
  const onCommitted = () => {
    throw new Error('no');
  };
  const link = ApolloLink.from([
    createFollowChangesLink({ getViewerId: () => '42', onCommitted, onError }),
    new ApolloLink(() => of({ data: { a: { follow: {} }, b: { follow: {} } } })),
  ]);
  await lastValueFrom(ApolloLink.execute(link, { query: gql(TWICE) }, { client: {} as never }));
  expect(onError).toHaveBeenCalledTimes(2);
});
