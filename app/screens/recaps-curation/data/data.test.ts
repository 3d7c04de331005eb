import { act, waitFor } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import {
  createManualLifecycle,
  endUnnamedViewer,
  lifecycle,
  REGISTERED_MS,
  setNetworkType,
} from '#app/platform';
import { createTestPlatform, type GraphQLAnswers, renderHookWithProviders } from '#test/kit';
import { type ClipAsset, resolveClipSourceURL } from './assets';
import { evaluatePoll } from './evaluate-poll';
import { useClipRenderPolling } from './use-clip-render-polling';
import type { RecapMutationResult } from './use-mutation-runner';
import { useRecapsCurationData } from './use-recaps-curation-data';

const token = { value: 'a b', signature: 's' };
const asset = (aspectRatio: number | null, creationState: string, sourceURL: string): ClipAsset => ({
  aspectRatio,
  creationState,
  videoQualities: [
    { frameRate: 30, sourceURL: 'slow' },
    { frameRate: 60, sourceURL },
  ],
});
const wide = (state = 'CREATED') => asset(16 / 9, state, 'wide');
const tall = (state = 'CREATED', url = 'tall') => asset(9 / 16, state, url);
const clip = (slug: string, assets = [tall()]) => ({
  __typename: 'Clip',
  id: `id-${slug}`,
  slug,
  title: slug,
  assets,
  playbackAccessToken: token,
});

it.each([
  [[wide(), tall('CREATING')], 'tall?token=a%20b&sig=s'],
  [[wide()], 'wide?token=a%20b&sig=s'],
  [[wide('CREATING')], null],
  [[], null],
])('resolveClipSourceURL signs the portrait asset, else a finished one: case %#', (assets, url) =>
  expect(resolveClipSourceURL(assets, token)).toBe(url),
);

it.each([
  ['pending', [wide(), tall('CREATING')]],
  ['pending', [wide('CREATING'), tall('FAILED')]],
  ['pending', [wide(), tall('CREATED', 'old')]],
  ['pending', [wide()]],
  ['pending', [asset(null, 'FAILED', 'x')]],
  ['failed', [wide('FAILED')]],
  ['failed', [wide('FAILED'), tall()]],
  ['done', [tall()]],
  ['done', [wide(), tall()]],
])('evaluatePoll: %s, case %#', (kind, assets) =>
  expect(evaluatePoll(clip('a', assets), 'old').kind).toBe(kind),
);

it('useClipRenderPolling: ends each slug by itself, times out failing reads, and stops with its viewer and on unmount', async () => {
  vi.useFakeTimers();
  const status = vi.fn(({ slug }: { slug: string }) =>
    slug === 'a' ? { clip: clip('a') } : { errors: [{ message: 'down' }] },
  );
  const { result, unmount } = renderHookWithProviders(useClipRenderPolling, {
    graphql: { ClipRenderStatus: status },
  });
  act(() => {
    for (const slug of ['a', 'b']) result.current.startPolling(slug, 'old');
  });
  await act(() => vi.advanceTimersByTimeAsync(299_999));
  expect([...result.current.completions.keys(), ...result.current.errors.keys()]).toEqual(['a']);
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(result.current.errors.get('b')).toBe('timeout');
  expect(result.current.isRendering('b')).toBe(false);

  async function expectStopped() {
    status.mockClear();
    await act(() => vi.advanceTimersByTimeAsync(10_000));
    expect(status).not.toHaveBeenCalled();
  }
  act(() => result.current.startPolling('b', null));
  act(endUnnamedViewer);
  await expectStopped();
  expect(result.current.isRendering('b')).toBe(false);
  act(() => result.current.startPolling('b', null));
  unmount();
  await expectStopped();
});

it('useClipRenderPolling: a clip that was ready while the phone slept hasn’t timed out', async () => {
  vi.useFakeTimers();
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { result } = renderHookWithProviders(useClipRenderPolling, {
    graphql: { ClipRenderStatus: { clip: clip('a') } },
  });
  act(() => result.current.startPolling('a', 'old'));
  app.moveTo('background');
  vi.setSystemTime(Date.now() + 360_000);
  await act(async () => {
    app.moveTo('active');
    await vi.runOnlyPendingTimersAsync();
  });
  expect([...result.current.completions.keys(), ...result.current.errors.keys()]).toEqual(['a']);
  expect(result.current.errors.size).toBe(0);
});

