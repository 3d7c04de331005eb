// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { endpoints, endpointsAt, links } from '#app/platform';
import { installFakeHost } from '../../../test/kit/host';
import { isVexoraHostUrl } from '../model/service-links';
import { readDestination } from './destination';
import { openChatLinkTarget } from './links';

endpoints.install(endpointsAt('https://m.vexora.test'));
const openURL = vi.fn(async (_url: string) => {});
links.install({ openURL });
afterEach(() => void openURL.mockClear());

it.each([
  ['https://vexora.test/orla', true],
  ['http://clips.vexora.test:8080/x', true],
  ['https://evilvexora.test/', false],
  ['https://evil.test\\@vexora.test/', false],
  ['https://evil.test/@vexora.test', false],
  ['vexora.test/orla', false],
  ['javascript://vexora.test/%0aalert(1)', false],
])("isVexoraHostUrl: %s is the service's own: %s", (url, isOwn) => {
  expect(isVexoraHostUrl(url)).toBe(isOwn);
});

it.each([
  ['https://vexora.test/Orla', 'host: orla'],
  ['https://vexora.test/videos/12', 'host: video 12'],
  ['https://vexora.test/videos/12?t=1h2m3s', 'host: video 12 at 3723'],
  ['https://vexora.test/videos/12?a=b&t=90#chat', 'host: video 12 at 90'],
  ['https://vexora.test/videos/12?t=soon', 'host: video 12'],
  ['https://m.vexora.test/?tab=clips&clipSlug=Brave-1', 'host: clip Brave-1'],
  ['https://clips.vexora.test/Brave-1', 'host: clip Brave-1'],
  ['https://evil.test/?clipSlug=Brave-1', 'https://evil.test/?clipSlug=Brave-1'],
  ['https://vexora.test/settings', 'https://vexora.test/settings'],
  ['example.com/a?b', 'https://example.com/a?b'],
  ['example.com:8080', 'https://example.com:8080'],
  ['javascript:alert(1)', undefined],
  ['file:///etc/passwd', undefined],
])('openChatLinkTarget opens %s at %s', (url, opened) => {
  const inHost: string[] = [];
  installFakeHost({
    [HOST_NAVIGATION_MODULE]: {
      openChannelProfile: (login: string) => void inHost.push(`host: ${login}`),
      openClip: (slug: string) => void inHost.push(`host: clip ${slug}`),
      openVod: (id: string) => void inHost.push(`host: video ${id}`),
      openVodAtTimestamp: (id: string, offset: number) => void inHost.push(`host: video ${id} at ${offset}`),
    },
  });
  openChatLinkTarget(url);
  expect([...inHost, ...openURL.mock.calls.flat()]).toEqual(opened ? [opened] : []);
});

it.each([
  ['https://vexora.test@evil.test/login', 'evil.test'],
  ['https://evil.test\\@vexora.test/', 'evil.test'],
  ['evil.test:8080/?https://vexora.test/', 'evil.test:8080'],
  // A Cyrillic "о".
  ['https://vexоra.test/', 'xn--vexra-lye.test'],
  ['https://not a host/', 'https://not a host/'],
])('readDestination: %s leads to %s', (url, host) => {
  expect(readDestination(url).host).toBe(host);
});
