/*
 * Drives the app mainly by keyboard and checks where the focus lands after a new screen, a sheet,
 * a removed button or an accepted suggestion. The tests open their pages through the shared app,
 * press keys and then read document.activeElement, mostly with focusedId or hasFocusIn. Those that
 * need lines in chat begin with openChat, which resets the service first. Focus that the app moves
 * by itself is polled, since it may come after a render; focus that a Tab moves is mostly read
 * once.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';
import { focusControl } from './player-controls';

const app = withApp();

/**
 * Only the focused element's own test id counts, not that of an ancestor. An element without one
 * gives null, so a focus that was lost fails a comparison with an id.
 */
const focusedId = (page: Page) => page.evaluate(() => document.activeElement?.getAttribute('data-testid'));
/**
 * True as well when the element itself has the focus, since contains() counts the node itself.
 */
const hasFocusIn = (page: Page, testID: string) =>
  page.getByTestId(testID).evaluate((element) => element.contains(document.activeElement));

/**
 * Returns once two lines show in chat, Mira's and then Noor's. The tests rely on that order:
 * Noor's is the newest line, so her name is the first that ArrowUp reaches.
 */
async function openChat(): Promise<Page> {
  // Else the lines of an earlier test would pass for these.
  app.service.control('start-over');
  // Storage belongs to an origin, so some page of the app has to be open before the flag can be
  // written, and the theatre is loaded only after that.
  const page = await app.openAs('ada', '/appeals');
  // A moderator's callout opens between chat and composer 3 s after entering, and would take the next Tab.
  await page.evaluate(() => localStorage.setItem('values/modToolsCalloutDismissed', 'true'));
  await page.goto(`${app.service.origin}/theatre/orla`);
  await page.getByTestId('composer-input').waitFor();
  // The service counts the page as a reader before anything is said, so the lines are sent to a
  // chat that is listening.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  for (const login of ['mira', 'noor'])
    app.service.control('chat-say', { channel: 'orla', login, text: 'evening all' });
  // nth(1) is the second match, so both lines have to be there.
  await page.getByText('evening all').nth(1).waitFor();
  return page;
}

it('Keyboard: tabs from the Clips tab into its page, past the hidden Live page', async () => {
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').waitFor();
  await page.getByTestId('feed-tabs-clips').press('Enter');
  await page.getByTestId('feed-clip-player').waitFor();
  await expect
    .poll(async () => {
      // Each try presses Tab once more, so the focus walks on until it meets a clip or a stream.
      // Stopping at either matters: a poll for clips alone would tab past a stream of the hidden
      // page without noticing.
      await page.keyboard.press('Tab');
      return focusedId(page);
    })
    .toMatch(/^feed-(clip|stream)-/);
  // Tells the two stops apart: a stream here would mean that the hidden Live page can still take
  // the focus.
  expect(await focusedId(page)).toMatch(/^feed-clip-/);
});

it.each([APP_ALONE, '/'])('Keyboard: the focus moves to a new screen and back, at %s', async (path) => {
  const page = await app.open(path);
  await page.getByTestId('feed-stream-orla').press('Enter');
  const player = page.getByTestId('theatre-player-surface');
  // The focus may be on the surface or on anything around it, such as the whole screen. The body
  // is ruled out because it contains everything and counts as active when nothing else has the
  // focus.
  const isInTheatre = () =>
    player.evaluate(
      (element) => document.activeElement !== document.body && document.activeElement?.contains(element),
    );
  await expect.poll(isInTheatre).toBe(true);
  await page.goBack();
  await expect.poll(() => focusedId(page)).toBe('feed-stream-orla');
});

