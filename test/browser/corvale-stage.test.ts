/*
 * Drives the theatre page in a browser with the `pemmaro-corvale` flag on, and checks what lasts
 * and what gives way when the viewport, the view mode, the stream or the viewer's standing
 * changes. The tests start from `openTheatre`, which returns once the portrait chat band is up,
 * the video plays and the service counts one chat reader. From there a test plays both sides: it
 * acts on the page as the viewer, and has the service say chat lines, start a poll, end a stream
 * or ban. Tests that take a stream down bring it up again at the end.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { openComposer } from './composer';
import { skipCorvaleFirstRun } from './first-run-seen';
import { focusControl, pressControl, showChatOverlay } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();
// `void` makes the hook return undefined: Vitest would wait for a returned promise, and would call
// a returned function as a cleanup.
beforeEach(() => void app.service.control('set-flags', { 'pemmaro-corvale': true }));

/**
 * A locator is looked up anew at each use, so it also finds a video element that has replaced an
 * earlier one. A test that cares about identity has to take an element handle.
 */
const theatreVideo = (page: Page) => page.getByTestId('theatre-player').locator('video');

/**
 * The first run is dealt with on `/appeals`, before the theatre opens. The `goto` is a full page
 * load, so what the helper does must outlast one.
 */
async function openTheatre(login: string): Promise<Page> {
  const page = await app.openAs('viewer', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/${login}?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  await expectPlaying(theatreVideo(page));
  // Tests let the service say chat lines soon after this returns, so the page has to count as a
  // reader by then. The count must be exactly 1: a second reader still on the channel holds the
  // poll back.
  await expect.poll(() => app.service.control('chat-readers', { channel: login })).toBe(1);
  return page;
}

it('Corvale stage: player, draft and reply outlast a change of stage, and the choice is remembered', async () => {
  const page = await openTheatre('tamsin');
  // Pins this very DOM node, to be compared with whatever video is there after the stage has
  // changed.
  const video = await theatreVideo(page).elementHandle();
  const draft = await openComposer(page);
  app.service.control('chat-say', { channel: 'tamsin', login: 'mira', text: 'what do you think?' });
  await page.getByText('what do you think?').waitFor();
  await page.getByTestId('chat-message-name').last().click();
  await page.getByTestId('chat-viewer-card-message-reply').click();
  await page.getByTestId('reply-banner').waitFor();
  await draft.fill('half a thought');
  await draft.blur();

  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('classic-stage').waitFor();
  await page.getByTestId('reply-banner').waitFor();
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('corvale-chat-band').waitFor();
  // The viewport is portrait again, so this time the classic stage comes from the viewer's choice
  // and not from the shape of the screen. Both ways into it are covered.
  await pressControl(page, 'corvale-view-mode-classic');
  await page.getByTestId('classic-stage').waitFor();
  await expectPlaying(theatreVideo(page));
  // The handle turns back into its node inside the page, so `===` compares identity. A player that
  // was mounted afresh would play just as well, but would fail here.
  expect(await theatreVideo(page).evaluate((now, before) => now === before, video)).toBe(true);
  await expect.poll(() => draft.inputValue()).toBe('half a thought');

  // A reload drops what the page held in memory. The classic stage in a portrait viewport
  // therefore shows that the choice was stored.
  await page.reload();
  await page.getByTestId('classic-stage').waitFor();
  await pressControl(page, 'corvale-view-mode-vertical');
  await page.getByTestId('corvale-chat-band').waitFor();
});

// No box is measured here. The click on the cancel button is the check: if the bar of the focused
// scrubber covered the button, the click would keep trying and fail after 10 seconds.
it('Corvale stage: the rewind bar lies above a reply that waits in the composer', async () => {
  const page = await openTheatre('juniper');
  await (await openComposer(page)).blur();
  app.service.control('chat-say', { channel: 'juniper', login: 'mira', text: 'what do you think?' });
  await page.getByText('what do you think?').waitFor();
  await page.getByTestId('chat-message-name').last().click();
  await page.getByTestId('chat-viewer-card-message-reply').click();
  await page.getByTestId('reply-banner').waitFor();
  await page.getByTestId('composer-input').blur();
  await focusControl(page, 'corvale-dvr-controls-scrubber');
  // A click waits until nothing covers the button.
  await page.getByTestId('reply-banner-cancel').click({ timeout: 10_000 });
  await page.getByTestId('reply-banner').waitFor({ state: 'detached' });
});

it('Corvale stage: a poll’s pill leaves the suggestions for an emote free', async () => {
  const page = await openTheatre('juniper');
  await page.setViewportSize({ width: 360, height: 640 });
  // Passed as a string, the expression runs in the page, and TypeScript doesn't look for the
  // global `vexoraHost` here.
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  const draft = await openComposer(page);
  app.service.control('play', { event: 'poll-start', channel: 'juniper' });
  // The strip has to be up before the suggestions are tapped. Otherwise the tap could succeed just
  // because the pill hadn't come yet.
  await page.getByTestId('events-bar-strip').waitFor();
  // Sends key events for each character, as typing does, where `fill` would set the whole value at
  // once.
  await draft.pressSequentially(':l');
  // A click waits until nothing covers the suggestion.
  await page.getByTestId('autocomplete-match').first().click({ timeout: 10_000 });
  await expect.poll(() => draft.inputValue()).not.toContain(':l');
});

it('Corvale stage: a failed stream can be tried again above a high chat', async () => {
  const page = await openTheatre('tamsin');
  // The stored value is JSON, hence the double quotes inside the single ones. It is written before
  // the reload, so that the next page finds it as it starts.
  await page.evaluate(() => localStorage.setItem('values/corvaleChatSize', '"large"'));
  // `openTheatre` has already started a working stream, so the failure is set up ahead of the
  // reload and meets the requests of the new page.
  app.service.control('media-fail', { of: 'playlist', status: 403, times: 100 });
  await page.setViewportSize({ width: 360, height: 740 });
  await page.reload();
  const retry = page.getByTestId('playback-notice-retry');
  await retry.waitFor();
  // Cleared once the notice has shown and before the button is pressed: earlier the stream might
  // recover without the viewer, later the retry would fail again.
  app.service.control('media-clear');
  // A click waits until nothing covers the button.
  await retry.click({ timeout: 10_000 });
  await expectPlaying(theatreVideo(page));
});

it('Corvale stage: a foldable that opens shows the whole picture', async () => {
  const page = await openTheatre('juniper');
  // A centred picture with 124 px free at its left is 720 − 2 × 124 = 472 px wide. At 9:16 that
  // makes 472 × 16 / 9 ≈ 839 px of height, which just fits the 840 px of the viewport.
  await page.setViewportSize({ width: 720, height: 840 });
  await expect
    .poll(async () => {
      // `boundingBox` gives null while the video isn't visible. The null is passed on, doesn't
      // equal the expected object, and the poll tries again.
      const picture = await theatreVideo(page).boundingBox();
      return picture && { left: picture.x, bottom: Math.round(picture.y + picture.height) };
    })
    .toEqual({ left: 124, bottom: 839 });
});

it('Corvale stage: a double tap on Follow doesn’t press Subscribe', async () => {
  const page = await openTheatre('tamsin');
  // Both presses land on the same point, and each is held for 60 ms. If the first one makes
  // another button take the place of Follow, the second one hits that button.
  await page.getByTestId('support-follow').dblclick({ delay: 60 });
  await expect.poll(() => app.tracked(page, 'ui_interaction')).toContain('follow_button');
  // Read once, after the follow event has arrived. A check for something missing would pass at
  // once if it ran before anything was tracked.
  expect(await app.tracked(page, 'ui_interaction')).not.toContain('subscribe_button');
});

it('Corvale stage: the choice of the layout lies beside the chat overlay in landscape', async () => {
  const page = await openTheatre('juniper');
  await page.setViewportSize(SIZES.landscape);
  await showChatOverlay(page);
  await focusControl(page, 'corvale-view-mode-vertical');
  const [choice, chat] = await Promise.all(
    ['corvale-view-mode-bar', 'one-chat-box'].map((part) => page.getByTestId(part).boundingBox()),
  );
  // The right edge of the bar has to lie left of the chat box. With no chat box to measure, the
  // right side is 0, which the edge of a bar on the screen can't be below.
  expect((choice?.x ?? 0) + (choice?.width ?? 0)).toBeLessThan(chat?.x ?? 0);
});

it('Corvale stage: continues a reply of the temporary chat column, which does not return once cancelled', async () => {
  const page = await openTheatre('tamsin');
  await page.setViewportSize(SIZES.landscape);
  await showChatOverlay(page);
  app.service.control('chat-say', { channel: 'tamsin', login: 'mira', text: 'shall we start?' });
  await page.getByTestId('one-chat-expand').click();
  const overlay = page.getByTestId('one-chat-box').getByTestId('chat-message-list-container');
  await overlay.getByText('shall we start?').waitFor();
  await overlay.getByText('Mira', { exact: true }).last().click();
  await page.getByRole('button', { name: /^Reply/ }).click();
  await page.getByTestId('chat-rules-accept').click();
  const reply = page.getByTestId('reply-banner');
  await reply.waitFor();

  await page.setViewportSize(SIZES.portrait);
  // Looking for the button inside the band shows that the reply begun in the landscape overlay has
  // moved into the portrait chat.
  await page.getByTestId('corvale-chat-band').getByTestId('reply-banner-cancel').click();
  await reply.waitFor({ state: 'detached' });
  await page.setViewportSize(SIZES.landscape);
  // The landscape composer has to be there before the banners are counted. While it is still
  // mounting, the count would be 0 whatever had become of the reply.
  await page.getByTestId('theatre-chat-region').getByTestId('composer-input').waitFor();
  expect(await reply.count()).toBe(0);
});

it('Corvale stage: hides chat from the rail, keeps that choice, and sends once chat is back', async () => {
  const page = await openTheatre('juniper');
  app.service.control('chat-say', { channel: 'juniper', login: 'mira', text: 'lovely moss' });
  await page.getByText('lovely moss').waitFor();
  // No step here dismisses the controls, so they go by themselves. Waiting for that gives the tap
  // on the chat the same starting point in every run.
  await page.getByTestId('corvale-controls').waitFor({ state: 'detached' });
  await page.getByTestId('chat-message-list-container').click({ position: { x: 200, y: 20 } });
  await page.getByRole('radio', { name: 'Hide Chat' }).click();
  await page.getByText('lovely moss').waitFor({ state: 'detached' });
  await page.reload();
  // The button that brings chat back is there right after the reload, so the hidden state was
  // kept.
  await page.getByTestId('chat-show-chat-button').click();
  await (await openComposer(page)).fill('hello from the sofa');
  await page.keyboard.press('Enter');
  // Searched inside the message list, because the same words stood in the composer a moment ago.
  await page.getByTestId('chat-message-list-container').getByText('hello from the sofa').waitFor();
});

it('Corvale stage: chat stays until the viewer has seen the end, and for a goodbye that they are writing', async () => {
  const page = await openTheatre('juniper');
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  const field = await openComposer(page);
  await field.blur();
  const viewers = page.getByTestId('viewer-stats-viewers');
  await viewers.waitFor();
  app.service.control('stream-down', { login: 'juniper' });
  // The viewer count goes when the page learns that the stream is down, which makes it the signal
  // that the announcement has arrived.
  await viewers.waitFor({ state: 'detached' });
  // The player lags behind the announcement.
  expect(await field.isVisible()).toBe(true);

  // `fill` also focuses the field, so the viewer is in the middle of a message when the notice of
  // the end appears.
  await field.fill('good ni');
  await page.getByText('The broadcast you were watching has ended.').waitFor();
  // An emote takes them from the keyboard to the tray and back.
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('emote-grid').getByRole('button').first().waitFor();
  // Forced, since what takes the tap lies over the field.
  await field.click({ force: true });
  await page.getByTestId('emote-grid').waitFor({ state: 'detached' });
  // These keys go to whatever has the focus. "good ni" and "ght" add up to "good night" only if
  // the field got its focus back with the text still in it.
  await page.keyboard.type('ght');
  await page.keyboard.press('Enter');
  await page.getByTestId('chat-message-list-container').getByText('good night').waitFor();
  // The message is sent and the field left, so nothing holds the chat any longer.
  await field.blur();
  await field.waitFor({ state: 'hidden' });
  app.service.control('stream-up', { login: 'juniper' });
});

it('Corvale stage: chat stays for a goodbye on a hardware keyboard', async () => {
  const page = await openTheatre('juniper');
  const field = await openComposer(page);
  await field.fill('see yo');
  // The viewer count returns once no keyboard has come up on the screen.
  await page.getByTestId('viewer-stats-viewers').waitFor();
  app.service.control('stream-down', { login: 'juniper' });
  await page.getByText('The broadcast you were watching has ended.').waitFor();
  // No click comes before this: "see yo" becomes "see you soon" only if the field has kept its
  // focus through the end of the stream.
  await page.keyboard.type('u soon');
  await page.keyboard.press('Enter');
  await page.getByTestId('chat-message-list-container').getByText('see you soon').waitFor();
  app.service.control('stream-up', { login: 'juniper' });
});

it('Corvale stage: a stream with two pictures stays vertical while rewound, and a rotation keeps the place', async () => {
  const page = await openTheatre('tamsin');
  // Its middle is the place to rewind to.
  await focusControl(page, 'corvale-dvr-controls-scrubber');
  await page.getByTestId('corvale-dvr-controls-scrubber').click();
  // The archive loads at its end before it seeks.
  const isRewoundUpright = (videos: HTMLVideoElement[]) =>
    videos.some(
      ({ currentTime, seekable, videoHeight, videoWidth }) =>
        currentTime > 1000 && currentTime < seekable.end(0) - 1000 && videoHeight > videoWidth,
    );
  // With no video in the player `some` gives false, and the poll goes on. In an archive of 7200
  // seconds, say, a place at 3600 passes, as it lies between 1000 and 6200, while the end at 7200
  // doesn't.
  await expect.poll(() => theatreVideo(page).evaluateAll(isRewoundUpright)).toBe(true);
  expect(await page.getByTestId('corvale-below-player-bar').count()).toBe(0);

  const position = () => theatreVideo(page).evaluate((video: HTMLVideoElement) => video.currentTime);
  const before = await position();
  for (const [size, stage] of [
    ['landscape', 'classic-stage'],
    ['portrait', 'corvale-chat-band'],
  ] as const) {
    await page.setViewportSize(SIZES[size]);
    await page.getByTestId(stage).waitFor();
    await expectPlaying(theatreVideo(page));
    // The video plays on during the rotation, so the place drifts by some seconds. A jump to the
    // start or to the end of the archive would be off by more than 1000.
    await expect.poll(async () => Math.abs((await position()) - before)).toBeLessThan(60);
  }
});

it('Corvale stage: offers a banned viewer the unban request, and fills the screen after the approval', async () => {
  const channel = 'brio';
  const page = await openTheatre(channel);
  // The page has to be listening before the ban goes out, since it isn't reloaded afterwards and
  // must learn of the ban while open.
  await app.waitForListener('chatrooms-user-v1.');
  app.service.control('unban-settings', { channel, cooldownMinutes: 0 });
  app.service.control('chat-ban', { channel, login: 'me' });
  await page.getByTestId('content-gate-banned').waitFor();
  await page.getByRole('button', { name: 'Request Unban' }).click();
  await page.getByTestId('unban-request-form-reason').fill('Sorry');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByText('You made a request').waitFor();
  app.service.control('unban-decide', { channel });
  // Again there is no reload: the approval itself has to bring the stage back.
  await page.getByTestId('corvale-top-bar').waitFor();
});

it('Corvale stage: a tap on the chat over the video closes an open tray', async () => {
  const page = await openTheatre('juniper');
  await page.getByTestId('chat-tray-button-emote').click();
  const tray = page.getByTestId('chat-tray-slot');
  await tray.waitFor();
  await page.getByTestId('chat-message-list').click({ position: { x: 300, y: 100 } });
  await tray.waitFor({ state: 'detached' });
});
