import type { Request } from 'playwright-core';
import { expect, it } from 'vitest';
import { VIEWER_ID } from '../../service/world/people';
import { APP_ALONE, withApp } from './app';
import { waitForChat } from './composer';
import { expectPlaying } from './playing';

const app = withApp();

const BAD_GATEWAY = { status: 502, contentType: 'text/html', body: '<h1>502 Bad Gateway</h1>' };
const LOGIN_PAGE = { status: 200, contentType: 'text/html', body: '<h1>Welcome to our hotel</h1>' };
/** What comes in place of lost answers, in turns. */
const PAGES = [{ ...LOGIN_PAGE, status: 401 }, BAD_GATEWAY, LOGIN_PAGE, BAD_GATEWAY];

/** What a phone's app has in its bundle comes through, and so do streams: the phone's player has tries of its own. */
const isAnswer = (request: Request) =>
  ['fetch', 'xhr', 'image'].includes(request.resourceType()) && !/\.(m3u8|m4s|mp4|ts)\b/.test(request.url());

const operationsOf = (request: Request) => (request.postData() ?? '').match(/"operationName":"\w+"/g) ?? [];

/**
 * Opens the app in a network that says "connected" all the while, yet loses the first answer to each request, the third, and
 * so on. The first request for the feed hangs. Also returns the mutations that were sent.
 */
async function openBehindBadNetwork(path: string) {
  const page = await app.openAs('me', '/appeals');
  // Chat rules close the text field as soon as they have loaded, which can be at any time here.
  const accepted = JSON.stringify([`${VIEWER_ID}:orla`]);
  await page.evaluate((stored) => localStorage.setItem('values/acceptedChatRules', stored), accepted);
  const mutations: string[] = [];
  const asked = new Map<string, number>();
  let lostCount = 0;
  let hasHung = false;
  await page.route('**/*', async (route) => {
    const request = route.request();
    if (!isAnswer(request)) return route.continue();
    const body = request.postData() ?? '';
    if (!hasHung && body.includes('MwebVerticalFeedItems')) {
      hasHung = true;
      return;
    }
    if (body.includes('"query":"mutation')) mutations.push(body);
    const key = [request.url(), ...operationsOf(request)].join(' ');
    const times = asked.get(key) ?? 0;
    asked.set(key, times + 1);
    if (times % 2) return route.continue();
    // The service gets the request, and carries it out.
    if (request.method() === 'POST') await route.fetch().catch(() => null);
    await route.fulfill(PAGES[lostCount++ % PAGES.length]);
  });
  await page.goto(app.service.origin + path);
  return { page, mutations };
}

it('Poor network: what failed comes back by itself, and nothing is sent twice', async () => {
  const { page, mutations } = await openBehindBadNetwork(APP_ALONE);
  const live = page.getByTestId('feed-live');
  await expectPlaying(live.getByTestId('feed-player').locator('video').first());
  // An image has an element only once it has loaded. Each of the first two cards shows a thumbnail and an avatar.
  await expect.poll(() => live.locator('img').count()).toBeGreaterThan(3);

  await live.getByTestId('feed-stream-orla').click({ position: { x: 100, y: 60 } });
  await expectPlaying(page.getByTestId('theatre-player-surface').locator('video'));
  await waitForChat(page, 'orla');
  // No stranger's refusal has logged the viewer out.
  await page.getByTestId('composer-input').fill('hello :)');
  await page.getByTestId('composer-send').click();
  const message = page.getByTestId('chat-message').filter({ hasText: 'hello' });
  const areImagesLoaded = () =>
    message
      .locator('img')
      .evaluateAll((images) => images.every((image) => (image as HTMLImageElement).naturalWidth > 0));
  await message.waitFor();
  await expect.poll(areImagesLoaded).toBe(true);
  expect(await message.count()).toBe(1);
  // Reports are repeated until they have arrived. The service knows them by their ids.
  const changes = mutations.filter((body) => !body.includes('ReportFeedInteractions'));
  expect(changes).toEqual([expect.stringContaining('SendChatMessage')]);
});
