/*
 * Measures whether the theatre leaves room for chat and the composer on many screen sizes while
 * banners, callouts and events compete for the space. One group of tests fills the theatre with
 * `openBusyTheatre`, and `expectRoom` judges it through `look`. The other opens a phone with a
 * keyboard through `openForTyping`, fills in a long text, and `expectSendButton` judges it through
 * `measureSendButton`. Both resize one open page, so the layout has to adapt without a reload. The
 * device's settings lie in session storage and are written before the theatre loads, which is why
 * both openers visit another page first.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { VIEWER_ID } from '../../service/world/people';
import { withApp } from './app';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

/** Opens a theatre in which everything that can stand between the video and the composer wants to show. */
async function openBusyTheatre(channel: string, hasLargeText: boolean): Promise<Page> {
  const { control } = app.service;
  control('set-flags', { pemmaro_promo_banners: 'treatment', 'pemmaro-corvale': true });
  control('leaderboards', { channel });
  control('queue', { channel });
  // Session storage belongs to an origin, so some page of the app has to be open before the
  // settings can be written. The `goto` below then loads the theatre with them.
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.evaluate((device) => sessionStorage.setItem('device', device), JSON.stringify({ hasLargeText }));
  await page.goto(`${app.service.origin}/theatre/${channel}?hasPortraitRendition=true`);
  await page.getByTestId('composer').waitFor();
  // The scene and the callout are sent only once the app listens and reads chat, since it could
  // miss what comes earlier.
  await app.waitForListener('user-private-callouts');
  await expect.poll(() => control('chat-readers', { channel })).toBe(1);
  control('perform', { scene: 'zelvane', channel });
  control('callout', { viewer: 'me' });
  // Twelve lines are more than the largest number asked for in `SIZES`, and give `look` rows to
  // measure.
  for (let line = 0; line < 12; line++) control('chat-say', { channel, login: 'mira', text: `line ${line}` });
  await page.getByTestId('generic-callout-close').waitFor();
  return page;
}

/** How many of the transcript's lines are in view, and how many points of the composer something lies over. */
const look = (page: Page) =>
  page.evaluate(() => {
    const find = (testID: string) => document.querySelector(`[data-testid="${testID}"]`) as HTMLElement;
    const composer = find('composer');
    const { left, right, top, bottom, width, height } = composer.getBoundingClientRect();
    // Five places across times three down make 15 points. On a composer 300 wide they lie 6, 75,
    // 150, 225 and 294 from its left edge, so the ends are tested without touching the border.
    const points = [0.02, 0.25, 0.5, 0.75, 0.98].flatMap((across) =>
      [0.1, 0.5, 0.9].map((down) => [left + across * width, top + down * height] as const),
    );
    // The topmost element at the point has to be the composer or something within it. A point
    // outside the window has no element and counts as covered.
    const isFree = ([x, y]: readonly [number, number]) => composer.contains(document.elementFromPoint(x, y));
    const list = find('chat-message-list-container').getBoundingClientRect();
    const rows = [...document.querySelectorAll('[data-testid="chat-message"]')].map(
      (row) => row.clientHeight,
    );
    // This is a capacity, not a count of what shows: a list 130 high with a shortest row of 24 has
    // room for 5 lines. Without any rows the minimum is Infinity, and the result 0.
    return {
      lines: Math.floor(list.height / Math.min(...rows)),
      covered: points.filter((point) => !isFree(point)).length,
      isWhole: left >= 0 && right <= innerWidth && bottom <= innerHeight,
    };
  });

/** Each size with the least number of lines, and that of lines with large text. */
const SIZES = [
  [320, 568, 3, 2],
  [390, 844, 5, 3],
  [844, 390, 2, 2],
] as const;

/**
 * Goes through the sizes on the same page, and names the size in a failure. The caller says
 * whether the text is large, which only picks the column of least lines and doesn't change the
 * page.
 */
async function expectRoom(
  page: Page,
  channel: string,
  sizes: readonly (typeof SIZES)[number][],
  hasLargeText = false,
): Promise<void> {
  const countLines = async () => {
    // The shortest row in view is the measure, and others' cheers push it out.
    app.service.control('chat-say', { channel, login: 'mira', text: 'hi' });
    return (await look(page)).lines;
  };
  for (const [width, height, lines, largeLines] of sizes) {
    await page.setViewportSize({ width, height });
    const message = `${width} × ${height}`;
    // Polled, because the layout needs a moment after a resize. Lines are counted only once the
    // composer is whole and free.
    await expect.poll(() => look(page), { message }).toMatchObject({ covered: 0, isWhole: true });
    await expect.poll(countLines, { message }).toBeGreaterThanOrEqual(hasLargeText ? largeLines : lines);
  }
}

