import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';
import { expectPlaying } from './playing';
import { responseTo } from './responses';

const app = withApp();

const recordsOf = (kind: string, name?: string) =>
  app.service.control('records', { kind, name }) as (ServiceRecord & { details: Record<string, unknown> })[];

const setAway = (page: Page, isAway: boolean) =>
  page.evaluate((isAway) => window.vexoraHost.setDevice({ isAway }), isAway);

it('a login with the feed open reports no error, and every event since then names the viewer', async () => {
  const page = await app.open();
  await page.getByTestId('feed-follow-orla').click();
  await page.getByTestId('login-code').waitFor();
  const named = responseTo(page, '"CurrentUser"');
  app.service.control('approve-login', { login: 'ada' });
  await named;
  await expectPlaying(page.getByTestId('feed-player').locator('video'));
  await setAway(page, true);
  const eventsSince = () => recordsOf('analytics').filter(({ details }) => details.logged_in);
  await expect.poll(() => eventsSince().map(({ name }) => name)).toContain('item_display_end');
  expect(eventsSince().filter(({ details }) => details.login !== 'ada')).toEqual([]);
  expect(recordsOf('crash')).toEqual([]);
});

it('leaving the app uploads the end of what was on screen', async () => {
  app.service.control('forget-records');
  const page = await app.openAs('ada', '/');
  await expectPlaying(page.getByTestId('feed-player').locator('video'));
  const interactions = page.waitForRequest((request) => /"EXIT"/.test(request.postData() ?? ''));
  await setAway(page, true);
  const names = () => recordsOf('analytics').map(({ name }) => name);
  await expect.poll(names).toEqual(expect.arrayContaining(['video_end', 'item_display_end']));
  expect((await interactions).headers().authorization).toMatch(/^OAuth ada-token/);
});