describe('useRecapsCurationData', () => {
  function curationOf(clips: object[], curatorRole = 'COMMUNITY') {
    const recap = { __typename: 'Recap', id: 'r', title: 'T', clips };
    const edges = ['a', 'b'].map((slug) => ({
      node: { clip: clip(slug), curatorRole, isInRecap: slug === 'a' },
    }));
    return { user: { id: '1', streamSummaries: [{ streamRecap: { recap, recapCandidates: { edges } } }] } };
  }

  async function load(answers: GraphQLAnswers = {}) {
    const { platform } = createTestPlatform({ session: { isLoggedIn: true } });
    const { result } = renderHookWithProviders(() => useRecapsCurationData({ channelID: '1' }), {
      platform,
      graphql: { RecapsCuration: curationOf([{ clip: clip('other') }, { clip: clip('a') }]), ...answers },
    });
    await waitFor(() => expect(result.current.candidateClips).toHaveLength(2));
    return result;
  }

  it.each([
    [{ error: '' }, undefined, ['other']],
    [{ error: 'NOT_FOUND' }, 'NOT_FOUND', ['other', 'a']],
    [{ error: 'FORBIDDEN' }, 'UNKNOWN', ['other', 'a']],
    [null, 'NETWORK_ERROR', ['other', 'a']],
  ])('removeClip answered with %j fails with %s', async (removeClipFromRecap, code, remaining) => {
    const data = await load({ RemoveClipFromRecap: { removeClipFromRecap } });
    const failure = await act(async () => data.current.removeClip('r', 'a'));
    expect(failure?.error).toBe(code);
    expect(data.current.recapClips.map(({ slug }) => slug)).toEqual(remaining);
    const isCandidateIn = data.current.candidateClips.some(({ isInRecap }) => isInRecap);
    expect(isCandidateIn).toBe(remaining.includes('a'));
    expect(data.current.isMutating).toBe(false);
  });

  it('removeClip succeeds when only its response is lost', async () => {
    let clips = [{ clip: clip('a') }];
    const data = await load({
      RecapsCuration: () => curationOf(clips),
      RemoveClipFromRecap() {
        clips = [];
        throw new Error('offline');
      },
    });
    expect(await act(async () => data.current.removeClip('r', 'a'))).toBeNull();
    expect(data.current.recapClips).toEqual([]);
  });

  it('removeClip fails if its response is lost and the clip then fails to load', async () => {
    let isLost = false;
    const path = ['user', 'streamSummaries', 0, 'streamRecap', 'recap', 'clips', 0, 'clip'];
    const data = await load({
      RecapsCuration: () =>
        isLost
          ? { data: curationOf([{ clip: null }]), errors: [{ message: 'timeout', path }] }
          : curationOf([{ clip: clip('a') }]),
      RemoveClipFromRecap() {
        isLost = true;
        throw new Error('offline');
      },
    });
    expect(await act(async () => data.current.removeClip('r', 'a'))).toEqual({ error: 'NETWORK_ERROR' });
  });

  it('shows a change that was made in an outage once the device is back online', async () => {
    let [clips, isDown] = [[{ clip: clip('a') }], false];
    const data = await load({
      RecapsCuration() {
        if (isDown) throw new Error('offline');
        return curationOf(clips);
      },
      RemoveClipFromRecap() {
        [clips, isDown] = [[], true];
        throw new Error('offline');
      },
    });
    expect(await act(async () => data.current.removeClip('r', 'a'))).toEqual({ error: 'NETWORK_ERROR' });
    act(() => setNetworkType('none'));
    isDown = false;
    act(() => setNetworkType('wifi'));
    await waitFor(() => expect(data.current.recapClips).toEqual([]));
  });

  it('shows a new clip’s video once the service has made it, and then asks no more', async () => {
    let [assets, reads] = [[wide('CREATING')], 0];
    const data = await load({
      RecapsCuration() {
        reads++;
        return curationOf([{ clip: clip('a', assets) }]);
      },
    });
    expect(data.current.recapClips[0]?.sourceURL).toBeNull();
    assets = [wide(), tall()];
    vi.useFakeTimers();
    act(() => setNetworkType('none'));
    act(() => setNetworkType('wifi'));
    await act(() => vi.advanceTimersByTimeAsync(100));
    expect(data.current.recapClips[0]?.sourceURL).toContain('tall');
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    expect(reads).toBe(2);
  });

  it('doesn’t look for a new clip’s video during a change, which the answer could undo', async () => {
    const stream = curationOf([{ clip: clip('a', [wide('CREATING')]) }]);
    const afterMs = <T>(ms: number, answer: T) =>
      new Promise<T>((resolve) => void setTimeout(() => resolve(answer), ms));
    let reads = 0;
    const data = await load({
      // Even after the change, the service answers as before for a moment.
      RecapsCuration: () => (reads++ === 0 ? stream : afterMs(300, stream)),
      RemoveClipFromRecap: () => afterMs(200, { removeClipFromRecap: { error: '' } }),
    });
    vi.useFakeTimers();
    act(() => void data.current.removeClip('r', 'a'));
    await act(() => vi.advanceTimersByTimeAsync(100));
    act(() => setNetworkType('none'));
    act(() => setNetworkType('wifi'));
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(data.current.isMutating).toBe(false);
    expect(data.current.recapClips).toEqual([]);
  });

  it('keeps a removed clip away while the service may answer as before, and then believes the answers', async () => {
    const data = await load({
      RecapsCuration: () => curationOf([{ clip: clip('a') }]),
      RemoveClipFromRecap: { removeClipFromRecap: { error: '' } },
    });
    vi.useFakeTimers();
    const readAnew = () => act(() => Promise.all([data.current.refetch(), vi.advanceTimersByTimeAsync(100)]));
    await act(async () => data.current.removeClip('r', 'a'));
    await readAnew();
    expect(data.current.recapClips).toEqual([]);
    await act(() => vi.advanceTimersByTimeAsync(REGISTERED_MS));
    await readAnew();
    expect(data.current.recapClips).toHaveLength(1);
  });

  it('isMutating stays until the stream is read again after a mutation without a response', async () => {
    let reads = 0;
    const data = await load({
      RecapsCuration: () => (reads++ === 0 ? curationOf([{ clip: clip('a') }]) : new Promise(() => {})),
      RemoveClipFromRecap: () => new Promise(() => {}),
    });
    vi.useFakeTimers();
    let result: RecapMutationResult;
    act(() => {
      result = data.current.removeClip('r', 'a');
    });
    await act(() => vi.advanceTimersByTimeAsync(61_000));
    expect(reads).toBe(2);
    expect(data.current.isMutating).toBe(true);
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    expect(data.current.isMutating).toBe(false);
    expect(await result).toEqual({ error: 'NETWORK_ERROR' });
  });

  it.each([
    [['recap', 'clips', 0, 'clip'], 1],
    [['recap'], 0],
  ])('loses only the clip that fails, but not a recap: %j', async (path, loaded) => {
    const data = curationOf([{ clip: null }, { clip: clip('a') }]);
    const errors = [{ message: 'timeout', path: ['user', 'streamSummaries', 0, 'streamRecap', ...path] }];
    const { result } = renderHookWithProviders(() => useRecapsCurationData({ channelID: '1' }), {
      graphql: { RecapsCuration: { data, errors } },
    });
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    expect(result.current.recapClips).toHaveLength(loaded);
    expect(result.current.loadFailure === null).toBe(loaded > 0);
  });

  it('refuses an unknown slug, and a second mutation before the next render', async () => {
    const { addClip, removeClip } = (await load()).current;
    act(() => {
      expect(addClip('1', 'unknown')).toBeUndefined();
      expect(addClip('1', 'b')).toBeDefined();
      expect(removeClip('r', 'a')).toBeUndefined();
    });
  });

  it('refuses to toggle a role without clips, and reports a filter that hides everything', async () => {
    const data = await load();
    expect(data.current.filter.toggleRole('EDITOR')).toBe(data.current.filter.roles);
    act(() => void data.current.filter.toggleRole('COMMUNITY'));
    expect(data.current.hasFilteredEmptyState).toBe(true);
  });

  it('gives clips the role "UNKNOWN" when this version doesn’t know theirs, so that they pass every filter', async () => {
    const data = await load({ RecapsCuration: curationOf([], 'SOMETHING_NEW') });
    expect(data.current.candidateClips.map(({ curatorRole }) => curatorRole)).toEqual(['UNKNOWN', 'UNKNOWN']);
  });
});