it.each([
  ['classic', 'orla', false],
  ['classic', 'orla', true],
  ['vertical', 'juniper', false],
  ['vertical', 'juniper', true],
])(
  'Theatre’s room: with everything on, the %s stage of %s keeps the composer free and chat readable (large text: %s)',
  async (_stage, channel, hasLargeText) => {
    await expectRoom(await openBusyTheatre(channel, hasLargeText), channel, SIZES, hasLargeText);
  },
);

it('Theatre’s room: an expanded highlight leaves the composer and chat’s last lines free', async () => {
  const page = await openBusyTheatre('orla', false);
  // The callout is closed first, so that the highlight is what takes the room.
  await page.getByTestId('generic-callout-close').click();
  await page.getByTestId('highlight-chrome-toggle').click();
  // The slice keeps the two upright sizes, 320 × 568 and 390 × 844. Nothing is asked of an
  // expanded highlight sideways.
  await expectRoom(page, 'orla', SIZES.slice(0, 2));
});

/** The last but one is half of a split screen. The last has room for all events, whatever the text's size. */
const TYPING_SIZES = [
  [320, 568],
  [360, 640],
  [375, 667],
  [568, 320],
  [844, 390],
  [390, 430],
  [390, 844],
] as const;

/** How many points of room the send button has above the keyboard, or null while either is missing or something covers the text. */
const measureSendButton = (page: Page) =>
  page.evaluate(() => {
    const boxOf = (element?: Element | null) => element?.getBoundingClientRect();
    const field = document.querySelector('[data-testid="composer-input"]');
    const button = boxOf(document.querySelector('[data-testid="composer-send"]'));
    // The keyboard is a plain element directly under the body, known only by its text. While it is
    // away there is no top to measure from, and the result is null.
    const keys = [...document.querySelectorAll('body > div')].find((div) => div.textContent === 'Keyboard');
    const text = boxOf(field);
    const top = boxOf(keys)?.top;
    if (!button || !text || !top) return null;
    // Two points halfway across, 2 inside the upper and lower edge, have to hit the field itself.
    // Something that covers just one of them is enough for null.
    const isFree = [text.top + 2, text.bottom - 2].every(
      (y) => document.elementFromPoint(text.left + text.width / 2, y) === field,
    );
    // With the keyboard's top at 300, a button that ends at 292 gives 8, and one that ends at 310
    // gives -10, which means it is partly hidden.
    return isFree ? top - button.bottom : null;
  });

/**
 * Eight times 29 characters make 232, so the field has to grow on a narrow screen.
 */
const TEXT = 'A text that takes many lines '.repeat(8);

/** Opens a channel whose chat rules the viewer has accepted, on a phone whose keyboard takes room. */
async function openForTyping(path: string, channel: string, hasLargeText: boolean): Promise<Page> {
  const { control } = app.service;
  // Slow mode, a raid or an ad of 600 seconds from the case before would take room here too, so
  // this comes before anything is set up.
  control('start-over');
  control('set-flags', { 'pemmaro-corvale': channel === 'juniper' });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  const device = JSON.stringify({ hasLargeText, hasKeyboard: true });
  await page.evaluate((stored) => sessionStorage.setItem('device', stored), device);
  // Rules that load late would close the field in the middle of the test.
  const accepted = JSON.stringify([`${VIEWER_ID}:${channel}`]);
  // Stored for this viewer and channel together, and before the theatre loads, so that the rules
  // count as accepted from the start.
  await page.evaluate((stored) => localStorage.setItem('values/acceptedChatRules', stored), accepted);
  await page.goto(app.service.origin + path);
  await page.getByTestId('composer').waitFor();
  await expect.poll(() => control('chat-readers', { channel })).toBe(1);
  return page;
}