it('Keyboard: keeps the player’s controls up while they have the keyboard focus', async () => {
  const page = await app.open('/theatre/orla');
  // Installed before the reload, so that the app starts anew with its timers on the fake clock.
  // Timers that already ran would not follow runFor.
  await page.clock.install();
  await page.reload();
  await focusControl(page, 'player-controls-minimize');
  await page.keyboard.press('Tab');
  await page.clock.runFor(11_000);
  expect(await hasFocusIn(page, 'player-controls')).toBe(true);
  await page.getByTestId('player-controls-tap-layer').focus();
  // With the focus on the tap layer, 6 s are enough for the controls to leave the document, which
  // shows that the 11 s above would have removed them too, had the focus not kept them.
  await page.clock.runFor(6000);
  await page.getByTestId('player-controls').waitFor({ state: 'detached' });
});

it('Keyboard: returns from the player’s settings to their button, however long they were open', async () => {
  const page = await app.open('/theatre/orla');
  await page.clock.install();
  await page.reload();
  await focusControl(page, 'player-controls-settings');
  await page.keyboard.press('Enter');
  await page.getByTestId('playback-captions-settings').waitFor();
  // Longer than the 6 s after which the test above finds the controls gone, so the settings
  // outlast the time that an unfocused button would have.
  await page.clock.runFor(11_000);
  await page.keyboard.press('Escape');
  await page.clock.runFor(1000);
  await expect.poll(() => focusedId(page)).toBe('player-controls-settings');
});

it('Keyboard: moves from a card that was removed to "Undo", which waits', async () => {
  const page = await app.openAs('me');
  await page.getByTestId('feed-menu-orla').press('Enter');
  await page.getByTestId('feed-overflow-not-interested').press('Enter');
  await page.getByTestId('feed-feedback-submit').press('Enter');
  await expect.poll(() => page.locator(':focus').textContent()).toBe('Undo');
  // The key goes to whatever has the focus, so the card comes back only if that is really "Undo".
  await page.keyboard.press('Enter');
  await page.getByTestId('feed-stream-orla').waitFor();
});

it('Keyboard: a second Enter neither hides a prediction nor confirms it', async () => {
  app.service.control('perform', { scene: 'prediction', channel: 'orla', seconds: 600 });
  const page = await app.openAs('me', '/theatre/orla');
  // Presses Enter on a button, waits until the focus has left it, and presses Enter again without
  // choosing a target, so the second press hits whatever has taken the focus.
  const pressTwice = async (testID: string) => {
    await page.getByTestId(testID).press('Enter');
    // waitForFunction checks inside the page, by default at each animation frame, so the second
    // Enter follows the change closely.
    await page.waitForFunction((id) => document.activeElement?.getAttribute('data-testid') !== id, testID);
    await page.keyboard.press('Enter');
  };
  await pressTwice('highlight-community-prediction-open');
  await pressTwice('prediction-quick-0');
  await page.getByTestId('prediction-terms').waitFor();
  // Another Enter, now that the terms show, must not confirm either: one Tab later the button that
  // casts the prediction still has to be there.
  await page.keyboard.press('Enter');
  await page.keyboard.press('Tab');
  expect(await page.locator(':focus').textContent()).toBe('Cast Prediction');
});

it('Keyboard: makes the transcript one Tab stop, with its names on the arrow keys', async () => {
  const page = await openChat();
  // press() focuses the group before it sends the key. The first ArrowUp then goes to the newest
  // name, Noor, and the next one to Mira above it.
  await page.getByRole('group', { name: 'Chat messages' }).press('ArrowUp');
  await expect.poll(() => page.locator(':focus').textContent()).toBe('Noor');
  await page.keyboard.press('ArrowUp');
  await expect.poll(() => page.locator(':focus').textContent()).toBe('Mira');
  // One Tab leaves the transcript for the composer, although a name in the middle of it had the
  // focus.
  await page.keyboard.press('Tab');
  expect(await hasFocusIn(page, 'composer')).toBe(true);
});

