/*
 * Checks in a browser that what a viewer has to read or press stays in view and uncovered at phone
 * sizes, upright and sideways. A test opens a page through the shared `app`, usually resizes it,
 * and puts the service into a state with `app.service.control`. It then compares edges of
 * elements, or tries a click. Layout settles late, so most measurements are polled. What a test
 * starts in the service can outlast it, so the order of the tests matters: some end what they
 * began, and the last one leaves its ad break running.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { openComposer } from './composer';
import { focusControl, pressControl, showChatOverlay } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();

/**
 * The size is set after the page has been opened, so the layout also has to follow a resize.
 */
async function openSmall(login: string, viewer = 'ada'): Promise<Page> {
  const page = await app.openAs(viewer, `/theatre/${login}`);
  await page.setViewportSize({ width: 320, height: 568 });
  return page;
}

/** Opens a theatre on a small phone that is held sideways. */
async function openSideways(login: string, hasLargeText: boolean): Promise<Page> {
  // Session storage belongs to an origin, so some page of the app has to be open before the device
  // can be stored. The theatre is loaded afterwards, and finds both the device and the small size
  // from its start.
  const page = await app.openAs('me', '/appeals');
  await page.evaluate((device) => sessionStorage.setItem('device', device), JSON.stringify({ hasLargeText }));
  await page.setViewportSize({ width: 568, height: 320 });
  await page.goto(`${app.service.origin}/theatre/${login}`);
  return page;
}

/**
 * Edges are measured from the top of the viewport, so a larger number is further down. The name is
 * passed as an argument because the callback runs in the page, where variables of the test don't
 * exist.
 */
const edgeOf = (locator: Locator, edge: 'top' | 'bottom') =>
  locator.evaluate((element, name) => element.getBoundingClientRect()[name], edge);

/**
 * Polls until `upper` ends before the chosen edge of `lower`. If the one ends at 500 and the other
 * starts at 512, the difference is 12 and passes; edges that touch give 0 and fail. With 'bottom'
 * it checks instead that `upper` ends inside a `lower` that surrounds it, so isn't cut off there.
 * Sideways positions aren't compared.
 */
const expectAbove = (upper: Locator, lower: Locator, lowerEdge: 'top' | 'bottom' = 'top') =>
  expect
    .poll(async () => (await edgeOf(lower, lowerEdge)) - (await edgeOf(upper, 'bottom')))
    .toBeGreaterThan(0);

it('Small screen: shows a gate’s buttons whole', async () => {
  const page = await openSmall('dorothea');
  const gate = page.getByTestId('content-gate-mature');
  await gate.waitFor();
  await expectAbove(page.getByTestId('content-gate-accept'), gate, 'bottom');
});

it('Small screen: keeps the stats off the centre buttons, and snackbars off the composer', async () => {
  const page = await openSmall('orla');
  // The controls stay up while the video is paused.
  await pressControl(page, 'player-controls-play-pause');
  await expectAbove(
    page.getByTestId('player-controls-stats'),
    page.getByTestId('player-controls-play-pause'),
  );
  // Five characters times 110 make 550, which is enough to be answered with the snackbar about
  // what a message can have.
  await page.getByTestId('composer-input').fill('long '.repeat(110));
  await page.keyboard.press('Enter');
  await expectAbove(
    page.getByTestId('snackbar-host').getByText('A message can have'),
    page.getByTestId('composer'),
  );
});

it('Small screen: sideways, the channel’s card doesn’t cover the way out of a stream that failed', async () => {
  // This comes before the page opens, so that its first request for a playlist already fails.
  app.service.control('media-fail', { of: 'playlist', status: 403, times: 100 });
  const page = await openSideways('orla', true);
  const retry = page.getByTestId('playback-notice-retry');
  await retry.waitFor();
  // The card comes with the controls.
  await focusControl(page, 'player-controls-settings');
  // Asks which element is on top at the middle of the button, 2 pixels above its lower edge. A
  // button at left 200, 100 wide, with its bottom at 300 is probed at (250, 298). The button or a
  // child of it gives true. A card that lies over it, or a point outside the viewport, gives
  // false.
  const isWhole = () =>
    retry.evaluate((button) => {
      const { left, width, bottom } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(left + width / 2, bottom - 2));
    });
  await expect.poll(isWhole).toBe(true);
});

