import { fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { sdaState } from '#app/player';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { forceDisplayAd } from './force-display-ad';
import { AdsTab } from './tab';

afterEach(() => void vi.unstubAllGlobals());

it.each([
  ['lowerThird', 728, 90, 'PORTRAIT', 'pushdown'],
  ['leftThird', 160, 600, 'LANDSCAPE', 'inVideo'],
] as const)(
  'forceDisplayAd outside a theatre requests a %s for the test channel, and ends it after its break',
  async (format, width, height, dorien, mode) => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const fetch = vi.fn(async (_url: string) =>
      Response.json({ format, width, height, creativeHtml: '<p>' }),
    );
    vi.stubGlobal('fetch', fetch);
    expect(await forceDisplayAd(format, createTestPlatform().platform)).toBe(
      `Tessary fill: ${format} (${width}×${height})`,
    );
    expect(Object.fromEntries(new URL(fetch.mock.calls[0]?.[0] ?? '').searchParams)).toMatchObject({
      chan: 'orla',
      chantype: 'affiliate',
      did: 'qa-sandbox-probe-device-flag',
      dorien,
    });
    expect(sdaState.getState()).toMatchObject({ active: true, mode });
    vi.advanceTimersByTime(30_000);
    expect(sdaState.getState().active).toBe(false);
  },
);

it('AdsTab sends one forced request at a time, and says why it got no fill', async () => {
  const fetch = vi.fn(async () => new Response('', { status: 503 }));
  vi.stubGlobal('fetch', fetch);
  renderWithProviders(<AdsTab />);
  fireEvent.click(screen.getByTestId('dev-tools-ads-lowerThird'));
  fireEvent.click(screen.getByTestId('dev-tools-ads-leftThird'));
  await screen.findByText('Tessary: no fill — status 503');
  expect([fetch.mock.calls.length, sdaState.getState().active]).toEqual([1, false]);
});
