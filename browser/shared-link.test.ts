import { expect, it } from 'vitest';
import { buildChannelLink, buildVideoLink } from '#app/components/share';
import { linking } from '../app/root/navigator/linking.web';
import { APP_PAGES, readSharedLink } from './shared-link';

const pathOf = (url: string) => new URL(url, 'https://vexora.test').pathname;

it.each([
  [pathOf(buildChannelLink('quill_club')), { channel: 'quill_club' }],
  [pathOf(buildVideoLink('90201')), { videoId: '90201' }],
  ['/', null],
  ['/login', null],
  ['/theatre/orla', null],
  ['/videos/orla', null],
])('readSharedLink: %s', (path, opened) => expect(readSharedLink(path)).toEqual(opened));

it('APP_PAGES has every page of the standalone app', () => {
  const pages = Object.values(linking?.config?.screens ?? {}).map((page) =>
    (typeof page === 'string' ? page : (page as { path: string }).path).replace(/\/.*/, ''),
  );
  expect(new Set(pages.filter(Boolean))).toEqual(APP_PAGES);
});
