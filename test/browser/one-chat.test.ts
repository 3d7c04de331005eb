import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { SIZES } from './browser';
import { focusControl, pressControl, showChatOverlay, waitForHiddenControls } from './player-controls';
import { snackbar } from './snackbar';

const app = withApp();

async function openOverlay(channel = 'orla', viewer = 'me'): Promise<Page> {
  const page = await app.openAs(viewer, `/theatre/${channel}`, 'landscape');
  await showChatOverlay(page);
  await expect.poll(() => app.service.control('chat-readers', { channel })).toBe(1);
  return page;
}

it('One Chat: expands, opens a card without collapsing, and hands a reply to the temporary column', async () => {
  const page = await openOverlay();
  const box = page.getByTestId('one-chat-box');
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'what a lap' });
  await box.getByText('what a lap').waitFor();
  await page.getByTestId('one-chat-expand').tap();
  const list = box.getByTestId('chat-message-list-container');
  await list.getByText('what a lap').waitFor();
  await list.tap({ position: { x: 3, y: 3 } });
  await page.getByTestId('one-chat-expand').tap();

  await list.getByText('Mira', { exact: true }).last().tap();
  const reply = page.getByRole('button', { name: /^Reply/ });
  await reply.waitFor();
  expect(await page.getByTestId('one-chat-header').count()).toBe(1);
  await reply.tap();
  // The first message in a channel comes after its rules.
  await page.getByRole('button', { name: 'Got it' }).tap();
  await page.getByText(/Replying to/).waitFor();
  await page.getByTestId('chat-panel').locator('textarea:focus, input:focus').waitFor();

  await page.mouse.click(280, 110);
  await page.getByTestId('one-chat-send').tap();
  await page.getByTestId('chat-panel').locator('textarea:focus, input:focus').waitFor();
  await page.getByText(/Replying to/).waitFor({ state: 'detached' });
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
});

it('One Chat: snaps to a side after a drag, keeps its place over a reload, and takes the chosen opacity', async () => {
  const page = await openOverlay();
  const box = page.getByTestId('one-chat-box');
  const dropZone = page.getByTestId('theatre-landscape-one-chat-overlay-dropzone-left');
  // They would move the box from under the mouse.
  await waitForHiddenControls(page);
  await box.hover();
  await page.mouse.down();
  // At once, as a busy phone reports a drag.
  await page.mouse.move(300, 20);
  await dropZone.waitFor();
  await page.mouse.up();
  const place = () =>
    box.evaluate((element) => {
      const { e: x, f: y } = new DOMMatrix(getComputedStyle(element).transform);
      return [x, y].map(Math.round);
    });
  await expect.poll(place).toEqual([87, 82]);

  await page.reload();
  await box.waitFor();
  await expect.poll(place).toEqual([87, 82]);
  await pressControl(page, 'player-controls-settings');
  await page.getByTestId('playback-overlay-customizations-entry').click();
  await page.getByTestId('playback-overlay-opacity-eightyFive').click();
  const background = () => box.evaluate((element) => getComputedStyle(element).backgroundColor);
  await expect.poll(background).toBe('rgba(0, 0, 0, 0.75)');
});

it('One Chat: the chat settings open over it, and change its lines', async () => {
  const page = await openOverlay();
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'hello Grinny' });
  const emote = page.getByTestId('one-chat-box').getByAltText('Grinny');
  const image = () => emote.getAttribute('src');
  await expect.poll(image).toContain('/default/');
  await pressControl(page, 'player-controls-settings');
  await page.getByTestId('playback-chat-settings').click();
  await page.getByTestId('chat-settings-emote-animations-toggle').click();
  await expect.poll(image).toContain('/static/');
});

it('One Chat: captions keep clear of the chat box, and of the buttons beside it once it has expanded', async () => {
  const page = await openOverlay();
  await pressControl(page, 'player-controls-settings');
  for (const id of [
    'playback-captions-settings',
    'caption-settings-enabled-toggle',
    'caption-settings-close',
  ])
    await page.getByTestId(id).click();
  const caption = page.getByTestId('caption-line').filter({ hasText: 'Good evening, and welcome back.' });
  const coveredBy = () =>
    caption.evaluate((line) => {
      const { left, right, top, bottom } = line.getBoundingClientRect();
      return [...document.querySelectorAll<HTMLElement>('[data-testid^="one-chat-"]')]
        .filter((other) => {
          const box = other.getBoundingClientRect();
          return box.left < right && box.right > left && box.top < bottom && box.bottom > top;
        })
        .map((other) => other.dataset.testid);
    });
  await waitForHiddenControls(page);
  expect(await coveredBy()).toEqual([]);
  await page.getByTestId('one-chat-expand').tap();
  await page.getByTestId('one-chat-emotes').waitFor();
  expect(await coveredBy()).toEqual([]);
});

it('One Chat: opens the emote picker, the points tray and the Zibs tray in the temporary column', async () => {
  const page = await openOverlay();
  await pressControl(page, 'one-chat-emotes');
  await page.getByTestId('emote-picker-tray').waitFor();
  await page.mouse.click(280, 30);
  await pressControl(page, 'one-chat-points');
  await page.getByTestId('channel-points-tray').waitFor();
  await page.mouse.click(280, 30);
  await pressControl(page, 'one-chat-zibs');
  await page.getByTestId('zibs-tray-get-zibs').waitFor();
});

