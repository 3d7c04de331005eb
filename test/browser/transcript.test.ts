import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import type { ChatStore } from '#app/chat';
import type { Service } from '../../service';
import { openBrowser } from './browser';
import { serveBuiltPage } from './built-page';
import { closeTestPages, openTestPage } from './contexts';
import { succeeds } from './succeeds';

let service: Service;
let browser: Browser;
let page: Page;
const thrown: string[] = [];

beforeAll(async () => {
  [service, browser] = await Promise.all([serveBuiltPage('test/stage/chat.html'), openBrowser()]);
});
afterAll(() => service?.close());

beforeEach(async () => {
  page = await openTestPage(browser, service.origin);
  page.on('pageerror', (error) => thrown.push(String(error.stack)));
  await page.goto(`${service.origin}/test/stage/chat.html?keyboard&login=me&token=viewer-token`);
  await expect.poll(() => service.control('chat-readers', { channel: 'orla' })).toBe(1);
});
afterEach(async () => {
  await closeTestPages(browser);
  await expect.poll(() => service.control('chat-readers', { channel: 'orla' })).toBe(0);
  expect(thrown.splice(0)).toEqual([]);
});

const SPEAKERS = ['mira', 'ben', 'ada'];
let said = 0;
/** Lines of all heights, as people write them. */
function talk(lines: number): void {
  for (let line = 0; line < lines; line++) {
    said++;
    const text = `${said} ${'and so on '.repeat((said * 7) % 19)}`;
    service.control('chat-say', { channel: 'orla', login: SPEAKERS[said % 3], text });
  }
}

/** Where the rows on the screen are once a frame is painted, by their text, and how far the end is. */
const look = () =>
  page.evaluate(async () => {
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    const list = document.querySelector('[data-testid=chat-message-list]') as HTMLElement;
    const { top, bottom } = list.getBoundingClientRect();
    const rows = [...list.querySelectorAll('[data-testid=stage-line]')].map(
      (row) => [row.textContent ?? '', row.getBoundingClientRect().top] as const,
    );
    return {
      rows: Object.fromEntries(rows.filter(([, at]) => at > top - 400 && at < bottom)),
      toEnd: Math.round(list.scrollHeight - list.clientHeight - list.scrollTop),
    };
  });

async function scroll(by: number): Promise<void> {
  await page.mouse.move(200, 300);
  await page.mouse.wheel(0, by);
}

it('Transcript: follows the newest line, and holds the reader’s place while lines go on arriving', async () => {
  talk(1);
  await page.getByText(`: ${said} `).waitFor();
  // More than the store keeps, so that each new line pushes an old one out.
  talk(170);
  await page.getByText(`: ${said} `).waitFor();
  let before = await look();
  async function pauseAmidLines(): Promise<boolean> {
    await expect.poll(async () => (await look()).toEnd).toBe(0);
    before = await look();
    // The pause finds lines that wait to be shown: they come in at the end, and others leave at the top.
    await page.evaluate(() => {
      const { chatStore } = globalThis as unknown as { chatStore: ChatStore };
      for (let line = 0; line < 12; line++) chatStore.getState().pushNotice(`Notice ${line}`);
      // A wheel that turns in this very moment.
      const list = document.querySelector('[data-testid=chat-message-list]');
      list?.dispatchEvent(new WheelEvent('wheel', { deltaY: -300, bubbles: true, cancelable: true }));
      list?.scrollBy(0, -300);
    });
    return succeeds(page.getByTestId('chat-paused-footer').waitFor({ timeout: 5000 }));
  }
  // On a busy page, the scroll can come too late to belong to this single turn of the wheel.
  await expect.poll(pauseAmidLines).toBe(true);
  const held = await look();
  const kept = Object.keys(before.rows).filter((text) => text in held.rows);
  expect(kept.length).toBeGreaterThan(3);
  // The browser scrolls by whole pixels, but the list estimates heights in eighths.
  for (const text of kept) {
    expect(Math.abs((held.rows[text] as number) - (before.rows[text] as number) - 300)).toBeLessThan(1);
  }

  const chatter = setInterval(() => talk(3), 60);
  try {
    for (let frame = 0; frame < 60; frame++) expect(await look()).toEqual(held);
    await page.getByTestId('chat-paused-footer').click();
    await page.getByTestId('chat-paused-footer').waitFor({ state: 'detached' });
    for (let frame = 0; frame < 60; frame++) expect((await look()).toEnd).toBe(0);

    await scroll(-300);
    await page.getByTestId('chat-paused-footer').waitFor();
    await scroll(5000);
    await page.getByTestId('chat-paused-footer').waitFor({ state: 'detached' });
    await expect.poll(async () => (await look()).toEnd).toBe(0);
  } finally {
    clearInterval(chatter);
  }
});

it.each([1, 2, 3])('Transcript: opens at its end, with a new line after %d frames', async (frames) => {
  talk(60);
  await page.getByText(`: ${said} `).waitFor();
  await page.getByText('Hide').click();
  await page.getByTestId('chat-message-list').waitFor({ state: 'detached' });
  const toEnd = await page.evaluate(async (frames) => {
    const { chatStore } = globalThis as unknown as { chatStore: ChatStore };
    const findList = () => document.querySelector<HTMLElement>('[data-testid=chat-message-list]');
    const nextFrame = () => new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    [...document.querySelectorAll('button')].find((button) => button.textContent === 'Hide')?.click();
    for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
    chatStore.getState().pushNotice('Just after mount. '.repeat(10));
    // Flushes the store.
    chatStore.getState().setChatHidden(false);
    const distances: number[] = [];
    for (let frame = 1; frame <= 60; frame++) {
      await nextFrame();
      const list = findList() as HTMLElement;
      const row = list.querySelector('[data-testid=stage-line]');
      if (row?.checkVisibility({ opacityProperty: true })) {
        distances.push(Math.round(list.scrollHeight - list.clientHeight - list.scrollTop));
      }
    }
    return distances;
  }, frames);
  expect(new Set(toEnd)).toEqual(new Set([0]));
});

