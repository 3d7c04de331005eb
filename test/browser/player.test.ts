import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { Service } from '../../service';
import { openBrowser } from './browser';
import { serveBuiltPage } from './built-page';
import { closeTestPages, openTestPage, receiveLateRequests } from './contexts';

const PAGE = 'test/stage/player.html';

let service: Service;
let browser: Browser;
let page: Page;

beforeAll(async () => {
  [service, browser] = await Promise.all([serveBuiltPage(PAGE), openBrowser()]);
});
afterEach(async () => {
  await closeTestPages(browser);
  await receiveLateRequests(browser, service.origin);
});
afterAll(() => service?.close());

async function watch(query: string): Promise<void> {
  page = await openTestPage(browser, service.origin);
  await page.goto(`${service.origin}/${PAGE}?${query}`);
}

const heard = (text: string) => page.getByTestId('events').getByText(text).waitFor();
const reaches = (state: string) => page.getByTestId('state').getByText(state, { exact: true }).waitFor();
const position = async () => Number.parseFloat(await page.getByTestId('progress').innerText());
const isMuted = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.muted);

it('Player: plays a channel, mutes, switches quality, and recovers after an outage', async () => {
  await watch('channel=orla');
  await reaches('playing');
  await expect.poll(isMuted).toBe(true);
  await page.getByText('Unmute').click();
  await expect.poll(isMuted).toBe(false);
  await page.locator('select').selectOption('160p');
  await heard('"heightPx":160');
  await page.context().setOffline(true);
  await reaches('buffering');
  await page.context().setOffline(false);
  await reaches('playing');
  expect(await page.getByText('first frame').count()).toBe(1);
});

it('Player: gets a new token when the service refuses the one it has', async () => {
  service.control('media-fail', { of: 'playlist', status: 403 });
  await watch('channel=pax');
  await heard('"reason":"unauthorized"');
  await reaches('playing');
});

it('Player: seeks in a past broadcast', async () => {
  await watch('vod=90001');
  await reaches('playing');
  await page.getByText('Seek to 10:00').click();
  await expect.poll(position).toBeGreaterThan(600);
});

it('Player: starts from a preload', async () => {
  await watch('channel=orla');
  await reaches('playing');
  const channel = page.getByText('pax', { exact: true });
  const preloaded = page.waitForResponse(/\/pax\.m3u8/);
  await channel.hover();
  await preloaded;
  await channel.click();
  await heard('preload adopted {"adoptedAtFirstPlaying":true');
});

it('Player: does all that the app asks of a host’s player', async () => {
  await watch('check');
  await page.getByTestId('player-check-result').waitFor({ timeout: 170_000 });
  expect(await page.getByTestId('player-check-fault').allInnerTexts()).toEqual([]);
});