it('One Chat: a change of chat mode closes the picker for good', async () => {
  const page = await openOverlay();
  await pressControl(page, 'one-chat-emotes');
  const picker = page.getByTestId('emote-picker-tray');
  await picker.waitFor();
  await page.mouse.dblclick(280, 110);
  await picker.waitFor({ state: 'hidden' });
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('chat-tray-button-emote').waitFor();
  expect(await picker.isVisible()).toBe(false);

  // Also one that was opened upright, whose panel the overlay hides.
  await page.getByTestId('chat-tray-button-emote').click();
  await picker.waitFor();
  await page.setViewportSize(SIZES.landscape);
  await picker.waitFor({ state: 'hidden' });
  await pressControl(page, 'player-controls-chat-mode');
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('chat-tray-button-emote').waitFor();
  expect(await picker.isVisible()).toBe(false);
});

it('One Chat: a raid leaves the picker behind', async () => {
  const page = await openOverlay();
  await app.waitForListener('raid-v1');
  await pressControl(page, 'one-chat-emotes');
  const picker = page.getByTestId('emote-picker-tray');
  await picker.waitFor();
  app.service.control('perform', { scene: 'raid', channel: 'orla', target: 'pax', seconds: 1 });
  await page.waitForURL(/theatre\/pax/);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'pax' })).toBe(1);
  await page.getByTestId('chat-tray-button-emote').waitFor();
  expect(await picker.isVisible()).toBe(false);
});

it('One Chat: leaves one button over the picture, and the others to the player’s controls', async () => {
  const page = await openOverlay();
  await page.getByTestId('one-chat-emotes').waitFor({ state: 'detached' });
  await page.getByTestId('one-chat-send').waitFor();
  await focusControl(page, 'one-chat-emotes');
  // The channel's details beside the controls offer it.
  await page.getByTestId('support-subscribe').waitFor();
  expect(await page.getByTestId('one-chat-subscribe').count()).toBe(0);
});

it('One Chat: offers a subscriber Upgrade and Gift, and both open the support panel', async () => {
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  const page = await openOverlay('sable');
  await page.getByTestId('one-chat-expand').tap();
  for (const button of ['one-chat-upgrade', 'one-chat-gift']) {
    await page.getByTestId(button).tap();
    await page.getByTestId('support-sheet').waitFor();
    await page.keyboard.press('Escape');
    await page.getByTestId('support-sheet').waitFor({ state: 'detached' });
  }
});

it('One Chat: follows the channel, and offers Follow again after a failed request', async () => {
  const page = await openOverlay('orla', 'plain_jane');
  await page.getByTestId('one-chat-expand').tap();
  const follow = page.getByTestId('one-chat-follow');
  app.service.control('next-answer', { operation: 'FollowUser', error: 'service error', times: 2 });
  await follow.tap();
  await snackbar(page, /follow/i).waitFor();
  await follow.tap();
  await follow.waitFor({ state: 'detached' });
});

it('One Chat: tells a viewer of a partner’s ban, and makes way for the chat column when the channel bans them', async () => {
  const page = await openOverlay('orla', 'plain_jane');
  // Back in the theatre, they read over the video without ever opening a composer.
  const theatre = page.url();
  await page.goto('about:blank');
  // Else the connection that the page leaves behind could pass for its next one.
  await expect.poll(() => app.service.control('push-listeners')).toEqual({});
  await page.goto(theatre);
  await page.getByTestId('one-chat-expand').tap();
  await app.waitForListener('shared-chat-session-v1');
  app.service.control('shared-chat-start', { channel: 'orla', guest: 'juniper' });
  app.service.control('chat-ban', { channel: 'juniper', login: 'plain_jane' });
  const box = page.getByTestId('one-chat-box');
  await box.getByTestId('chat-banned-cover').waitFor();
  app.service.control('chat-ban', { channel: 'orla', login: 'plain_jane' });
  await box.waitFor({ state: 'detached' });
  await page.getByTestId('chat-panel').getByTestId('chat-banned-cover').waitFor();
});

it('One Chat: on a low video, the box between a raid’s pill and the channel’s card covers no button', async () => {
  const page = await openOverlay();
  await page.setViewportSize({ width: 568, height: 320 });
  for (const text of ['what a lap', 'and another one']) {
    app.service.control('chat-say', { channel: 'orla', login: 'mira', text });
    await page.getByTestId('one-chat-box').getByText(text).waitFor();
  }
  for (const topic of ['sponsorship-campaign', 'raid']) await app.waitForListener(topic);
  app.service.control('sponsorship', { channel: 'orla', progression: 'replace', flavor: 'adsp' });
  app.service.control('perform', { scene: 'raid', channel: 'orla', seconds: 300 });
  for (const text of ['Sponsored by', 'New Raid']) await page.getByText(text).first().waitFor();
  await focusControl(page, 'player-controls-settings');
  const edgeOf = (testID: string, edge: 'top' | 'bottom') =>
    page.getByTestId(testID).evaluate((element, name) => element.getBoundingClientRect()[name], edge);
  await expectAtRest(page.getByTestId('one-chat-box'));
  const edge = await edgeOf('one-chat-box', 'bottom');
  expect(edge).toBeLessThanOrEqual(await edgeOf('player-controls-picture-size', 'top'));
});