it('Transcript: shows a link left to right after a direction override', async () => {
  service.control('chat-say', { channel: 'orla', login: 'mira', text: 'see \u202eevil.test/#moc.elpmaxe' });
  const [first = 0, last = 0] = await page.getByTestId('chat-link').evaluate(({ firstChild }) =>
    [0, 21].map((at) => {
      const range = document.createRange();
      range.setStart(firstChild as Node, at);
      range.setEnd(firstChild as Node, at + 1);
      return range.getBoundingClientRect().left;
    }),
  );
  expect(first).toBeLessThan(last);
});

it('Transcript: stops for a finger that scrolls up, and goes on when it comes back', async () => {
  talk(60);
  await expect.poll(async () => Object.keys((await look()).rows).length).toBeGreaterThan(5);
  const touch = await page.context().newCDPSession(page);
  const move = (type: 'touchStart' | 'touchMove', y: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 200, y }] });
  async function swipe(from: number, to: number): Promise<void> {
    await move('touchStart', from);
    for (let step = 1; step <= 10; step++) await move('touchMove', from + ((to - from) * step) / 10);
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
  const chatter = setInterval(() => talk(2), 60);
  try {
    await swipe(200, 500);
    await page.getByTestId('chat-paused-footer').waitFor();
    const isLive = async () => (await page.getByTestId('chat-paused-footer').count()) === 0;
    for (let swipes = 0; swipes < 9 && !(await isLive()); swipes++) await swipe(600, 50);
    await expect.poll(async () => (await look()).toEnd).toBe(0);
  } finally {
    clearInterval(chatter);
  }
});

it('Transcript: swaps the keyboard and a tray without moving the composer', async () => {
  const composer = page.getByTestId('composer');
  const top = async () => (await composer.boundingBox())?.y;
  const field = page.getByPlaceholder('Say something');
  await field.waitFor();
  const atRest = await top();
  await field.click();
  await expect.poll(top).toBe((atRest as number) - 280);
  const raised = await top();
  for (const place of [page.getByText('Tray'), field, page.getByText('Tray')]) {
    await place.click();
    const until = Date.now() + 500;
    while (Date.now() < until) expect(await top()).toBe(raised);
  }
  await page.getByText('Tray').click();
  await expect.poll(top).toBe(atRest);
});

it('Transcript: holds still while a part of a line has the keyboard’s focus', async () => {
  talk(1);
  service.control('chat-say', { channel: 'orla', login: 'mira', text: 'look at a.tv' });
  const link = page.getByRole('link', { name: 'a.tv' });
  await link.waitFor();
  await page.getByTestId('chat-message-list-reader-observer').focus();
  await page.keyboard.press('ArrowUp');
  // More than the store keeps of a chat that goes on.
  talk(170);
  const countLines = () =>
    page.evaluate(
      () => (globalThis as unknown as { chatStore: ChatStore }).chatStore.getState().lines.length,
    );
  await expect.poll(countLines).toBeGreaterThan(150);
  expect(await link.evaluate((element) => element === document.activeElement)).toBe(true);
});

it('Transcript: sends over GraphQL, and says why a message was dropped', async () => {
  const field = page.getByPlaceholder('Say something');
  await field.fill('hello Grinny');
  await field.press('Enter');
  await page.getByText('hello Grinny').waitFor();
  service.control('chat-mode', { channel: 'orla', command: 'slow', argument: '30' });
  await page.getByText('now in slow mode').waitFor();
  await field.fill('and again');
  await field.press('Enter');
  await page.getByText('Slow mode is on. Please wait').waitFor();
  service.control('chat-mode', { channel: 'orla', command: 'slowoff' });
});

it('Transcript: shows the chat history on entering', async () => {
  talk(3);
  const last = page.getByText(`: ${said} `);
  await last.waitFor();
  await page.reload();
  await last.waitFor();
});

it('Transcript: fades rows toward the top, while lines arrive and while the viewer scrolls', async () => {
  const length = 200;
  await page.goto(`${service.origin}/test/stage/chat.html?fade=${length}`);
  await expect.poll(() => service.control('chat-readers', { channel: 'orla' })).toBe(1);
  const worstRow = () =>
    page.evaluate((length) => {
      const list = document.querySelector('[data-testid=chat-message-list]') as HTMLElement;
      const { top: listTop, bottom: listBottom } = list.getBoundingClientRect();
      const errors = [...list.querySelectorAll('[data-testid=chat-message-row-top-fade]')].flatMap((row) => {
        const { top, bottom } = row.getBoundingClientRect();
        if (bottom <= listTop || top >= listBottom) return [];
        const middle = (Math.max(top, listTop) + bottom) / 2 - listTop;
        return [Math.abs(Number(getComputedStyle(row).opacity) - 0.02 - 0.98 * Math.min(1, middle / length))];
      });
      return errors.length > 5 ? Math.max(...errors) : Number.NaN;
    }, length);
  for (const lines of [60, 3]) {
    talk(lines);
    await page.getByText(`: ${said} `).waitFor();
    await expect.poll(worstRow).toBeLessThan(0.01);
  }
  for (const toEnd of [130, 630]) {
    await scroll((await look()).toEnd - toEnd);
    await expect.poll(async () => (await look()).toEnd).toBe(toEnd);
    await expect.poll(worstRow).toBeLessThan(0.01);
  }
});