it('Keyboard: chat goes on after Escape has closed the card of a tapped name', async () => {
  const page = await openChat();
  // The list reuses its rows, so the last one in the page needn't be the newest line.
  await page.getByTestId('chat-message-name').filter({ hasText: 'Noor' }).last().click();
  await page.getByTestId('chat-viewer-card-sheet').waitFor();
  await page.keyboard.press('Escape');
  await expect.poll(() => page.locator(':focus').textContent()).toBe('Noor');
  for (let line = 1; line <= 30; line++)
    app.service.control('chat-say', { channel: 'orla', login: 'noor', text: `goes on ${line}` });
  await page.getByText('goes on 30').waitFor();
  // count() doesn't wait, so it is read only after the last of the 30 lines has shown.
  expect(await page.getByTestId('chat-paused-footer').count()).toBe(0);
});

// The index is that of the expected match. Two ArrowDown reach index 1, not 2, because the first
// of them goes to match 0; ArrowUp goes straight to the last match, -1; Tab alone takes match 0.
it.each([
  [['Tab'], 0],
  [['ArrowDown', 'ArrowDown', 'Enter'], 1],
  [['ArrowUp', 'Tab'], -1],
])('Keyboard: accepts a suggestion with %j', async (keys, index) => {
  const page = await openChat();
  const field = page.getByTestId('composer-input');
  const matches = page.getByTestId('autocomplete-match');
  // The lines can come from the history, before the socket has told who is there.
  await expect
    .poll(async () => {
      // Each try empties the field and types the "@" again, so that the suggestions are made anew.
      // More than one is needed: with a single match, index 1 would not exist and -1 would be the
      // same as 0.
      await field.fill('');
      await field.pressSequentially('@');
      return matches.count();
    })
    .toBeGreaterThan(1);
  const name = (await matches.allTextContents()).at(index);
  for (const key of keys) await page.keyboard.press(key);
  expect(await field.inputValue()).toBe(`@${name?.replace('@', '')} `);
  expect(await focusedId(page)).toBe('composer-input');
});

it('Keyboard: Tab follows the order of reading in a category, and shows the header again on the way back', async () => {
  const page = await app.open('/category/small-talk');
  const card = page.getByTestId('category-live-card-tamsin-open');
  const tag = page.getByTestId('category-header-tag-tag-talk');
  await card.waitFor();
  // Records each stop on the way to the card, so that the order can be checked afterwards.
  const visited: (string | null | undefined)[] = [];
  await expect
    .poll(async () => {
      await page.keyboard.press('Tab');
      visited.push(await focusedId(page));
      return visited.at(-1);
    })
    .toBe('category-live-card-tamsin-open');
  expect(visited.slice(0, 2)).toEqual(['category-back-button', 'category-follow-button']);
  // The walk ended at the card, so a tab found among the stops was reached before it.
  expect(visited).toContain('browse-category-tabs-videos');

  await page.getByTestId('category-live-list').evaluate((list) => {
    list.scrollTop = 600;
  });
  // The y of a bounding box counts from the top of the viewport. Below 44 the tag counts as
  // scrolled away, above 44 as shown again.
  await expect.poll(async () => (await tag.boundingBox())?.y).toBeLessThan(44);
  await page.getByTestId('browse-category-tabs-live').focus();
  await page.keyboard.press('Shift+Tab');
  // With a string, toMatch looks for a substring, so any tag of the header will do.
  expect(await focusedId(page)).toMatch('category-header-tag-');
  await expect.poll(async () => (await tag.boundingBox())?.y).toBeGreaterThan(44);
});

it('Keyboard: moves the focus into a sheet, round in it, and back to its button', async () => {
  const page = await app.open();
  await page.getByTestId('feed-menu-orla').press('Enter');
  // The sheet itself takes it, so that a second Enter presses nothing.
  const share = page.getByTestId('feed-overflow-share');
  const isAroundFocus = (control: Element) =>
    document.activeElement !== document.body && Boolean(document.activeElement?.contains(control));
  await expect.poll(() => share.evaluate(isAroundFocus)).toBe(true);
  await page.keyboard.press('Tab');
  expect(await focusedId(page)).toBe('feed-overflow-share');
  // Share is the first stop and Cancel the last, so going back from Share has to wrap round to
  // Cancel, and the Tab after that wraps forward again.
  await page.keyboard.press('Shift+Tab');
  expect(await focusedId(page)).toBe('feed-overflow-cancel');
  await page.keyboard.press('Tab');
  expect(await focusedId(page)).toBe('feed-overflow-share');
  await page.keyboard.press('Escape');
  await expect.poll(() => focusedId(page)).toBe('feed-menu-orla');
});

