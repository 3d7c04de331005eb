import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { TOKEN_KEY } from '../../browser/device/account';
import type { Service } from '../../service';
import { createWorld } from '../../service/world';
import { serveBuiltApp } from '../../tools/serve';
import { uploadAnalytics } from './analytics';
import { openBrowser, type SIZES } from './browser';
import { closeTestPages, keepPictures, openTestPage, receiveLateRequests } from './contexts';

/** The standalone app at its feed. "/" is the shell, which embeds the surfaces as a phone's host does. */
export const APP_ALONE = '/?surface=VexoraRN';

/** Phones part by random waits of up to half a minute. This one hardly waits, and its ids still differ. */
const DRAW_EARLY = '{ const draw = Math.random; Math.random = () => draw() / 50; }';

/** Many phones are minutes off. This one is ahead by more than the service allows for what is short, such as a timeout. */
const SET_CLOCK_AHEAD = `{
  const now = Date.now.bind(Date);
  Date.now = () => now() + 7 * 60_000;
  const construct = (date, args, type) => Reflect.construct(date, args.length ? args : [date.now()], type);
  Date = new Proxy(Date, { construct });
}`;

/**
 * A button ignores a tap right after its text has changed. One in a window that slides in can move away between press and
 * release; the window has a role once it has arrived. A test's click waits until then, as a viewer would: the browser driver
 * tries again while something else would get the click.
 */
const WAIT_FOR_SETTLED = `{
  const sheet = new CSSStyleSheet();
  const unsettled = '[data-settling], [data-settling] *, [aria-modal]:not([role]) *';
  sheet.replaceSync(unsettled + ' { pointer-events: none !important }');
  document.adoptedStyleSheets.push(sheet);
}`;

/**
 * Actions wait until a closing sheet has gone, and until a pager has arrived at its tab. By itself the browser driver tries
 * again at once, and each time scrolls the element to another place, which can take a pager to the next tab.
 */
const waitForMoves = (page: Page) =>
  page.addLocatorHandler(page.locator('[data-closing], [data-moving]').first(), async () => {});

const READ_LAG_MS = 300;

/**
 * A real service answers from copies of its data, which follow a change after a moment. So does this one, unless a test ends
 * that: `control('read-lag', { ms: 0 })`.
 */
const createLaggingWorld = () => createWorld({ readLagMs: READ_LAG_MS });

/** A page that loads anew doesn't know what was changed on it. No viewer reloads it before the service's answers do. */
function reloadAfterLag(page: Page): void {
  const reload = page.reload.bind(page);
  page.reload = async (options) => {
    await page.waitForTimeout(READ_LAG_MS);
    return reload(options);
  };
  const goto = page.goto.bind(page);
  page.goto = async (url, options) => {
    await page.waitForTimeout(READ_LAG_MS);
    return goto(url, options);
  };
}

let shared: Service | undefined;

/**
 * The service of a test worker, with a new world for each file. Its origin stays, and so do the scripts that the browser
 * has compiled.
 */
async function openService(): Promise<Service> {
  if (!shared) {
    shared = await serveBuiltApp({ port: 0, world: createLaggingWorld() });
    return shared;
  }
  const { flags } = shared.context;
  for (const name of Object.keys(flags)) delete flags[name];
  shared.control('start-over');
  return shared;
}

/**
 * One service for the tests of a file. Each test fails on an error that its pages threw. `folder` holds another build
 * than the release build.
 */
export function withApp(folder?: string) {
  const app = {} as {
    service: Service;
    browser: Browser;
    open(path?: string, size?: keyof typeof SIZES): Promise<Page>;
    /** Opens the app for somebody who has signed in before. Signing out lasts through a reload. */
    openAs(login: string, path?: string, size?: keyof typeof SIZES): Promise<Page>;
    /** Waits until a page listens to the push topic, given in part. It would miss an earlier push. */
    waitForListener(topic: string): Promise<void>;
    /** Uploads the page's queued analytics, and returns all received events of this name as JSON. */
    tracked(page: Page, name: string): Promise<string>;
  };
  const thrown: string[] = [];
  beforeAll(async () => {
    [app.service, app.browser] = await Promise.all([
      folder ? serveBuiltApp({ port: 0, folder, world: createLaggingWorld() }) : openService(),
      openBrowser(),
    ]);
    const open = async (path: string, size?: keyof typeof SIZES, stored?: Record<string, string>) => {
      const { origin } = app.service;
      const page = await openTestPage(app.browser, origin, size, stored);
      page.on('pageerror', (error) => thrown.push(error.stack || String(error)));
      await page.addInitScript(SET_CLOCK_AHEAD);
      await page.addInitScript(DRAW_EARLY);
      await page.addInitScript(WAIT_FOR_SETTLED);
      await waitForMoves(page);
      await page.goto(origin + path);
      reloadAfterLag(page);
      return page;
    };
    app.open = (path = APP_ALONE, size) => open(path, size);
    app.openAs = (login, path = APP_ALONE, size) => open(path, size, { [TOKEN_KEY]: `${login}-token` });
    app.waitForListener = (topic) =>
      expect.poll(() => JSON.stringify(app.service.control('push-listeners'))).toContain(topic);
    app.tracked = async (page, name) => {
      await uploadAnalytics(page);
      return JSON.stringify(app.service.control('records', { kind: 'analytics', name }));
    };
  });
  afterEach(async ({ task }) => {
    let errors: string[] = [];
    const hasFailed = task.result?.state === 'fail';
    try {
      if (hasFailed) await keepPictures(app.browser, task.name);
      await closeTestPages(app.browser, hasFailed);
      await receiveLateRequests(app.browser, app.service.origin);
    } finally {
      // A socket that closes late would pass for the next test's, a planned answer would meet the wrong request, and a raid
      // that still counts down would take the next test's viewer along.
      for (const name of [
        'push-lag',
        'push-drop',
        'chat-drop',
        'forget-answers',
        'media-clear',
        'finish-scenes',
      ])
        app.service.control(name);
      errors = thrown.splice(0);
    }
    expect(errors).toEqual([]);
  });
  afterAll(async () => {
    if (folder) await app.service?.close();
  });
  return app;
}
