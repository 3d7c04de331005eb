/*
 * Plays out on portal pages what a finger meets there: questions that must fit a small screen,
 * controls that change just as they are tapped, and a slider on a page that scrolls. Two tables,
 * `QUESTIONS` and `CHANGES`, hold a path and the steps that lead to the moment of interest, and
 * `it.each` turns their entries into tests. Each test logs in through `openTabAs`; the table tests
 * do so on `/appeals` and load their own path once the screen size is set. Changes from outside
 * the page come through `app.service.control`, after the page has begun to listen for them.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import german from '../../locales/pages/de.json';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { openTabAs } from './portal-tab';

const app = withApp();

const named = (login: string) => requireUser(app.service.context.world, login);
/**
 * Without `exact`, Playwright matches any part of a name in any case, so "Ban" could find other
 * buttons as well.
 */
const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });

/**
 * The `chat-ban` events below name this same channel and chatter, so they concern the page that is
 * open.
 */
const LOGS = '/wv/moderation/mod-logs?channel=marlow&user=ben';
const SETTINGS = '/wv/moderation/settings?channel=marlow';

/** What opens a question or a menu, on German pages. */
const QUESTIONS: Record<string, [login: string, path: string, open: (page: Page) => Promise<unknown>]> = {
  'to ban': ['me', LOGS, (page) => button(page, german['ModLogsSanctions: Ban']).click()],
  'in a menu': ['me', LOGS, (page) => button(page, german['ModLogs: More options']).click()],
  'to block': [
    'me',
    '/wv/report?channel-login=orla&contentType=USER_REPORT',
    async (page) => {
      await page.getByText('Impersonation').click();
      await button(page, german['ReportForm: Send report']).click();
      // The German text is a template, so the name is put in by hand to get the label that the
      // button really has.
      await button(page, german['ReportSent: Block {name}'].replace('{name}', 'Orla')).click();
    },
  ],
  'about a violation': [
    'marlow',
    SETTINGS,
    async (page) => {
      await page.getByRole('slider').waitFor();
      // The event is played once. If the page weren't listening yet, it would miss the event and
      // no question would open.
      await app.waitForListener(named('marlow').id);
      app.service.control('play', { event: 'channel-suspended', channel: 'marlow' });
    },
  ],
};

// Each question is asked on a small upright screen and on a low, wide one: four questions make
// eight tests.
it.each(
  Object.entries(QUESTIONS).flatMap(([question, steps]) => [
    { question, steps, width: 320, height: 568 },
    { question, steps, width: 844, height: 390 },
  ]),
)(
  'Portal pages: a question $question shows its buttons at $width × $height with large text',
  async ({ steps, width, height }) => {
    const [login, path, open] = steps;
    const page = await openTabAs(app, login, '/appeals');
    // The language and the size are set before the real path loads, so the page is laid out with
    // them from the start.
    await page.context().addCookies([{ name: 'language', value: 'de', url: app.service.origin }]);
    await page.setViewportSize({ width, height });
    await page.goto(app.service.origin + path);
    // Turns a root size of 16px into 20px, and whatever is measured in rem grows with it. Loading
    // a page drops added styles, so this comes after `goto`.
    await page.addStyleTag({ content: 'html { font-size: 125% }' });
    await open(page);
    const choices = page.locator('[role="dialog"], [role="menu"]').locator('button, a');
    // An empty list would pass the check below at once, so at least one choice has to be there
    // first.
    await choices.first().waitFor();
    // Polls because a dialog or menu may still be moving into place. The result holds the texts of
    // the choices that stick out, so a failure names them: with an `innerHeight` of 390, a button
    // that ends at 400 is listed.
    await expect
      .poll(() =>
        choices.evaluateAll((all) =>
          all.flatMap((choice) => {
            const { left, right, top, bottom } = choice.getBoundingClientRect();
            const isInView = left >= 0 && right <= innerWidth && top >= 0 && bottom <= innerHeight;
            return isInView ? [] : choice.textContent;
          }),
        ),
      )
      .toEqual([]);
  },
);

/**
 * Presses a control, or lets `act` change the page, and returns what another tap in the same place would press, as soon as
 * the viewer could see the change.
 */
async function pressedNext(control: Locator, act?: () => unknown): Promise<string | null> {
  // Waits until the control takes taps itself.
  await control.click({ trial: true });
  // Watches from here on, so that no change is missed.
  const watch = await control.evaluateHandle((element: HTMLElement, isPressed) => {
    // Measured before the press, so that `find` keeps looking at the spot where the control stood,
    // even when the control has moved or gone.
    const { left, top, width, height } = element.getBoundingClientRect();
    const find = () =>
      document
        .elementFromPoint(left + width / 2, top + height / 2)
        ?.closest<HTMLElement>('button, a, label, [role="option"], .js-modal-backdrop');
    // A frame callback runs just before the browser paints, and the timeout set in it runs
    // afterwards, so this resolves once the frame has been drawn.
    const paint = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    // A control can stay the same element and change its meaning, as when "Accept" becomes another
    // word, so the text is compared too.
    const label = element.textContent;
    async function findNext(): Promise<string | null> {
      while (find() === element && element.textContent === label) await paint();
      // The loop ends when the page has changed, which may be before the change is drawn. One more
      // frame makes it visible.
      await paint();
      const found = find();
      return found ? found.ariaLabel || found.textContent : null;
    }
    // Pressed from inside the page, in the same step that starts the watch, so no change slips
    // through between two calls from the test.
    if (isPressed) element.click();
    // The promise is wrapped in an object because `evaluateHandle` would wait for a bare one, and
    // `act` could then never run to bring about the change.
    return { next: findNext() };
  }, !act);
  act?.();
  return watch.evaluate(({ next }) => next);
}

