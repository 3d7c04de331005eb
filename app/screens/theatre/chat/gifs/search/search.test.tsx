import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { packColumns } from './pack-columns';
import { fetchGifs, type GifItem } from './provider';
import { useGifSearch } from './use-gif-search';

const PARAMS = { apiKey: 'k&y', rating: 'pg' } as const;

const item = (id: string, width = '200') => ({
  id,
  images: { fixed_width: { url: `/${id}`, width, height: '100' }, original: { url: `/${id}/full` } },
});

afterEach(() => vi.unstubAllGlobals());

function renderSearch() {
  const requests: { url: string; resolve(response: Response): void }[] = [];
  const request = (url: string, { signal }: RequestInit) =>
    new Promise((resolve, reject) => {
      requests.push({ url, resolve });
      signal?.addEventListener('abort', reject);
    });
  vi.stubGlobal('fetch', request);
  const hook = renderHook((query) => useGifSearch(PARAMS, query), { initialProps: '' });
  const respond = (index: number, ids: string[] | null) =>
    act(async () =>
      requests[index]?.resolve(
        new Response(JSON.stringify({ data: ids?.map((id) => item(id)) }), { status: ids ? 200 : 500 }),
      ),
    );
  const shown = () => [hook.result.current.status, ...hook.result.current.gifs.map(({ id }) => id)];
  return { ...hook, requests, respond, shown };
}

it('fetchGifs encodes the request, and drops broken items', async () => {
  const withoutAddress = { ...item('e').images, original: { url: 7 } };
  const data = [
    item('a'),
    item('b', '0'),
    item('c', 'abc'),
    { id: 'd' },
    { id: 'e', images: withoutAddress },
    null,
  ];
  const fetchImpl = vi.fn(async (_url: string) => new Response(JSON.stringify({ data })));
  const gifs = await fetchGifs({ ...PARAMS, query: ' é+1 ' }, fetchImpl);
  expect(fetchImpl.mock.calls[0]?.[0]).toMatch(
    /\/v1\/gifs\/search\?api_key=k%26y&limit=25&offset=0&rating=pg&q=%C3%A9%2B1$/,
  );
  expect(gifs).toMatchObject([{ id: 'a', stillUrl: '/a', originalUrl: '/a/full', searchTerm: 'é+1' }]);
});

it('useGifSearch retries a failed page, drops repeats, and ends on a page that brings nothing new', async () => {
  const { result, requests, respond, shown } = renderSearch();
  const loadMore = () => act(() => void result.current.loadMore());
  await respond(0, ['a']);
  loadMore();
  loadMore();
  await respond(1, null);
  expect(shown()).toEqual(['failed', 'a']);
  loadMore();
  await respond(2, ['a', 'b']);
  loadMore();
  await respond(3, ['b', 'a']);
  loadMore();
  expect(shown()).toEqual(['complete', 'a', 'b']);
  expect(requests.map(({ url }) => new URL(url).searchParams.get('offset'))).toEqual(['0', '25', '25', '50']);
});

it('useGifSearch gives up a provider that doesn’t answer', async () => {
  vi.useFakeTimers();
  const { shown } = renderSearch();
  await act(() => vi.advanceTimersByTimeAsync(8000));
  expect(shown()).toEqual(['failed']);
});

it('useGifSearch ignores the late response of an older search', async () => {
  const { rerender, respond, shown } = renderSearch();
  rerender('cat');
  await respond(1, ['cat']);
  await respond(0, ['trending']);
  expect(shown()).toEqual(['ready', 'cat']);
});

it('packColumns fills the shortest column', () => {
  const gifs = [
    { width: 200, height: 100 },
    { width: 100, height: 100 },
    { width: 100, height: 300 },
  ] as GifItem[];
  expect(packColumns(gifs, 2, 100)).toMatchObject({
    placed: [
      { left: 0, top: 0, height: 50 },
      { left: 102, top: 0 },
      { left: 0, top: 52 },
    ],
    contentHeight: 352,
  });
  expect(packColumns([], 2, 100).contentHeight).toBe(0);
});
