/*
 * Checks how a Zelvane, a creator goal and a callout share the theatre with the chat, the ads and
 * the player's controls, in portrait and in landscape. Each test sets the scene with `control`
 * calls, opens the theatre and then waits for what the page shows. The portrait tests enter
 * through `openCorvale`, and events that depend on a joined chat go through `sayUntilShown`. Most
 * tests name their own channel, but several share juniper and its goal, so their checks don't rely
 * on an exact goal count.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { skipCorvaleFirstRun } from './first-run-seen';
import { pressControl, showChatOverlay, waitForHiddenControls } from './player-controls';

const app = withApp();
// `void` drops the result of the call, because Vitest would take a returned function for a cleanup
// and wait for a returned promise.
beforeEach(
  () =>
    void app.service.control('set-flags', {
      'pemmaro-corvale': true,
      'Emberlow-Zelvane-Landscape-Availability-String': 'both',
      'Emberlow-Zelvane-Landscape': 'both',
    }),
);

/**
 * Opens another page first, so that the first run is dealt with before the theatre loads. It
 * returns once the composer stands in the chat band, but the chat may still be joining then.
 */
async function openCorvale(channel: string, viewer = 'me'): Promise<Page> {
  const page = await app.openAs(viewer, '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/${channel}?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').getByTestId('composer').waitFor();
  return page;
}

/** Repeats a control until its line shows: the chat may not have joined yet. */
const sayUntilShown = (page: Page, testID: string, name: string, input: Record<string, string>) =>
  expect
    .poll(
      () => {
        // Runs on every poll, so the event can be sent several times and leave several lines. That
        // is why callers take the last line.
        app.service.control(name, input);
        return page.getByTestId(testID).count();
      },
      { interval: 1000 },
    )
    .toBeGreaterThan(0);

it('gives an expanded Zelvane card the room of the transcript, except during an ad', async () => {
  app.service.control('zelvane-start', { channel: 'juniper' });
  const page = await openCorvale('juniper');
  await sayUntilShown(page, 'chat-message', 'chat-say', {
    channel: 'juniper',
    login: 'mira',
    text: 'all aboard',
  });
  // A locator is looked up anew at each use, so this follows whichever message is last at that
  // moment.
  const line = page.getByTestId('chat-message').last();
  await page.getByTestId('corvale-zelvane-chrome-toggle').click();
  await line.waitFor({ state: 'hidden' });

  app.service.control('ad-break', { login: 'juniper', seconds: 10, ads: 1 });
  // The ad is short, so the page watches for both at once.
  await Promise.all([page.getByTestId('corvale-zelvane').waitFor({ state: 'hidden' }), line.waitFor()]);
  // Nobody presses the toggle again: the card has to come back expanded by itself after the ad,
  // and take the transcript's room once more.
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
  await line.waitFor({ state: 'hidden' });
});

it('a Zelvane card leaves the player’s controls their place, and hides on a small phone', async () => {
  app.service.control('zelvane-start', { channel: 'tamsin' });
  app.service.control('zelvane-contribute', { channel: 'tamsin', kind: 'cheer', amount: 400 });
  const page = await openCorvale('tamsin');
  // The card shows at this size as long as the controls are down, and gives way when the pause
  // keeps them up.
  await page.setViewportSize({ width: 320, height: 568 });
  const card = page.getByTestId('corvale-zelvane');
  await card.waitFor();
  // The controls stay up while the video is paused.
  await pressControl(page, 'player-controls-play-pause');
  await card.waitFor({ state: 'hidden' });

  // The video is still paused, so on this larger screen the card and the controls have to fit
  // together.
  await page.setViewportSize({ width: 360, height: 680 });
  await page.getByTestId('corvale-zelvane-chrome-toggle').click();
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
  // An element without a box gets NaN as its place. The gap is then NaN too, which fails the
  // comparison, so the poll goes on instead of passing early.
  const boxOf = async (testID: string) =>
    (await page.getByTestId(testID).boundingBox()) ?? { y: Number.NaN, height: 0 };
  const gap = async () => {
    const button = await boxOf('player-controls-play-pause');
    // The distance from the button's lower edge to the card's top. A button at 300 with a height
    // of 48 and a card at 360 give 12; a negative gap means that they overlap, and 0 still passes.
    return (await boxOf('corvale-zelvane')).y - button.y - button.height;
  };
  await expect.poll(gap).toBeGreaterThanOrEqual(0);
});

it("opens the goal sheet from a goal's line, and from there the support panel", async () => {
  const page = await openCorvale('juniper');
  await sayUntilShown(page, 'chat-creatorgoal-line', 'goal-sub', { channel: 'juniper' });
  await page.getByTestId('chat-creatorgoal-line').last().click();
  await page.getByText(/^New Subs Goal: \d+ \/ 20$/).waitFor();
  await page.getByTestId('corvale-creator-goal-sheet-cta-subscribe').click();
  await page.getByTestId('support-sheet').waitFor();
  // Read once without waiting, so the goal sheet has to be gone by the time the support panel
  // shows.
  expect(await page.getByTestId('corvale-creator-goal-sheet-body').count()).toBe(0);
});

