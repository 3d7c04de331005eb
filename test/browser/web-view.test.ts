/*
 * Checks the web view on a stage page of its own, in a real browser with made-up documents.
 * `openStage` answers the view's requests with a given body and status, and collects the addresses
 * that would have left for another site. What a document posts appears as lines in the stage's
 * list of messages, and `expectMessages` compares that whole list, so an unexpected line fails
 * too. The browser and the service are shared by all tests, while the pages are closed after each.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { Service } from '../../service';
import { WEB_VIEW_PRELUDE } from '../../service/domains/web-view';
import { openBrowser, openPage } from './browser';
import { serveBuiltPage } from './built-page';
import { closeTestPages } from './contexts';

const STAGE = 'test/stage/portal.html';

/**
 * Each link or button leaves the document in another way: to another site, to another scheme, to
 * its own next page, by script or through the history. The first `post` runs on each load, so a
 * second "signed in" line means that a new document was loaded with the script in place.
 */
const PAGE = `<!doctype html>${WEB_VIEW_PRELUDE}<script>
const post = (text) => ReactNativeWebView.postMessage(text);
post('signed in: ' + document.cookie.includes('me-token'));
addEventListener('portal-bridge', ({ detail }) => post('got ' + detail.eventName));
addEventListener('popstate', () => post('back at ' + location.search));
</script>
<a href="https://help.example/rules">Rules</a> <a href="intent://scan">Other scheme</a> <a href="?step=2">Next</a>
<a href="/elsewhere" onclick="event.preventDefault(); post('handled')">Handled</a>
<button onclick="location.href = 'https://help.example/script'">Script</button>
<button onclick="history.pushState(null, '', '?pushed'); history.back()">Push and back</button>`;

let service: Service;
let browser: Browser;
beforeAll(async () => {
  [service, browser] = await Promise.all([serveBuiltPage(STAGE), openBrowser()]);
});
afterEach(() => closeTestPages(browser));
// The service is undefined if starting it failed, and the clean-up shouldn't hide that error
// behind one of its own.
afterAll(() => service?.close());

async function openStage(query: Record<string, string>, response = { status: 200, body: PAGE }) {
  const page = await openPage(browser, 'portrait', 1);
  await page.route(`${service.origin}/wv/**`, (route) =>
    route.fulfill({ ...response, contentType: 'text/html' }),
  );
  const opened: string[] = [];
  // Set on the context and not on the page, so that it also catches requests of a new tab that a
  // link opens. The returned array goes on filling after this function has returned.
  await page.context().route('https://help.example/**', (route) => {
    opened.push(route.request().url());
    return route.fulfill({ body: '' });
  });
  await page.goto(`${service.origin}/${STAGE}?${new URLSearchParams(query)}`);
  return { page, frame: page.frameLocator('iframe'), opened };
}

const expectMessages = (page: Page, lines: string[]) =>
  expect.poll(() => page.getByTestId('messages').textContent()).toBe(lines.join('\n'));

it("Web view: runs the app's script before each document, and leaves the tab's history alone", async () => {
  const { page, frame, opened } = await openStage({ path: '/wv/fixture' });
  // Taken once the stage has loaded and compared at the very end, so none of the steps in the view
  // may add an entry to the tab's history.
  const historyLength = await page.evaluate(() => history.length);
  for (const text of ['Rules', 'Other scheme', 'Script', 'Handled', 'Push and back']) {
    await frame.getByText(text).click();
  }
  // Going back returns to the address without `?pushed`, which is why nothing follows "back at".
  // The links that lead elsewhere add no line here.
  const lines = ['← signed in: true', '← handled', '← back at '];
  await expectMessages(page, lines);
  await expect
    .poll(() => opened.sort())
    .toEqual(['https://help.example/rules', 'https://help.example/script']);

  await frame.getByText('Next').click();
  await expectMessages(page, [...lines, '← signed in: true']);
  await page.getByRole('form', { name: 'close-report' }).getByRole('button').click();
  await page.getByText('← got close-report').waitFor();
  expect(await page.evaluate(() => history.length)).toBe(historyLength);
});

it('a page of another site runs no script in ours', async () => {
  const page = await openPage(browser, 'portrait', 1);
  // Both names reach the same server, but to the browser they are different sites.
  const otherSite = service.origin.replace('127.0.0.1', 'localhost');
  const ours = `${service.origin}/wv/fixture`;
  const pages = {
    [ours]: PAGE,
    [`${otherSite}/`]: `<iframe name="web-view:document.title = 'taken over'" src="${ours}"></iframe>`,
  };
  for (const [url, body] of Object.entries(pages))
    await page.route(url, (route) => route.fulfill({ body, contentType: 'text/html' }));
  await page.goto(otherSite);
  const frame = page.frame({ url: ours });
  // The frame's name carries a line of script, and the title would read "taken over" if it had
  // run. A frame that isn't found gives undefined, which fails the comparison as well.
  const found = await frame?.evaluate(() => ({
    title: document.title,
    takesMessages: 'ReactNativeWebView' in window,
  }));
  expect(found).toEqual({ title: '', takesMessages: false });
});

it.each([
  ['never greets', { status: 200, body: 'No prelude here' }],
  ['has an error status', { status: 503, body: WEB_VIEW_PRELUDE }],
])('a page that %s has failed', async (_name, response) => {
  // One document arrives with status 200 but without the prelude, the other has the prelude but
  // status 503. Neither a good status nor a prelude is enough by itself.
  const { page } = await openStage({ path: '/wv/fixture' }, response);
  await page.getByTestId('stage-loading').waitFor({ state: 'detached' });
  await expectMessages(page, ['The page failed to load.']);
});

it('a page whose prelude arrives late has not failed', async () => {
  const page = await openPage(browser, 'portrait', 1);
  await page.route(`${service.origin}/wv/**`, (route) =>
    route.fulfill({ body: PAGE, contentType: 'text/html' }),
  );
  // Holds back only the script, while the document itself arrives at once. The one message
  // expected below also rules out a report of failure in the meantime.
  await page.route('**/web-view/prelude.js', async (route) => {
    // Longer than the view waits for a document whose connection was cut.
    await wait(5000);
    await route.continue();
  });
  await page.goto(`${service.origin}/${STAGE}?path=/wv/fixture`);
  await expectMessages(page, ['← signed in: true']);
});

it("Web view: keeps an HTML source away from the app's origin, and asks before it navigates", async () => {
  // Reading the parent's storage throws in a document of another origin, so `reach` keeps its
  // first value. If it could be read, a number would be posted in place of "isolated".
  const html = `<script>
    let reach = 'isolated';
    try { reach = parent.localStorage.length; } catch {}
    ReactNativeWebView.postMessage([window.injected, reach].join());
  </script><a href="shop">Link</a> <a href="sale" target="_blank">Window</a><form action="pay"><button>Form</button></form>`;
  const { page, frame } = await openStage({ html });
  for (const text of ['Link', 'Window', 'Form']) await frame.getByText(text).click();
  await expectMessages(page, [
    'message from https://creative.example/: true,isolated',
    'refused click: https://creative.example/shop',
    'new window: https://creative.example/sale',
    'refused formsubmit: https://creative.example/pay',
  ]);
});