async function expectSendButton(page: Page, situation: string): Promise<void> {
  for (const [width, height] of TYPING_SIZES) {
    await page.setViewportSize({ width, height });
    const message = `${width} × ${height}, ${situation}`;
    // Starts anew for each size, so that a value from the size before can't pass for rest.
    let last: number | null = null;
    const measureAtRest = async () => {
      // A rotation takes the keyboard away.
      await page.getByTestId('composer-input').focus();
      const room = await measureSendButton(page);
      // Only a value measured twice in a row counts, because the layout may still be moving:
      // readings of -40, 8, 8 give null, null, 8. Null fails the comparison below, and the poll
      // goes on.
      const isAtRest = room === last;
      last = room;
      return isAtRest ? room : null;
    };
    await expect.poll(measureAtRest, { message }).toBeGreaterThanOrEqual(0);
  }
}

it.each([
  ['a theatre', '/theatre/pax', false, ['raid']],
  ['a theatre, large text', '/theatre/pax', true, ['raid']],
  ['a theatre with an ad', '/theatre/pax', false, ['ad', 'raid']],
  ['a vertical stage', '/theatre/juniper?hasPortraitRendition=true', false, ['raid']],
  ['a vertical stage, large text', '/theatre/juniper?hasPortraitRendition=true', true, ['raid']],
  ['the moderators’ chat', '/mod/907', false, []],
])('Theatre’s room: a text of five lines keeps its send button above the keyboard: %s', async (...row) => {
  const [, path, hasLargeText, events] = row;
  const { control } = app.service;
  // The channel is read from the path: '/theatre/pax' gives pax, while '/mod/907' names neither
  // and falls back to marlow.
  const channel = /pax|juniper/.exec(path)?.[0] ?? 'marlow';
  const page = await openForTyping(path, channel, hasLargeText);
  if (events.includes('ad')) {
    // Before chat shows, or while the phone turns, the app would miss it.
    control('display-ad', { channel, seconds: 600 });
    await page.getByTestId('sda-creative').waitFor();
  }
  // Filled in once and never again, so the field has to keep the text through the resizes and
  // events that follow.
  await page.getByTestId('composer-input').fill(TEXT);
  await expectSendButton(page, 'before slow mode');
  control('chat-mode', { channel, command: 'slow', argument: '30' });
  if (events.includes('raid')) {
    // As with the ad, a raid that starts before the app listens would not show, and the sizes
    // would be measured without it.
    await app.waitForListener('raid');
    control('play', { event: 'raid-start', channel });
    // Several elements can match the pattern, some of them hidden, so the first visible one is
    // taken as the sign.
    await page.getByTestId(/raid/).filter({ visible: true }).first().waitFor();
  }
  // The second round starts over at the smallest size, now with slow mode and whatever events the
  // case lists.
  await expectSendButton(page, 'slow mode and all events');
});

it.each([
  ['a reward', false],
  ['a reward', true],
  ['a resubscription', false],
  ['a resubscription', true],
])(
  'Theatre’s room: the message of %s keeps its send button above the keyboard (large text: %s)',
  async (what, hasLargeText) => {
    const { control } = app.service;
    const page = await openForTyping('/theatre/pax', 'pax', hasLargeText);
    if (what === 'a reward') {
      // The balance is set before the tray opens, so that the viewer can afford the reward. The
      // introduction has to be passed to reach the list.
      control('points', { channel: 'pax', balance: 9000 });
      await page.getByTestId('chat-tray-button-points').click();
      await page.getByTestId('reward-center-ftue-get-started').click();
      await page.getByRole('button', { name: 'Highlight My Message' }).click();
      await page.getByTestId('custom-reward-composer').waitFor();
    } else {
      control('resub', { channel: 'pax' });
      await page.getByTestId('share-resub-callout').getByRole('button', { name: 'Share' }).click();
      await page.getByTestId('resub-share-tray').waitFor();
    }
    // Both ways end in a field with the same test id as the normal composer, so the same
    // measurement serves them.
    await page.getByTestId('composer-input').fill(TEXT);
    await expectSendButton(page, what);
  },
);

it('Theatre’s room: sideways with large text, the thanks for a gift leave the composer free', async () => {
  const page = await openForTyping('/theatre/orla', 'orla', true);
  // The phone is turned before the gift, so the callout comes up in the low layout, where it has
  // the least room.
  await page.setViewportSize({ width: 568, height: 320 });
  app.service.control('gift-sub', { channel: 'orla' });
  await page.getByTestId('chat-private-callout-thank-sub-gifter').waitFor();
  // Only the composer is judged here. The number of chat lines is left open.
  await expect.poll(() => look(page)).toMatchObject({ covered: 0, isWhole: true });
});
