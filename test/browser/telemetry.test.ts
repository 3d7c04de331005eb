/*
 * Checks the analytics records that the service receives: whom they name, which page and location
 * they carry, and whether they leave in time. The tests act on the page, mostly push waiting
 * events out with `uploadAnalytics`, and read what arrived through `recordsOf`. Records pile up in
 * the service across steps, so the tests after the first clear them with `forget-records` before
 * they open a page. Arrival takes time, which is why the reads are polled before anything is
 * concluded from an absence.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { pressControl } from './player-controls';
import { expectPlaying } from './playing';
import { responseTo } from './responses';

const app = withApp();

/**
 * Without a name this asks for all records of the kind. The cast is not checked at run time, so
 * `details` is only as good as what the service returns.
 */
const recordsOf = (kind: string, name?: string) =>
  app.service.control('records', { kind, name }) as (ServiceRecord & { details: Record<string, unknown> })[];

/**
 * The inner function runs in the page, where the test's variables don't exist, so the value is
 * handed over as an argument.
 */
const setAway = (page: Page, isAway: boolean) =>
  page.evaluate((isAway) => window.vexoraHost.setDevice({ isAway }), isAway);

it('a login with the feed open reports no error, and every event names the viewer once they are known', async () => {
  const page = await app.open();
  await page.getByTestId('feed-follow-orla').click();
  await page.getByTestId('login-code').waitFor();
  // Listening starts before the approval, because the response could otherwise come first.
  const named = responseTo(page, '"CurrentUser"');
  app.service.control('approve-login', { login: 'ada' });
  await named;
  await expectPlaying(page.getByTestId('feed-player').locator('video'));
  // Each call uploads again, so a poll on this also sees events that were recorded since the last
  // try.
  const signedIn = async () => {
    await uploadAnalytics(page);
    return recordsOf('analytics').filter(({ details }) => details.logged_in);
  };
  // A full batch leaves even if the app doesn't know yet who has logged in.
  await expect.poll(async () => (await signedIn()).map(({ details }) => details.login)).toContain('ada');
  // Divided by 1000 to match `client_time`, which is in seconds. The half second added below keeps
  // out earlier events that rounding moved forward: one at 100.55 is stored as 101, and with a
  // login at 100.6 the bound is 101.1.
  const namedAt = Date.now() / 1000;
  // An event's time is rounded to seconds.
  const eventsSince = async () =>
    (await signedIn()).filter(({ details }) => Number(details.client_time) > namedAt + 0.5);
  // Waits for an event from after the login, since the check for wrong names below would also pass
  // on an empty list.
  await expect.poll(async () => (await eventsSince()).map(({ name }) => name)).toContain('item_display_end');
  expect((await eventsSince()).filter(({ details }) => details.login !== 'ada')).toEqual([]);
  expect(recordsOf('crash')).toEqual([]);
});

it('leaving the app uploads the end of what was on screen', async () => {
  app.service.control('forget-records');
  const page = await app.openAs('ada', '/');
  await expectPlaying(page.getByTestId('feed-player').locator('video'));
  // Set up before the app is left, since the request may go out at once. Requests without a body
  // have null as their data, hence the fallback.
  const interactions = page.waitForRequest((request) => /"EXIT"/.test(request.postData() ?? ''));
  await setAway(page, true);
  const names = () => recordsOf('analytics').map(({ name }) => name);
  // `uploadAnalytics` is not called here: leaving the app has to send the events by itself. Others
  // may come along, in any order.
  await expect.poll(names).toEqual(expect.arrayContaining(['video_end', 'item_display_end']));
  expect((await interactions).headers().authorization).toMatch(/^OAuth ada-token/);
});

it('a theatre reports a purchase on its own page, also after a look at a profile', async () => {
  async function lookAtProfile(page: Page): Promise<void> {
    // Ben's line is only sent once the page reads chat, or there would be no name to tap.
    await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
    app.service.control('chat-say', { channel: 'orla', login: 'ben', text: 'hello there' });
    await page.getByTestId('chat-message-name').filter({ hasText: 'Ben' }).last().click();
    await page.getByTestId('chat-viewer-card-profile').click();
    await page.getByTestId('channel-profile-home').last().waitFor();
    await page.locator('.shell-profile-back').click();
  }
  // Returns one set of locations for each of the two event names, in a fixed order. Records are
  // cleared and a new page is opened on each call, so two results differ only by what the detour
  // changed.
  async function locations(detour?: (page: Page) => Promise<void>) {
    app.service.control('forget-records');
    const page = await app.openAs('ada', '/?channel=orla');
    await expectPlaying(page.locator('[data-surface="VexoraRNTheatre"] video'));
    await detour?.(page);
    await page.getByTestId('support-subscribe').click();
    await page.getByTestId('support-panel-mode-subscribe').waitFor();
    await uploadAnalytics(page);
    const reported = () =>
      ['subscribe_button', 'mobile_commerce_session'].map(
        (name) => new Set(recordsOf('analytics', name).map(({ details }) => details.location)),
      );
    // Both events need at least one record, because two runs that reported nothing would also be
    // equal.
    await expect.poll(() => reported().every(({ size }) => size > 0)).toBe(true);
    await page.close();
    return reported();
  }
  // The run with the detour ends before the plain one starts, so their records don't mix. The
  // plain run is the measure, and no location is spelled out here.
  expect(await locations(lookAtProfile)).toEqual(await locations());
});

it('the feed stays on its page when a raid takes the small player to another channel', async () => {
  app.service.control('forget-records');
  const page = await app.openAs('ada', '/?channel=orla');
  await expectPlaying(page.locator('[data-surface="VexoraRNTheatre"] video'));
  await pressControl(page, 'player-controls-minimize');
  // The raid may only start once the app listens for it, or the small player would stay on the
  // first channel.
  await app.waitForListener('raid-v1');
  app.service.control('perform', { scene: 'raid', channel: 'orla', target: 'pax', seconds: 1 });
  await page.getByRole('button', { name: 'Mini player: Pax' }).waitFor();
  await page.getByTestId('subfeed-chip-live-stories').click();
  await page.getByTestId('feed-stream-marlow').waitFor();
  await uploadAnalytics(page);
  const pagesOf = (name?: string) =>
    new Set(recordsOf('analytics', name).map(({ details }) => details.page_session_id));
  const viewed = pagesOf('pageview');
  // An event belongs to a known page if some pageview carried the same id. Events without an id
  // are passed over.
  expect([...pagesOf()].filter((id) => id && !viewed.has(id))).toEqual([]);
});

it('a theatre reports its time to video also when a viewer comes back to the channel', async () => {
  app.service.control('forget-records');
  const page = await app.openAs('me');
  const counted = async () => {
    await uploadAnalytics(page);
    return recordsOf('analytics').filter(({ details }) => details.key === 'theater-view-ttv').length;
  };
  // The count has to grow by one with each visit. A time reported only once per channel would stay
  // at 1 and fail the second round.
  for (const visit of [1, 2]) {
    await page.getByTestId('feed-stream-orla').click({ position: { x: 100, y: 60 } });
    await expectPlaying(page.getByTestId('theatre-player').locator('video'));
    await expect.poll(counted).toBe(visit);
    await page.goBack();
  }
});
