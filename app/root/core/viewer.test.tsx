import { gql, InMemoryCache } from '@apollo/client';
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import {
  createSessionIds,
  getViewerHasNimbo,
  getViewerIdentity,
  getViewerIsStaff,
  onViewerLeave,
  setViewerHasNimbo,
  setViewerIsStaff,
  webCookies,
} from '#app/platform';
import { videoAccessTokenManager } from '#app/player/address';
import { AuthSession, keychainPersistence } from '#app/session';
import { useAppCoreIdentity } from '../identity';
import { useIdentityReset } from './identity-reset';
import type { RunServices } from './run-services';
import { useViewer } from './viewer';

afterEach(() => void vi.restoreAllMocks());

function setUp() {
  const session = new AuthSession(keychainPersistence(null));
  const changeViewer = vi.fn();
  const run = { analytics: { changeViewer }, flagSubjects: {} } as unknown as RunServices;
  const cache = new InMemoryCache();
  const client = { cache, refetchQueries: vi.fn(), resetStore: vi.fn(async () => []) };
  const ids = createSessionIds();
  const { result } = renderHook(() => {
    const identity = useAppCoreIdentity(ids, session);
    const { viewer, onResolved } = useViewer(run, client as never, identity);
    useIdentityReset(client, viewer === undefined ? undefined : (viewer?.id ?? null), identity.isLoggedIn);
    return { viewer, onResolved };
  });
  const answer = (id: string | null) =>
    act(() => result.current.onResolved(id === null ? null : { id, login: `user-${id}` }));
  return { session, run, client, changeViewer, answer, viewer: () => result.current.viewer };
}

it('useViewer distinguishes an unknown viewer from a signed-out one', async () => {
  const { session, client, viewer, answer } = setUp();
  // Neither the query nor the key store has responded yet.
  answer(null);
  expect(viewer()).toBeUndefined();
  await act(async () => session.restore('token'));
  answer(null);
  expect(viewer()).toBeUndefined();
  answer('1');
  expect(viewer()).toEqual({ id: '1', login: 'user-1' });
  // What was fetched before is this viewer's own.
  expect(client.resetStore).not.toHaveBeenCalled();
});

it('useViewer changes everything that belongs to a viewer in one step', async () => {
  const { session, run, client, changeViewer, viewer, answer } = setUp();
  await act(async () => session.restore('token'));
  answer('1');
  setViewerHasNimbo(true);
  setViewerIsStaff(true);
  expect(run.flagSubjects.user).toBe('1');

  const dropTokens = vi.spyOn(videoAccessTokenManager, 'dropTokensNotFor');
  await act(async () => session.logout());
  expect(dropTokens).toHaveBeenLastCalledWith('anonymous');
  // A response for the former viewer that arrives after the logout.
  answer('1');
  expect(viewer()).toBeNull();
  expect(run.flagSubjects.user).toBeUndefined();
  expect([getViewerIdentity().userId, getViewerHasNimbo(), getViewerIsStaff()]).toEqual([
    undefined,
    false,
    false,
  ]);
  expect([client.resetStore, changeViewer].map((call) => call.mock.calls.length)).toEqual([1, 1]);

  await act(async () => session.setToken('other'));
  answer('2');
  expect(getViewerIdentity()).toEqual({ userId: '2', login: 'user-2' });
  expect(dropTokens).toHaveBeenLastCalledWith('viewer:2');
  expect([client.resetStore, changeViewer].map((call) => call.mock.calls.length)).toEqual([2, 1]);
});

it('useViewer keeps the next viewer’s name off the events of one who left unnamed', async () => {
  const { session, changeViewer, answer } = setUp();
  await act(async () => session.restore('stale'));
  await act(async () => session.dropRefusedToken('stale'));
  expect(changeViewer).toHaveBeenCalledOnce();
  await act(async () => session.setToken('fresh'));
  answer('1');
  expect(changeViewer).toHaveBeenCalledOnce();
});

it('useViewer refetches the current user when the token changes', async () => {
  const { session, client } = setUp();
  await act(async () => session.setToken('a'));
  expect(client.refetchQueries).not.toHaveBeenCalled();
  await act(async () => session.setToken('b'));
  expect(client.refetchQueries).toHaveBeenCalledOnce();
});

it('useViewer evicts the cached anonymous result at login', async () => {
  const { session, client } = setUp();
  const query = gql`{ currentUser { id } }`;
  client.cache.writeQuery({ query, data: { currentUser: null } });
  await act(async () => session.setToken('a'));
  expect(client.cache.readQuery({ query })).toBeNull();
});

it('useViewer ends a viewer who leaves before being named, also after an earlier log-out', async () => {
  const { session, client, viewer, answer } = setUp();
  const onLeave = vi.fn();
  onViewerLeave(onLeave);
  const endings = () => [client.resetStore, onLeave].map((call) => call.mock.calls.length);
  await act(async () => session.restore('stale'));
  await act(async () => session.dropRefusedToken('stale'));
  expect([viewer(), ...endings()]).toEqual([null, 1, 1]);
  await act(async () => session.setToken('fresh'));
  await act(async () => session.logout());
  expect(endings()).toEqual([2, 2]);
  await act(async () => session.setToken('fresh'));
  answer('1');
  // The signed-out viewer's data goes, but nobody has left.
  expect(endings()).toEqual([3, 2]);
});

it('useViewer signs the web views out at the start and when the viewer changes, not when they become known', async () => {
  const remove = vi.fn(async () => {});
  webCookies.install({ remove });
  const { session, answer } = setUp();
  await act(async () => session.restore('token'));
  await vi.waitFor(() => expect(remove).toHaveBeenCalledTimes(1));
  answer('1');
  expect(remove).toHaveBeenCalledTimes(1);
  answer('2');
  expect(remove).toHaveBeenCalledTimes(2);
  await act(async () => session.logout());
  expect(remove).toHaveBeenCalledTimes(3);
});
