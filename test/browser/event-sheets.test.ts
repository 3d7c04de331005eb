/*
 * Checks the sheets that open from the events bar for a raid and a poll. openStage brings a login
 * to the channel with the bar mounted and a push topic listened to; the tests then start events
 * through the service and open their entries. The raid test runs a viewer and the creator side by
 * side, so that an action on one page shows on the other.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';
import { snackbar } from './snackbar';

const app = withApp();
// Vitest runs a function returned from beforeEach as cleanup, so void discards whatever control
// returns.
beforeEach(() => void app.service.control('set-flags', { 'pemmaro-corvale': true }));

async function openStage(login: string, topic: string): Promise<Page> {
  // A page of the app has to be open before its local storage can be written, and the channel
  // loads afterwards with the values in place.
  const page = await app.openAs(login, '/appeals');
  await skipCorvaleFirstRun(page);
  // A callout hides the bar, and a creator would get this one soon after entering.
  await page.evaluate(() => localStorage.setItem('values/modToolsCalloutDismissed', 'true'));
  await page.goto(`${app.service.origin}/?channel=juniper`);
  // A standing entry shows that the bar's services have mounted.
  app.service.control('queue', { channel: 'juniper' });
  await entry(page, 'request-to-join').waitFor();
  await app.waitForListener(topic);
  return page;
}

/** An event's pill or ring. The last, because its pill can still be leaving when its ring has entered. */
const entry = (page: Page, key: string) =>
  page.getByTestId(new RegExp(`^events-bar-(pill|collapsed)-${key}`)).last();

it('Event sheets: undoes a failed LeaveRaid, and gives the creator their own sheet', async () => {
  const [page, creator] = await Promise.all([openStage('me', 'raid'), openStage('juniper', 'raid')]);
  // In openStage, one page's listener can satisfy the wait of both. This goes on until a topic
  // starting with "raid" has two, so neither page misses the raid.
  await expect.poll(() => JSON.stringify(app.service.control('push-listeners'))).toMatch(/"raid[^"]*":2/);
  // The bar stays beside an open tray.
  await page.getByTestId('chat-tray-button-emote').click();
  app.service.control('perform', { scene: 'raid', channel: 'juniper', seconds: 300 });
  await entry(page, 'raid').click();
  app.service.control('next-answer', { operation: 'LeaveRaid', error: 'service error', times: 2 });
  await page.getByRole('button', { name: 'Leave raid' }).click();
  await snackbar(page, "Couldn't update your raid status.").waitFor();
  // The button is back after the failure, so the viewer still counts as part of the raid.
  await page.getByRole('button', { name: 'Leave raid' }).waitFor();

  await entry(creator, 'raid').click();
  await creator.getByTestId('events-bar-raid-sheet-body').getByText('to raid').waitFor();
  await creator.getByTestId('events-bar-raid-sheet-cancel').click();
  // The creator cancelled on another page; the viewer's open sheet has to close through the push
  // alone.
  await page.getByTestId('events-bar-sheet').waitFor({ state: 'detached' });
});

it("Event sheets: brings back a hidden poll's result, with its sheet", async () => {
  const page = await openStage('me', 'poll');
  app.service.control('play', { event: 'poll-start', channel: 'juniper' });
  await entry(page, 'channel-poll').click();
  await page.getByTestId('events-bar-sheet-options-menu').click();
  await page.getByTestId('events-bar-sheet-hide').click();
  // Once the hidden entry is gone, the one clicked after the poll's end must be a new one.
  await entry(page, 'channel-poll').waitFor({ state: 'detached' });

  app.service.control('play', { event: 'poll-end', channel: 'juniper' });
  await entry(page, 'channel-poll').click();
  await page.getByRole('progressbar', { name: /winning choice/ }).waitFor();
});
