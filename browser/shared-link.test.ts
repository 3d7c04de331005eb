/*
 * Ties the links that the app shares to the code that reads them, in the browser and in chat, so
 * that a change to one side alone fails here.
 */
import { expect, it } from 'vitest';
import { routeChatLink } from '#app/chat-lines';
import { buildChannelLink, buildClipLink, buildVideoLink } from '#app/components/share';
import { linking } from '../app/root/navigator/linking.web';
import { APP_PAGES, readSharedLink } from './shared-link';

const pathOf = (url: string) => new URL(url, 'https://vexora.test').pathname;

// A clip opens by its slug alone, so the channel in its link is absent from the result.
it.each([
  [pathOf(buildChannelLink('quill_club')), { channel: 'quill_club' }],
  [pathOf(buildClipLink('orla', 'Brave-1')), { tab: 'clips', clipSlug: 'Brave-1' }],
  [pathOf(buildVideoLink('90201')), { videoId: '90201' }],
  ['/', null],
  ['/login', null],
  ['/theatre/orla', null],
  ['/videos/orla', null],
])('readSharedLink: %s', (path, opened) => expect(readSharedLink(path)).toEqual(opened));

it('Chat has a card for a shared clip and a past broadcast', () => {
  expect(routeChatLink(buildClipLink('orla', 'Brave-1'))).toEqual({ kind: 'clip', slug: 'Brave-1' });
  expect(routeChatLink(buildVideoLink('90201'))).toEqual({ kind: 'video', videoID: '90201' });
});

it('APP_PAGES has every page of the standalone app', () => {
  // A screen is given as a path or as an object with one; its first segment names the page, and
  // empty ones are left out.
  const pages = Object.values(linking?.config?.screens ?? {}).map((page) =>
    (typeof page === 'string' ? page : (page as { path: string }).path).replace(/\/.*/, ''),
  );
  expect(new Set(pages.filter(Boolean))).toEqual(APP_PAGES);
});
