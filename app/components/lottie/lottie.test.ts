import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { registerHostView } from '#app/host';
import {
  type LottieAsset,
  type LottieDocument,
  localizeLottieImageAssets,
  resolveSplitImageAssetUrls,
  TRANSPARENT_PNG_DATA_URI,
  urlToDataUri,
  useLocalizedLottie,
} from '.';

const HOST = 'https://static.test/';
const IMAGE = 'data:image/png;base64,cG5n';
const image = () => ({ ok: true, blob: async () => new Blob(['png'], { type: 'image/png' }) });
const animationOf = (...assets: LottieAsset[]): LottieDocument => ({
  ...{ v: '5.9.6', fr: 60, ip: 0, op: 90, w: 1, h: 1, layers: [] },
  assets,
});

function serve(respond: (url: string) => object = image) {
  const fetch = vi.fn(async (url: string) => respond(url));
  vi.stubGlobal('fetch', fetch);
  return fetch;
}

afterEach(() => void vi.unstubAllGlobals());

it('localizeLottieImageAssets embeds remote images, fetches each once, and retries only the failed ones', async () => {
  const fetch = serve((url) => {
    if (url.endsWith('offline.png')) throw new Error('offline');
    return url.endsWith('missing.png') ? { ok: false } : image();
  });
  const untouched = [
    { id: 'embedded', u: HOST, p: 'data:image/png;base64,AAAA' },
    { id: 'local', u: 'images/', p: 'a.png' },
    { id: 'precomposition', layers: [] },
  ];
  const animation = resolveSplitImageAssetUrls(
    animationOf(
      { id: 'split', u: HOST, p: 'star.png' },
      { id: 'whole', u: HOST, p: `${HOST}star.png` },
      { id: 'missing', u: HOST, p: 'missing.png' },
      { id: 'offline', u: HOST, p: 'offline.png' },
      ...untouched,
    ),
  );
  expect((await localizeLottieImageAssets(animation)).assets).toEqual([
    { id: 'split', u: '', p: IMAGE },
    { id: 'whole', u: '', p: IMAGE },
    { id: 'missing', u: '', p: TRANSPARENT_PNG_DATA_URI },
    { id: 'offline', u: '', p: TRANSPARENT_PNG_DATA_URI },
    ...untouched,
  ]);
  expect(fetch).toHaveBeenCalledTimes(3);
  await localizeLottieImageAssets(animation);
  expect(fetch).toHaveBeenCalledTimes(5);
});

it('urlToDataUri evicts the least recently used of 65 images', async () => {
  const fetch = serve();
  for (const name of [...Array(64).keys(), 0, 64]) await urlToDataUri(HOST + name);
  fetch.mockClear();
  for (const name of [0, 2, 1]) await urlToDataUri(HOST + name);
  expect(fetch.mock.calls).toEqual([[`${HOST}1`]]);
});

it('useLocalizedLottie ignores a response that is late or for an earlier animation', async () => {
  registerHostView('LottieAnimationView', () => null);
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  serve(() => released.then(image));
  const slow = animationOf({ id: 'slow', p: `${HOST}slow.png` });
  const quick = animationOf();

  const impatient = renderHook(() => useLocalizedLottie(slow, { timeoutMs: 1 }));
  const changing = renderHook((animation) => useLocalizedLottie(animation), { initialProps: slow });
  const patient = renderHook(() => useLocalizedLottie(slow));
  changing.rerender(quick);
  await waitFor(() => expect(impatient.result.current.gaveUp).toBe(true));
  await act(async () => release());
  await waitFor(() => expect(patient.result.current.source?.assets?.[0]?.p).toBe(IMAGE));

  expect(impatient.result.current.source).toBeNull();
  expect(changing.result.current).toEqual({ source: quick, available: true, gaveUp: false });
});
