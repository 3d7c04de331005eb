import { afterEach, expect, it, vi } from 'vitest';
import {
  clipDownloadFileName,
  clipDownloadSourceURL,
  pickPreferredQuality,
  signedClipURL,
} from './renditions';

afterEach(() => {
  delete window.ReactNativeWebView;
});

it.each([
  [[1.8, 0.6], 1.8, 0.6],
  [[1, 1.8], 1, 1],
  [[null, 0.6], 0.6, 0.6],
  [[0, null], undefined, undefined],
])('pickPreferredQuality of the ratios %j is %s in a browser and %s in the app', (ratios, browser, app) => {
  const pick = () => pickPreferredQuality(ratios.map((aspectRatio) => ({ aspectRatio })))?.aspectRatio;
  expect(pick()).toBe(browser);
  window.ReactNativeWebView = { postMessage: vi.fn() };
  expect(pick()).toBe(app);
});

it('signedClipURL encodes its values, drops empty ones and names a download', () => {
  expect(signedClipURL('/a.b/c.mp4', '{"a":1}&', null)).toBe('/a.b/c.mp4?token=%7B%22a%22%3A1%7D%26');
  const url = signedClipURL('/a.b/c.mp4', 't', 's', { requestContentAsDownload: true, fileName: 'clip' });
  expect(Object.fromEntries(new URL(url, location.origin).searchParams)).toEqual({
    token: 't',
    sig: 's',
    'response-content-disposition': 'attachment; filename="clip.mp4"',
  });
});

it('clipDownloadFileName uses the local day of creation, else today', () => {
  vi.setSystemTime(new Date(2025, 2, 4));
  const name = (createdAt: string, aspectRatioType: string) =>
    clipDownloadFileName({ createdAt, slug: 'Abc', aspectRatioType });
  expect(name('2024-01-31T23:30:00', 'LANDSCAPE')).toBe('20240131_Abc_source');
  expect(name('soon', 'SQUARE')).toBe('20250304_Abc_portrait');
});

it('clipDownloadSourceURL skips qualities without an address', () => {
  expect(clipDownloadSourceURL({ downloadQualities: [{ sourceURL: '' }, { sourceURL: 'b' }] })).toBe('b');
  expect(clipDownloadSourceURL({})).toBeUndefined();
});