it('shows a running Zelvane in the landscape player, and opens its card in the column', async () => {
  app.service.control('zelvane-start', { channel: 'orla' });
  app.service.control('zelvane-contribute', { channel: 'orla', kind: 'cheer', amount: 400 });
  const page = await app.openAs('me', '/theatre/orla', 'landscape');
  await showChatOverlay(page);
  // It shrinks by itself, so that the picture is free again.
  const pill = page.getByTestId('player-zelvane-pill');
  await pill.getByText('Level 1 · 25%').waitFor();
  // The Zelvane has its own pill, so the pill of the other events must not list it as well.
  expect(await page.getByTestId('mini-events-pill').getByText('Zelvane').count()).toBe(0);
  // Here the first press only brings the banner back, and the banner's button opens the card. The
  // next test covers the case where the pill does this itself.
  await pill.click();
  await page
    .getByTestId('player-zelvane-banner')
    .getByRole('button', { name: /^Open Zelvane/ })
    .click();
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
});

it('opens the card at the first press of the pill, where the controls leave no room for the banner', async () => {
  app.service.control('zelvane-start', { channel: 'sable' });
  const page = await app.openAs('ben', '/theatre/sable', 'landscape');
  await page.setViewportSize({ width: 667, height: 375 });
  await showChatOverlay(page);
  await waitForHiddenControls(page);
  const pill = page.getByTestId('player-zelvane-pill');
  await pill.waitFor();
  // The controls stay up while the video is paused.
  await pressControl(page, 'player-controls-play-pause');
  await pill.getByRole('button', { name: /^Open Zelvane/ }).click();
  await page.getByTestId('highlight-zelvane-expanded').waitFor();
});

it('follows a Zelvane in the landscape player from its approach to its end, although its query fails', async () => {
  const control = (name: string, input = {}) => app.service.control(name, { channel: 'marlow', ...input });
  // Set before the page opens, so that its first queries meet the errors and the display has to
  // follow the pushed events.
  app.service.control('next-answer', { operation: 'GetOngoingZelvane', error: 'service error', times: 2 });
  const page = await app.openAs('me', '/theatre/marlow', 'landscape');
  await showChatOverlay(page);
  await sayUntilShown(page, 'player-zelvane-dots', 'play', {
    event: 'zelvane-approaching',
    channel: 'marlow',
  });
  control('zelvane-start');
  await page.getByTestId('player-zelvane-banner').getByText('Zelvane started!').waitFor();
  // A level takes 1,600, so this one cheer completes level 1 and leads to level 2.
  control('zelvane-contribute', { kind: 'cheer', amount: 1600 });
  // Matches both forms, because the banner can shrink to the pill between two checks.
  const display = page.getByTestId(/^player-zelvane-(banner|pill)$/);
  await display.getByText(/^Level 2/).waitFor();
  control('zelvane-end');
  await display.waitFor({ state: 'detached' });
});

it.each([
  ['a subscriber', 'ada', ['Gift a Sub']],
  ['the creator', 'juniper', []],
])('offers %s the fitting way to help a goal', async (_who, viewer, buttons) => {
  app.service.control('subscription', { channel: 'juniper', user: 'ada' });
  const page = await openCorvale('juniper', viewer);
  await sayUntilShown(page, 'chat-creatorgoal-line', 'goal-sub', { channel: 'juniper' });
  await page.getByTestId('chat-creatorgoal-line').last().click();
  const body = page.getByTestId('corvale-creator-goal-sheet-body');
  // The sheet must be open before its buttons are read: for the creator the expected list is
  // empty, which would also match a sheet that isn't there yet.
  await body.waitFor();
  await expect.poll(() => body.getByRole('button').allTextContents()).toEqual(buttons);
});

it('hides the events strip behind a callout, which outlasts a change of stage', async () => {
  // A prediction is found on joining and outlasts the test. A goal's pill needs a push, and leaves after 15 s.
  app.service.control('perform', { scene: 'prediction', channel: 'juniper', seconds: 600 });
  const page = await openCorvale('juniper');
  await app.waitForListener('user-private-callouts');
  const strip = page.getByTestId('events-bar-strip');
  await strip.waitFor();
  app.service.control('callout', { sample: 'chat' });
  await page.getByTestId('corvale-chat-band').getByTestId('callout-queue').waitFor();
  await strip.waitFor({ state: 'hidden' });

  // The same callout has to move to the landscape place and back. Only closing it in portrait lets
  // the strip return.
  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('landscape-callouts').getByTestId('callout-queue').waitFor();
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('corvale-chat-band').getByTestId('generic-callout-close').click();
  await strip.waitFor();
});
