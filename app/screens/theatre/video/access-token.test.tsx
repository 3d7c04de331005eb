import { act, renderHook } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { expect, it } from 'vitest';
import type { PlaybackAccessToken, VideoAccessTokenManager } from '#app/player';
import { AuthSession } from '#app/session';
import { createTestGraphQLClient, renderHookWithProviders, TestProviders } from '#test/kit';
import { useVideoAccessToken, type VideoAccessTokenState } from './access-token';

type Answer = PlaybackAccessToken | null;

/** A cache whose requests are answered by hand. */
function createManager(cached: Record<string, PlaybackAccessToken> = {}) {
  const requests: { channel: string; resolve(token: Answer): void; reject(error: unknown): void }[] = [];
  const manager = {
    getCachedToken: ({ channel }: { channel: string }) => cached[channel],
    fetchToken: (_client: unknown, { channel }: { channel: string }) =>
      new Promise<Answer>((resolve, reject) => void requests.push({ channel, resolve, reject })),
    invalidate: ({ channel }: { channel: string }) => void delete cached[channel],
  };
  return { manager: manager as unknown as VideoAccessTokenManager, requests };
}

function watch({ manager }: ReturnType<typeof createManager>, channel: string | null) {
  const session = new AuthSession();
  const seen: VideoAccessTokenState[] = [];
  const { client } = createTestGraphQLClient();
  const { rerender, unmount } = renderHook(
    (props: { channel: string | null; refreshKey: number }) =>
      void seen.push(useVideoAccessToken(props.channel, manager, undefined, props.refreshKey)),
    {
      initialProps: { channel, refreshKey: 0 },
      wrapper: ({ children }) => (
        <TestProviders session={session} graphql={client}>
          {children}
        </TestProviders>
      ),
    },
  );
  return { session, rerender, unmount, seen, state: () => seen.at(-1) };
}

const [old, fresh] = ['old', 'fresh'].map((signature) => ({ value: '{}', signature }));
if (!old || !fresh) throw new Error('unreachable');

it('useVideoAccessToken returns a cached token at once, and never the previous channel’s', async () => {
  const cache = createManager({ orla: old });
  const { rerender, seen, state } = watch(cache, 'orla');
  expect([seen[0], cache.requests]).toEqual([{ status: 'ready', token: old }, []]);
  const before = seen.length;
  rerender({ channel: 'pax', refreshKey: 0 });
  expect(seen.slice(before).map(({ status }) => status)).not.toContain('ready');
  rerender({ channel: null, refreshKey: 0 });
  await act(async () => cache.requests[0]?.resolve(fresh));
  expect(state()).toEqual({ status: 'idle' });
});

it('useVideoAccessToken takes a token that was cached after its first render', () => {
  const cached: Record<string, PlaybackAccessToken> = {};
  const { manager } = createManager(cached);
  const { result } = renderHookWithProviders(() => {
    useLayoutEffect(() => {
      cached.orla = fresh;
    }, []);
    return useVideoAccessToken('orla', manager);
  });
  expect(result.current).toEqual({ status: 'ready', token: fresh });
});

it('useVideoAccessToken keeps the token until the fresh one is there', async () => {
  const cache = createManager({ orla: old });
  const { rerender, state } = watch(cache, 'orla');
  rerender({ channel: 'orla', refreshKey: 1 });
  expect(state()).toEqual({ status: 'ready', token: old });
  await act(async () => cache.requests[0]?.resolve(fresh));
  expect(state()).toEqual({ status: 'ready', token: fresh });
});

it('useVideoAccessToken has no token for another viewer', async () => {
  const cache = createManager({ orla: old });
  const { session, state } = watch(cache, 'orla');
  act(() => session.setToken('ada'));
  expect(state()).toEqual({ status: 'loading' });
  await act(async () => cache.requests[0]?.resolve(fresh));
  expect(state()).toEqual({ status: 'ready', token: fresh });
});

it.each<[string, (request: { resolve(token: Answer): void; reject(error: unknown): void }) => void, object]>([
  ['no stream', ({ resolve }) => resolve(null), { status: 'offline' }],
  ['an error', ({ reject }) => reject(new Error('lost')), { status: 'error', message: 'lost' }],
  ['a bare value', ({ reject }) => reject(7), { status: 'error', message: '7' }],
])('useVideoAccessToken reports the request’s outcome: %s', async (_what, answer, expected) => {
  const cache = createManager();
  const { state } = watch(cache, 'orla');
  expect(state()).toEqual({ status: 'loading' });
  await act(async () => cache.requests[0] && answer(cache.requests[0]));
  expect(state()).toEqual(expected);
});
