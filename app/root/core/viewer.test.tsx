import { InMemoryCache } from '@apollo/client';
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { createStore } from 'zustand/vanilla';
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
import type { KnownViewer, RunServices } from './run-services';
import { useViewer } from './viewer';

afterEach(() => void vi.restoreAllMocks());

/** A run with a surface for each of `clients`. */
function setUp(stored: string | null = null, surfaces = 1) {
  const session = new AuthSession(keychainPersistence(stored));
  const changeViewer = vi.fn();
  const viewer = createStore<KnownViewer>(() => (stored ? undefined : null));
  const run = { analytics: { changeViewer }, flagSubjects: {}, viewer } as unknown as RunServices;
  const ids = createSessionIds();
  const mounted = Array.from({ length: surfaces }, () => {
    const client = { cache: new InMemoryCache(), refetchQueries: vi.fn(), resetStore: vi.fn(async () => []) };
    const { result } = renderHook(() => {
      const { viewer, onResolved } = useViewer(run, client as never, useAppCoreIdentity(ids, session));
      useIdentityReset(client, viewer === null ? null : viewer?.id);
      return { viewer, onResolved };
    });
    const answer = (id: string | null) =>
      act(() => result.current.onResolved(id === null ? null : { id, login: `user-${id}` }));
    return { client, answer, viewer: () => result.current.viewer };
  });
  return { session, run, changeViewer, surfaces: mounted, ...(mounted[0] as (typeof mounted)[0]) };
}

const ADA = { id: '1', login: 'user-1' };

it('useViewer distinguishes an unnamed viewer from a signed-out one', async () => {
  const { session, client, viewer, answer } = setUp('token');
  answer(null);
  expect(viewer()).toBeUndefined();
  answer('1');
  expect(viewer()).toEqual(ADA);
  // What was fetched before is this viewer's own.
  expect(client.resetStore).not.toHaveBeenCalled();
  await act(async () => session.logout());
  expect(viewer()).toBeNull();
});

it('useViewer takes a stored login that arrives after the wait for one that the viewer makes then', async () => {
  const { session, client, viewer, answer } = setUp();
  expect(viewer()).toBeNull();
  await act(async () => session.restore('token'));
  expect(viewer()).toBeUndefined();
  answer('1');
  expect(viewer()).toEqual(ADA);
  expect(client.resetStore).toHaveBeenCalledOnce();
});

it('useViewer changes everything that belongs to a viewer in one step', async () => {
  const { session, run, client, changeViewer, viewer, answer } = setUp('token');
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

it('useViewer tells all surfaces of a run what one of them is told, and ends a viewer once', async () => {
  const { session, changeViewer, surfaces } = setUp('token', 3);
  const onLeave = vi.fn();
  onViewerLeave(onLeave);
  const viewers = () => surfaces.map(({ viewer }) => viewer()?.id);
  surfaces[1]?.answer('1');
  expect(viewers()).toEqual(['1', '1', '1']);
  await act(async () => session.logout());
  await act(async () => session.setToken('other'));
  expect(surfaces.map(({ viewer }) => viewer())).toEqual([undefined, undefined, undefined]);
  surfaces[2]?.answer('2');
  expect(viewers()).toEqual(['2', '2', '2']);
  expect([changeViewer, onLeave].map((call) => call.mock.calls.length)).toEqual([1, 1]);
  expect(surfaces.map(({ client }) => client.resetStore.mock.calls.length)).toEqual([2, 2, 2]);
});

it('useViewer keeps the next viewer’s name off the events of one who left unnamed', async () => {
  const { session, changeViewer, answer } = setUp('stale');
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

it('useViewer ends a viewer who leaves before being named, also after an earlier log-out', async () => {
  const { session, client, viewer, answer } = setUp('stale');
  const onLeave = vi.fn();
  onViewerLeave(onLeave);
  const endings = () => [client.resetStore, onLeave].map((call) => call.mock.calls.length);
  await act(async () => session.dropRefusedToken('stale'));
  expect([viewer(), ...endings()]).toEqual([null, 1, 1]);
  await act(async () => session.setToken('fresh'));
  await act(async () => session.logout());
  expect(endings()).toEqual([3, 2]);
  await act(async () => session.setToken('fresh'));
  answer('1');
  // The signed-out viewer's data goes, but nobody has left.
  expect(endings()).toEqual([4, 2]);
});

it('useViewer signs the web views out at the start and when the viewer changes, not when they become known', async () => {
  const remove = vi.fn(async () => {});
  webCookies.install({ remove });
  const { session, answer } = setUp('token');
  await vi.waitFor(() => expect(remove).toHaveBeenCalledTimes(1));
  answer('1');
  expect(remove).toHaveBeenCalledTimes(1);
  answer('2');
  expect(remove).toHaveBeenCalledTimes(2);
  await act(async () => session.logout());
  expect(remove).toHaveBeenCalledTimes(3);
});
