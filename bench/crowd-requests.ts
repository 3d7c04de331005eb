/**
 * Opens a channel as a signed-in viewer, lets happen there what reaches all of its viewers at once, and prints the GraphQL
 * requests that follow, as JSON. `crowd.bench.ts` reads it.
 */
import type { Page } from 'playwright-core';
import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';

/** The times of a page's requests, in milliseconds since the first of them. */
export type RequestTimes = readonly number[];

export interface CrowdRequests {
  pushRestart: RequestTimes;
  categoryChange: RequestTimes;
  gift: RequestTimes;
  adBreak: RequestTimes;
  missingVideo: RequestTimes;
  streamEnd: RequestTimes;
  streamBegin: RequestTimes;
  raidAnnouncement: RequestTimes;
  raidArrival: RequestTimes;
}

/**
 * All random waits take half of their time. So what the viewer waits for, some seconds at most, comes well before what can
 * take half a minute.
 */
const DRAW_HALF = '{ const draw = Math.random; Math.random = () => 0.5 + draw() / 100; }';
/** Longer than half of the longest wait. */
const ALL_MS = 20_000;
/** The same for what the viewer waits for. */
const AT_ONCE_MS = 5000;
const AD_SECONDS = 24;

const service = await serveBuiltApp({ port: 0, folder: await buildApp() });
const browser = await launchBrowser();

const isPlaying = (page: Page) =>
  page.waitForFunction(() =>
    [...document.querySelectorAll('video')].some((video) => !video.paused && video.readyState > 2),
  );

try {
  const page = await openPage(browser, 'portrait', 1);
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'me-token'), TOKEN_KEY);
  await page.addInitScript(DRAW_HALF);
  // From its card, so that the feed lies under the theatre.
  await page.goto(service.origin);
  await page.getByTestId('feed-stream-orla').first().click();
  await isPlaying(page);
  await page.waitForTimeout(ALL_MS);

  const times: number[] = [];
  page.on('request', (request) => {
    // An upload of analytics has no operation's name: it can wait.
    if (request.url().endsWith('/gql') && request.postData()?.includes('"operationName"'))
      times.push(performance.now());
  });
  const requestsWithin = async (waitMs: number): Promise<RequestTimes> => {
    times.length = 0;
    await page.waitForTimeout(waitMs);
    return times.map((time) => Math.round(time - (times[0] ?? 0)));
  };

  service.control('push-drop');
  const pushRestart = await requestsWithin(ALL_MS);
  service.control('stream-info', { login: 'orla', category: 'chess' });
  const categoryChange = await requestsWithin(AT_ONCE_MS);
  service.control('ad-break', { login: 'orla', seconds: AD_SECONDS, ads: 2 });
  const adBreak = await requestsWithin(AD_SECONDS * 1000 + ALL_MS);
  // Subscribers see no ads.
  service.control('gift-sub', { channel: 'orla' });
  const gift = await requestsWithin(ALL_MS);
  service.control('media-fail', { of: 'playlist', status: 404, times: 1000 });
  const missingVideo = await requestsWithin(ALL_MS);
  service.control('media-clear');
  await isPlaying(page);
  service.control('stream-down', { login: 'orla' });
  const streamEnd = await requestsWithin(AT_ONCE_MS);
  service.control('stream-up', { login: 'orla' });
  const streamBegin = await requestsWithin(ALL_MS);
  service.control('perform', { scene: 'raid', channel: 'orla', target: 'pax', seconds: 10 });
  const raidAnnouncement = await requestsWithin(9000);
  // Their number sets how long later requests wait: here half of 30 seconds.
  service.control('viewers', { login: 'orla', count: 300_000 });
  const raidArrival = await requestsWithin(ALL_MS);
  const requests: CrowdRequests = {
    pushRestart,
    categoryChange,
    gift,
    adBreak,
    missingVideo,
    streamEnd,
    streamBegin,
    raidAnnouncement,
    raidArrival,
  };
  console.log(JSON.stringify(requests));
} finally {
  await browser.close();
  await service.close();
}