it('Small screen: sideways beside a display ad, the player’s buttons don’t lie on each other', async () => {
  const page = await openSideways('orla', false);
  await page.getByTestId('composer').waitFor();
  // The ad is long enough to last through all the checks, and is ended by hand below.
  app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  // The offer below the ad makes the video lower.
  await expectAbove(page.getByTestId('sda-upsell-cta'), page.getByTestId('theatre-screen'), 'bottom');
  await focusControl(page, 'player-controls-settings');
  const play = page.getByTestId('player-controls-play-pause');
  // They move once the channel's card has been measured.
  await expectAtRest(play);
  // One reading is enough here, since the button has come to rest.
  expect(await edgeOf(play, 'bottom')).toBeLessThan(
    await edgeOf(page.getByTestId('player-controls-clips'), 'top'),
  );
  // The card has made way. It is lower where the video has the chat column's room, and fits again.
  await showChatOverlay(page);
  await focusControl(page, 'player-controls-settings');
  // A trial click waits until the element is visible, still and not covered where the click would
  // land, but doesn't press it. If something keeps covering the avatar, this fails after ten
  // seconds.
  await page.getByTestId('channel-metadata-avatar').click({ trial: true, timeout: 10_000 });
  // The next test opens the same channel and starts without an ad.
  app.service.control('end-ads', { login: 'orla' });
});

it('Small screen: sideways in Audio Only, no button covers its switch or, beside a display ad, "Minimize"', async () => {
  const page = await openSideways('orla', false);
  await page.getByTestId('composer').waitFor();
  await pressControl(page, 'player-controls-settings');
  await page.getByTestId('playback-audio-only-toggle').click();
  // The settings have to be gone before the next step asks whether anything covers the switch.
  await page.keyboard.press('Escape');
  await page.getByTestId('audio-only-toggle-switch').click({ trial: true, timeout: 10_000 });
  app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  // Without this wait, "Minimize" could be tried before the ad has changed the layout.
  await page.getByTestId('sda-creative').waitFor();
  await page.getByTestId('player-controls-minimize').click({ trial: true, timeout: 10_000 });
  app.service.control('end-ads', { login: 'orla' });
});

it('Small screen: a reply can be sent while the keyboard is up', async () => {
  const page = await openSmall('pax');
  // As a string, this is evaluated in the page, where `vexoraHost` is a global that the test's own
  // code doesn't know.
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  // The message is said only once the page reads the chat, or it could come too early to be seen.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'pax' })).toBe(1);
  app.service.control('chat-say', {
    channel: 'pax',
    login: 'mira',
    text: 'who will win this game of chess tonight?',
  });
  await page.getByTestId('chat-message-name').filter({ hasText: 'Mira' }).click();
  await page.getByTestId('chat-viewer-card-message-reply').click();
  // It gets the focus once the card has closed, which until then takes the focus back.
  await page.locator('[data-testid=composer-input]:focus').fill('whoever plays slowly');
  await page.getByTestId('reply-banner').waitFor();
  await expectAbove(page.getByTestId('composer-send'), page.getByText('Keyboard', { exact: true }));
});

it('Small screen: the channel’s name and the composer stay in view when a callout replaces a highlight', async () => {
  // The pin is there before the page opens, so the highlight doesn't depend on a listener, unlike
  // the callout below.
  app.service.control('play', { event: 'pin', channel: 'orla' });
  const page = await openSmall('orla', 'me');
  // An element that isn't visible has no box and counts as 0 wide, so the poll below goes on
  // instead of throwing.
  const widthOf = async (testID: string) => (await page.getByTestId(testID).boundingBox())?.width ?? 0;
  const highlight = page.getByTestId('pinned-chat');
  await highlight.waitFor();
  await app.waitForListener('user-private-callouts');
  app.service.control('callout', { viewer: 'me' });
  await page.getByTestId('generic-callout-close').waitFor();
  // The callout has to have taken the highlight's place before the sizes below mean anything.
  await highlight.waitFor({ state: 'hidden' });
  // The viewport is 568 high: a composer that ends at 568 is still whole, one that ends at 569 is
  // cut.
  await expect.poll(() => edgeOf(page.getByTestId('composer'), 'bottom')).toBeLessThanOrEqual(568);
  await expect.poll(() => widthOf('channel-metadata-name')).toBeGreaterThan(30);

  // The same page is turned sideways with the callout still open, so the change between the two
  // layouts is tested too.
  await page.setViewportSize({ width: 568, height: 320 });
  await page.getByTestId('landscape-callouts').waitFor({ state: 'attached' });
  // The content's width minus the visible width is 0 as long as nothing in the row sticks out of
  // it.
  await expect
    .poll(() => page.getByTestId('composer').evaluate((row) => row.scrollWidth - row.clientWidth))
    .toBe(0);
});