it('Keyboard: typing presses no button of a sheet that a tap has opened', async () => {
  const page = await app.openAs('me', '/theatre/sable');
  await page.getByTestId('composer-closed').click();
  await expect.poll(() => focusedId(page)).toBe('chat-rules');
  // A space presses a focused button, so the text contains two. They have to leave the sheet as it
  // was, with "Accept" one Tab away.
  await page.keyboard.type('a b ');
  await page.keyboard.press('Tab');
  expect(await focusedId(page)).toBe('chat-rules-accept');
});

it('Keyboard: moves the focus to a sheet’s next page, and back to the row that opened it', async () => {
  const page = await app.open('/category/small-talk');
  await page.getByTestId('category-filter-button').press('Enter');
  await page.getByTestId('category-filter-languages').press('Enter');
  await expect.poll(() => focusedId(page)).toBe('category-filter-sheet-back');
  // The focus is on the back button of the second page, so this Enter returns to the first.
  await page.keyboard.press('Enter');
  await expect.poll(() => focusedId(page)).toBe('category-filter-languages');
});

it('Keyboard: tabs into the points tray, past the message field, and returns to its button', async () => {
  const page = await openChat();
  const button = page.getByTestId('chat-tray-button-points');
  await button.press('Enter');
  await page.getByTestId('reward-center-ftue-get-started').press('Enter');
  // The first time, the tray's code has yet to load.
  for (const _time of ['first', 'second']) {
    await expect.poll(() => hasFocusIn(page, 'channel-points-tray')).toBe(true);
    await page.keyboard.press('Tab');
    expect(await focusedId(page)).toBe('channel-points-header-options');
    await page.keyboard.press('Escape');
    await expect.poll(() => focusedId(page)).toBe('chat-tray-button-points');
    // Opens the tray again for the second round; after that round it simply stays open until the
    // test ends.
    await button.press('Enter');
  }
});

it.each([
  ['the vertical stage', '/theatre/juniper?hasPortraitRendition=true', 'support-subscribe'],
  ['the classic stage', '/theatre/orla', 'support-follow'],
])('Keyboard: keeps the focus beside a follow button that disappears: %s', async (_stage, path, next) => {
  // Set for both rows, true for Juniper's path and false for Orla's, so that neither inherits the
  // other's value.
  app.service.control('set-flags', { 'pemmaro-corvale': path.includes('hasPortraitRendition') });
  const page = await app.openAs('plain_jane', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(app.service.origin + path);
  await page.getByRole('button', { name: /^Follow (Juniper|Orla)$/ }).press('Enter');
  await expect.poll(() => focusedId(page)).toBe(next);
});

it('Keyboard: moves the focus into the stories when they unfold', async () => {
  const page = await app.openAs('me');
  await page.getByTestId('collapsed-stories-tap').press('Enter');
  await expect
    .poll(() =>
      page
        .getByTestId('stories-shelf')
        .evaluate(
          (shelf) => document.activeElement !== document.body && document.activeElement?.contains(shelf),
        ),
    )
    .toBe(true);
  await page.getByTestId('story-orla').waitFor();
  // Until now the focus may be on something around the shelf; the Tab has to lead into it.
  await page.keyboard.press('Tab');
  expect(await hasFocusIn(page, 'stories-shelf')).toBe(true);
});

it('Keyboard: leaves a story on Escape, for its button', async () => {
  const page = await app.openAs('me');
  await page.getByTestId('collapsed-stories-tap').press('Enter');
  await page.getByTestId('story-orla').press('Enter');
  await page.getByTestId('stories-progress-1').waitFor();
  await page.keyboard.press('Escape');
  await expect.poll(() => focusedId(page)).toBe('story-orla');
});
