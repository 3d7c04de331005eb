/*
 * Checks in a real browser how the theatre page is ordered under Arabic and Hebrew locales. The
 * tests share one app from `withApp` and open their pages through `openPage` with the locale as
 * last argument. They judge order by comparing the left edges of rendered boxes. The two chat
 * tests wait until the service counts one reader of the channel before they send it a line.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';
import { openPage } from './browser';

const app = withApp();

it('mirrors the layout in a right-to-left language', async () => {
  const page = await openPage(app.browser, 'landscape', 1, 'ar-EG');
  await page.goto(`${app.service.origin}/theatre/orla`);
  await expect.poll(async () => (await page.getByTestId('composer').boundingBox())?.x).toBe(0);
});

it('orders an Arabic message from right to left, also if it begins with a Latin name', async () => {
  const page = await openPage(app.browser, 'portrait', 1, 'ar-EG');
  await page.goto(`${app.service.origin}/theatre/orla`);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: '@Noor مساء الخير' });
  // The range measures whatever node follows the mention, since a bare text node has no rectangle
  // of its own to ask for. What is read first from right to left lies further right, so the
  // mention must have the larger left edge.
  const isFirst = await page.getByTestId('chat-mention').evaluate((mention) => {
    const rest = document.createRange();
    rest.selectNode(mention.nextSibling as Node);
    return mention.getBoundingClientRect().left > rest.getBoundingClientRect().left;
  });
  expect(isFirst).toBe(true);
});

it('keeps English notices in order on a Hebrew phone, and puts authors first in its layout', async () => {
  const page = await openPage(app.browser, 'portrait', 1, 'he-IL');
  await page.goto(`${app.service.origin}/theatre/orla`);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  const notice = (tags: string, text = '') =>
    app.service.control('chat-inject', {
      channel: 'orla',
      lines: [
        `@display-name=Mira;login=mira;room-id=900;user-id=501;${tags} :chat.local USERNOTICE #orla${text}`,
      ],
    });
  notice('id=1;msg-id=sub;msg-param-sub-plan=1000');
  notice('id=2;msg-id=announcement;msg-param-color=BLUE', ' :tea at nine');
  const isAuthorLeftOf = (text: string) =>
    page
      .getByTestId('chat-system-line-content')
      .filter({ hasText: text })
      .evaluate((line, words) => {
        // Finds the left edges of the author and of the words by walking the line's text nodes,
        // because both parts may lie in the same element.
        const [author = 0, rest = 0] = ['Mira', words].map((part) => {
          const nodes = document.createTreeWalker(line, NodeFilter.SHOW_TEXT);
          while (nodes.nextNode() && !nodes.currentNode.nodeValue?.includes(part));
          const range = document.createRange();
          range.selectNode(nodes.currentNode);
          return range.getBoundingClientRect().left;
        });
        return author < rest;
      }, text);
  expect(await isAuthorLeftOf('subscribed')).toBe(true);
  // The author comes first in a right-to-left layout, thus to the right of the announcement's
  // text, while the subscription reads as one English sentence that starts with the name.
  expect(await isAuthorLeftOf('tea at nine')).toBe(false);
});