it('Small screen: the number of guests leaves the channel’s name its room', async () => {
  app.service.control('guest-add', { channel: 'orla', guest: 'pax' });
  const page = await openSmall('orla', 'me');
  await page.setViewportSize({ width: 390, height: 844 });
  // All three compete with the name for room, so measuring before they are there would prove
  // nothing.
  for (const testID of ['extensions-entry-button', 'support-subscribe', 'channel-metadata-guest-count'])
    await page.getByTestId(testID).waitFor();
  const name = page.getByTestId('channel-metadata-name').getByText('Orla');
  // A name that is cut short has more text than it shows: 60 pixels of text in 45 give 15, not 0.
  await expect.poll(() => name.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0);
  // Later tests open this channel again, and expect it without guests.
  app.service.control('guests-end', { channel: 'orla' });
});

it('Small screen: the channel’s name gives way to an open highlight, and returns when a ban hides that', async () => {
  // Orla has a pin by now, and needs its viewer for the next test.
  app.service.control('play', { event: 'poll-start', channel: 'pax' });
  const page = await openSmall('pax', 'me');
  const name = page.getByTestId('channel-metadata-name');
  await name.waitFor();
  await page.getByTestId('highlight-chrome-toggle').click();
  // The name is removed from the page, not just hidden, so its return at the end means that it was
  // rendered again.
  await name.waitFor({ state: 'detached' });
  await app.waitForListener('chatrooms-user-v1.');
  // The ban isn't lifted here. The later test that writes in this channel does so as another
  // viewer.
  app.service.control('chat-ban', { channel: 'pax', login: 'me' });
  await name.waitFor();
});

it('Small screen: a poll opened from its line, in place of an open raid, gets the room that it needs', async () => {
  const page = await app.openAs('me', '/theatre/kestrel');
  await page.setViewportSize({ width: 360, height: 640 });
  // Each event waits for its own listener before it is played. The raid comes first, and the poll
  // joins it as a line that can be expanded.
  for (const event of ['raid', 'poll']) {
    await app.waitForListener(event);
    app.service.control('play', { event: `${event}-start`, channel: 'kestrel' });
  }
  const line = page.getByLabel('Expand Poll highlight');
  await line.waitFor();
  // This opens the raid, so that the click on the poll's line has to replace an open card.
  await page.getByTestId('highlight-chrome-toggle').click();
  await line.click();
  await page.getByTestId('highlight-channel-poll-vote').waitFor();
  const card = page.getByTestId('community-highlight-body-scroll');
  await expect.poll(() => card.evaluate((body) => body.clientHeight)).toBeGreaterThan(100);
});

it('Small screen: the composer stays in view beside a callout, a display ad and an open tray', async () => {
  const page = await openSmall('orla', 'me');
  const composer = page.getByTestId('composer');
  // Waits until a video has moved past its start, so that the callout and the ad meet a running
  // stream.
  await page.waitForFunction(
    `[...document.querySelectorAll('video')].some((video) => video.currentTime > 0)`,
  );
  await app.waitForListener('user-private-callouts');
  app.service.control('callout', { viewer: 'me' });
  app.service.control('display-ad', { channel: 'orla', seconds: 60 });
  await page.getByTestId('sda-dsa-chip').waitFor();
  await expect.poll(() => edgeOf(composer, 'bottom')).toBeLessThanOrEqual(568);
  await page.getByTestId('chat-tray-button-emote').click();
  // The open tray has to lift the composer: a bottom edge below 400 leaves more than 168 of the
  // 568 pixels under it.
  await expect.poll(() => edgeOf(composer, 'bottom')).toBeLessThan(400);
});

it('Small screen: in landscape a cheer fits into one line of the text field', async () => {
  const page = await app.openAs('ada', '/theatre/orla', 'landscape');
  await page.setViewportSize({ width: 667, height: 375 });
  const field = page.getByTestId('composer-input');
  await field.fill('Cheer1000');
  // The width stands in for the fit: the field has to keep more than 100 pixels for the nine
  // characters.
  await expect.poll(async () => (await field.boundingBox())?.width).toBeGreaterThan(100);
});

