/*
 * Checks which events a strip on a channel's stage features, as a pill, and which it keeps as a
 * ring. openStage sets the flags, then opens the stage. Events played before that are found by the
 * page as it starts; later ones are played once their topic has a listener, so the page is there
 * to hear them.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

const channel = 'juniper';
const play = (event: string) => app.service.control('play', { event, channel });

async function openStage(engine: string): Promise<Page> {
  // The engine flag is set before a page exists, so the stage starts with it. The first-run step
  // runs on another page of the app, before the stage is loaded.
  app.service.control('set-flags', { 'pemmaro-corvale': true, 'pemmaro-animation-engine': engine });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/?channel=${channel}`);
  return page;
}

it.each(['ui-thread', 'none'])(
  'Events bar: with the engine "%s", features running events in turn, opens their sheets and drops what ends',
  async (engine) => {
    play('pin');
    // The strip sorts events by the millisecond in which they began.
    const pinnedAt = Date.now();
    // The time is read after the pin, so going past it makes the shared chat strictly newer. With
    // a pin at 1000, the chat begins at 1001 or later, and the two can't tie.
    await expect.poll(() => Date.now()).toBeGreaterThan(pinnedAt);
    play('shared-chat-start');
    const page = await openStage(engine);
    const strip = page.getByTestId('events-bar-strip');
    // The last, because an event's pill can still be leaving when its ring has entered.
    await strip.getByRole('button', { name: 'Shared Chat started', exact: true }).last().waitFor();
    await strip.getByTestId(/^events-bar-collapsed-pinned-/).waitFor();
    // Waits for removal, not just for a ring to appear, since both forms of an event can be there
    // during the change.
    await strip.getByTestId(/^events-bar-pill-pinned-/).waitFor({ state: 'detached' });

    await app.waitForListener('shared-chat-session');
    play('shared-chat-change');
    await strip
      .getByRole('button', { name: /joined the shared chat$/ })
      .last()
      .click();
    await page.getByTestId('events-bar-sheet').waitFor();
    play('shared-chat-end');
    await page.getByTestId('events-bar-sheet').waitFor({ state: 'detached' });

    // With the shared chat over, the pin is featured again. Hiding it leaves nothing to show, so
    // the strip has to go along with the sheet.
    await strip.getByTestId(/^events-bar-pill-pinned-/).click();
    await page.getByTestId('events-bar-sheet-hide').click();
    await strip.waitFor({ state: 'detached' });
    await page.getByTestId('events-bar-sheet').waitFor({ state: 'detached' });
  },
);

it('Events bar: keeps its events through a rotation, adds newer ones, and announces none twice', async () => {
  play('pin');
  const page = await openStage('none');
  // Takes an event in either form, as which one is featured changes with each newer event.
  const entry = (key: string) => page.getByTestId(new RegExp(`^events-bar-(pill|collapsed)-${key}`)).last();
  await entry('pinned').waitFor();
  await app.waitForListener('raid');
  app.service.control('perform', { scene: 'raid', channel, seconds: 300 });
  await page
    .getByRole('button', { name: /^Raiding/ })
    .last()
    .waitFor();
  // A callout hides the strip, except during a raid.
  await app.waitForListener('user-private-callouts');
  app.service.control('callout', { viewer: 'me' });
  await page.getByTestId('generic-callout-close').waitFor();

  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('classic-stage').waitFor();
  app.service.control('perform', { scene: 'shoutout', channel });
  // Installed while the phone lies sideways, so it hears only what the return to portrait
  // announces. The title keeps the finding after the text has gone, which a look at the end would
  // miss. The shoutout isn't in the pattern, because it is new and may be announced.
  await page.evaluate(() => {
    const check = () => {
      if (/New pinned message!|Raid starting soon!/.test(document.body.textContent))
        document.title = 'repeated';
    };
    new MutationObserver(check).observe(document.body, { childList: true, subtree: true });
  });
  await page.setViewportSize(SIZES.portrait);
  for (const key of ['pinned', 'raid', 'shoutout']) await entry(key).waitFor();
  expect(await page.title()).not.toBe('repeated');
});