const requestOf = (page: Page, name: string) => page.getByRole('group', { name, exact: true }).last();

/** What changes the page under a finger. */
const CHANGES: Record<
  string,
  [path: string, find: (page: Page) => Locator | Promise<Locator>, act?: () => unknown]
> = {
  'a request is accepted': [SETTINGS, (page) => button(requestOf(page, 'Juniper'), 'Accept')],
  'a request is cancelled': [SETTINGS, (page) => button(requestOf(page, 'Pax'), 'Cancel')],
  'a channel is chosen': [
    SETTINGS,
    async (page) => {
      // The option exists only once something is typed, which is why `find` may be asynchronous.
      await page.getByPlaceholder('Ask another channel').fill('kofi');
      return page.getByRole('option', { name: 'Kofi' });
    },
  ],
  'a ban is asked about': [LOGS, (page) => button(page, 'Ban')],
  'another moderator times the chatter out': [
    LOGS,
    async (page) => {
      await app.waitForListener('moderation-actions-v1');
      return button(page, 'Delete message').nth(1);
    },
    () => app.service.control('chat-ban', { channel: 'marlow', login: 'ben', seconds: 60 }),
  ],
};

it.each(Object.entries(CHANGES))('Portal pages: a tap presses nothing new when %s', async (_, change) => {
  // Without an `act`, `pressedNext` presses the control itself. With one, the control is left
  // alone and the service changes the page.
  const [path, find, act] = change;
  const page = await openTabAs(app, 'me', '/appeals');
  // Tall enough for the whole page: scrolling is the viewer's own change.
  await page.setViewportSize({ width: 390, height: 3000 });
  await page.goto(app.service.origin + path);
  // Null means that the spot now holds nothing that a tap would press.
  expect(await pressedNext(await find(page), act)).toBeNull();
});

it('Portal pages: a button takes a tap though its count has just grown', async () => {
  const page = await openTabAs(app, 'me', LOGS);
  await app.waitForListener('moderation-actions-v1');
  // Entries that load later wouldn't count as new.
  await button(page, 'Delete message').first().waitFor();
  const timeOut = () => app.service.control('chat-ban', { channel: 'marlow', login: 'ben', seconds: 60 });
  // The first time-out brings up the button with a count of 1. The second, passed as `act`, raises
  // it to 2 on a button that must still take the tap.
  timeOut();
  await page.getByText('Timed out until').waitFor();
  expect(await pressedNext(button(page, 'Show 1 new entry'), timeOut)).toBe('Show 2 new entries');
});

it('a finger that scrolls the page over a slider changes nothing, but a tap and a sideways drag do', async () => {
  const page = await openTabAs(app, 'me', SETTINGS);
  const slider = page.getByRole('slider');
  // Playwright's own touchscreen can only tap, so moves are sent through the DevTools protocol.
  const touches = await page.context().newCDPSession(page);
  /** Touches the slider's end, moves the finger and lifts it. */
  const swipe = async (dx: number, dy: number) => {
    // Waits until the slider stands still and takes touches: the sections above it load by themselves.
    await slider.click({ trial: true });
    const box = await slider.boundingBox();
    // Starts 15px in from the right end: on a slider at x 20 that is 300 wide, the finger lands at
    // 305.
    const [x, y] = [(box?.x ?? 0) + (box?.width ?? 0) - 15, (box?.y ?? 0) + 20];
    const send = (
      type: 'touchStart' | 'touchMove' | 'touchEnd',
      ...touchPoints: { x: number; y: number }[]
    ) => touches.send('Input.dispatchTouchEvent', { type, touchPoints });
    await send('touchStart', { x, y });
    // Moves in five steps, as a finger would: a `dx` of -80 passes -16, -32, -48 and -64. With no
    // distance at all, no move is sent and the touch stays a tap.
    for (const share of [0.2, 0.4, 0.6, 0.8, 1]) {
      if (dx || dy) await send('touchMove', { x: x + dx * share, y: y + dy * share });
    }
    await send('touchEnd');
  };
  const saved = () => named('marlow').chatSettings;

  await swipe(0, 0);
  await expect.poll(saved).toMatchObject({ vodederLevel: 4 });
  await swipe(-80, 0);
  await expect.poll(saved).toMatchObject({ vodederLevel: 3 });
  // Starts where a tap has just set 4, so if the scroll were taken for a tap, the value would
  // leave 3.
  await swipe(0, -150);
  expect(await slider.inputValue()).toBe('3');
  expect(saved()).toMatchObject({ vodederLevel: 3 });
});
