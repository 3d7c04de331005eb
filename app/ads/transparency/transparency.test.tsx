import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { endpoints, links } from '#app/platform';
import { createTestGraphQLClient, installFakeWebView, renderWithProviders } from '#test/kit';
import { buildTheatreDsaAdInput, DsaWizard, resolveDsaSlotName } from '.';
import './wizard-body';

const AD = {
  adSessionId: 'pod',
  adPosition: 1,
  rollType: 'MIDROLL',
  adFormat: 'standard_video_ad',
  lineItemId: '123.456',
  vastAdId: 'vast',
  icrCreativeId: 'icr',
  icrMediaDurationSeconds: 15.9,
};

it.each([
  ['sda', 'android', 'squeezeback', undefined],
  ['sda', 'android', 'shoppableTiles', 'LOWER_THIRD'],
  ['sda', 'ios', 'unheard-of', 'unheard-of'],
  ['feed', 'android', 'FIRST_FEED', 'MID_FEED_VIDEO'],
  ['feed', 'ios', 'FIRST_FEED', 'FIRST_FEED_VIDEO'],
] as const)('resolveDsaSlotName: %s on %s, %s', (surface, platform, format, slot) => {
  expect(resolveDsaSlotName({ surface, platform, format, isVideo: true })).toBe(slot);
});

it('buildTheatreDsaAdInput differs by platform', () => {
  const shared = {
    advertiserIDNS: '',
    campaignIDNS: '',
    adSessionIDValue: 'pod',
    slotName: 'STANDARD_VIDEO',
  };
  expect(buildTheatreDsaAdInput(AD, 'ios')).toStrictEqual({
    ...shared,
    adIDValue: '123',
    creativeIDValue: 'icr',
    mediaDurationInSeconds: 15,
    selectionSignals: { dsaVersion: 0 },
  });
  expect(buildTheatreDsaAdInput(AD, 'android')).toMatchObject({
    adIDValue: '123.456',
    creativeIDValue: 'vast',
    selectionSignals: { isShownBasedOffUserDsaContext: false, dsaPastActivity: '' },
  });
});

function openWizard(...urls: string[]) {
  const webView = installFakeWebView();
  const { client } = createTestGraphQLClient({ DsaWebviewUrl: () => ({ dsaWebviewURL: urls.shift() }) });
  const owner = { onClose: vi.fn(), track: vi.fn() };
  renderWithProviders(
    <DsaWizard
      visible
      adInput={buildTheatreDsaAdInput(AD, 'android')}
      clientInput={{ deviceType: 'android', ttMedium: 'live_channel_page' }}
      testID="sheet"
      {...owner}
    />,
    { graphql: client },
  );
  return { ...webView, ...owner };
}

it('DsaWizard opens only safe links, hears only its page, and reports a failure once', async () => {
  const openURL = vi.fn(async () => {});
  links.install({ openURL });
  const { findPage, onClose, track } = openWizard(`${endpoints().site}/wv/ads/transparency`);
  const page = await findPage('transparency');
  for (const url of ['', 'javascript:alert(1)', 'file:///secrets', 'https://help.example/']) {
    page.post('open-link', { url });
  }
  page.post('close-webview', {}, 'https://elsewhere.example/');
  expect([openURL.mock.calls, onClose.mock.calls]).toEqual([[['https://help.example/']], []]);
  page.post('webview-fatal');
  page.post('webview-fatal');
  expect(track.mock.calls).toEqual([
    ['ad_dsa_error', expect.objectContaining({ format_name: 'STANDARD_VIDEO' })],
  ]);
  expect(onClose).toHaveBeenCalled();
});

it('DsaWizard loads no page from another origin, and offers a retry', async () => {
  const { findPage, pages } = openWizard(
    'https://elsewhere.example/',
    `${endpoints().site}/wv/ads/transparency`,
  );
  const retry = await screen.findByText('Try again');
  expect(pages).toEqual([]);
  fireEvent.click(retry);
  await findPage('transparency');
});