it('Small screen: in landscape the player’s controls take the metadata’s place while a tray is open', async () => {
  const page = await app.openAs('me', '/theatre/orla', 'landscape');
  // The controls stay up while the video is paused, and the button pauses only one that plays.
  await expectPlaying(page.getByTestId('theatre-player').locator('video'));
  await pressControl(page, 'player-controls-play-pause');
  await page.getByTestId('channel-metadata').waitFor();
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('channel-metadata').waitFor({ state: 'detached' });
  // Reading the edges needs both buttons in the page, and the first has to end above the second.
  await expectAbove(page.getByTestId('player-controls-settings'), page.getByTestId('player-controls-rotate'));
});

it('Small screen: in landscape a wide chat leaves room for all of the player’s buttons, also while rewound', async () => {
  // The poll starts before the page opens, so its line is there to be expanded at once.
  app.service.control('play', { event: 'poll-start', channel: 'sable' });
  const page = await app.openAs('me', '/theatre/sable');
  await page.setViewportSize({ width: 568, height: 320 });
  await page.getByRole('button', { name: 'Expand Poll highlight' }).click();
  await pressControl(page, 'player-controls-skip-back');
  // The controls may have hidden themselves before a slow rewind.
  await focusControl(page, 'dvr-jump-to-live');
  const rightOf = (testID: string) =>
    page.getByTestId(testID).evaluate((element) => element.getBoundingClientRect().right);
  // Waits until the chat has taken its width and left the player less than 300 of the 568 pixels.
  // The check of the button below would prove little in a wider player.
  await expect.poll(() => rightOf('player-controls')).toBeLessThan(300);
  await focusControl(page, 'player-controls-rotate');
  // The rotate button may end exactly at the right edge of the controls, but not beyond it.
  expect(await rightOf('player-controls-rotate')).toBeLessThanOrEqual(await rightOf('player-controls'));
});

it('Small screen: tells that a subscription renews beside its prices, before a tap buys it', async () => {
  const page = await openSmall('orla', 'me');
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').waitFor();
  await expectAbove(
    page.getByTestId('support-panel-mode-subscribe'),
    page.getByTestId('subscription-grid'),
    'top',
  );
  // The terms lie inside the panel, so they are compared with its bottom: they mustn't run out of
  // it.
  await expectAbove(page.getByTestId('support-panel-terms'), page.getByTestId('support-panel'), 'bottom');
});

it('Small screen: sideways, the buttons of a follower fit into the chat column’s header, beside its label', async () => {
  // Set before the page opens, so that it starts with the button in the chat's header.
  app.service.control('set-flags', { pemmaro_colchat_sub_button: 'treatment_chat_header' });
  const page = await openSmall('orla', 'me');
  await page.setViewportSize({ width: 667, height: 375 });
  const header = page.getByTestId('column-chat-header-buttons');
  await header.getByTestId('support-subscribe').waitFor();
  await expect.poll(() => header.evaluate((row) => row.scrollWidth - row.clientWidth)).toBe(0);
  await app.waitForListener('shared-chat-session');
  app.service.control('shared-chat-start', { channel: 'orla', guest: 'juniper' });
  const label = header.getByText('SHARED CHAT');
  // A label that wraps or is squeezed has more height of text than it shows, which makes this more
  // than 0.
  await expect.poll(() => label.evaluate((text) => text.scrollHeight - text.clientHeight)).toBe(0);
});

it('Small screen: sideways, the keyboard leaves the field for a name’s own colour in view', async () => {
  const page = await app.openAs('ada', '/theatre/orla', 'landscape');
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  await page.getByTestId('chat-settings-button').click();
  await page.getByText('Chat identity').click();
  const field = page.getByRole('textbox', { name: 'Hex color' });
  await field.click();
  // The word "Keyboard" marks where the keyboard lies, so the field has to end above it.
  await expectAbove(field, page.getByText('Keyboard', { exact: true }));
});

it('Small screen: chat stays in view while one writes during an ad break', async () => {
  const page = await openSmall('pax', 'ben');
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  await openComposer(page);
  const chatHeight = () =>
    page.getByTestId('chat-message-list-container').evaluate((list) => list.clientHeight);
  // The height is checked before the break as well, so a failure after it points to the ad and not
  // to the keyboard.
  await expect.poll(chatHeight).toBeGreaterThan(50);
  // Last here, since the break goes on.
  app.service.control('ad-break', { login: 'pax', seconds: 600 });
  await page.getByTestId('theatre-ad-overlay').waitFor();
  expect(await chatHeight()).toBeGreaterThan(50);
});
