/*
 * Measures three costs of the theatre's channel features: the requests made before the first video
 * frame, the elements rendered again when a new viewer count is pushed, and the rows rendered for
 * a long list of chatters. The scripts held as strings run in the page and keep their state in its
 * globals, from which `page.evaluate` reads the results. Those that replace browser functions must
 * be added before the page loads, or the app's first calls would escape them.
 */
import type { Page } from 'playwright-core';
import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';

const CHANNEL = 'orla';
const PUSHES = 10;
/** The requests of the features around the channel, none of which the first picture needs. */
const FEATURE_OPERATIONS =
  /CanCreateClip|CommunityTab|CollaboratorListQuery|RecommendedFollow\w+|\w*Extension\w*/g;

/** Lists the operations requested before the theatre's first frame. Runs in the page, before the app. */
const WATCH_REQUESTS = `(() => {
  globalThis.earlyOperations = [];
  let hasPicture = false;
  addEventListener('loadeddata', () => { hasPicture = true; }, true);
  // A busy page gets "loadeddata" after the frame is on screen, so the frame's callback counts too.
  const request = HTMLVideoElement.prototype.requestVideoFrameCallback;
  HTMLVideoElement.prototype.requestVideoFrameCallback = function (callback) {
    return request.call(this, (...frame) => { hasPicture = true; callback(...frame); });
  };
  const send = fetch;
  globalThis.fetch = (url, init) => {
    if (!hasPicture && typeof init?.body === 'string') {
      for (const [, name] of init.body.matchAll(/"operationName":"(\\w+)"/g)) earlyOperations.push(name);
    }
    return send(url, init);
  };
})()`;

/** Stretches the timers with which `FirstPictureProvider` stops waiting, so that a slow machine counts the same. */
const WAIT_FOR_PICTURE = `(() => {
  const schedule = setTimeout;
  globalThis.setTimeout = (run, ms, ...rest) => schedule(run, ms === 150 || ms === 1000 ? 60000 : ms, ...rest);
})()`;

/** Counts the elements outside the viewer count that re-rendered since the last call: React gives them new props. */
const COUNT_RENDERED_OUTSIDE = `(() => {
  const seen = (globalThis.seenProps ??= new WeakMap());
  const counts = [...document.querySelectorAll('[data-testid="viewer-stats-viewers"]')].map((count) => count.parentElement);
  return [...document.querySelectorAll('body *')].filter((element) => {
    const props = element[Object.keys(element).find((key) => key.startsWith('__reactProps'))];
    const before = seen.get(element);
    seen.set(element, props);
    return before !== props && !counts.some((count) => count.contains(element));
  }).length;
})()`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

/**
 * Looks only within the channel's metadata, whereas `COUNT_RENDERED_OUTSIDE` leaves out all the
 * viewer counts on the page.
 */
const countOf = (page: Page) => page.getByTestId('channel-metadata').getByTestId('viewer-stats-viewers');

/**
 * Opens the list of chatters with `size` made-up viewers and returns how many of their rows are in
 * the document. It closes the list again, so it can be called repeatedly on one page.
 */
async function rowsRenderedFor(page: Page, size: number): Promise<number> {
  const viewers = Array.from({ length: size }, (_, index) => ({ login: `viewer_${index}` }));
  const chatters = {
    broadcasters: [],
    chatbots: [],
    moderators: [],
    vips: [],
    staff: [],
    viewers,
    count: size,
  };
  const user = {
    id: '1',
    channel: { id: '1', name: CHANNEL, chatters },
    subscriptionProducts: [],
    isPartner: false,
    stream: null,
  };
  // Must be set before the click, which opens the list and makes it ask for this answer.
  await service.control('next-answer', { operation: 'CommunityTab', data: { user } });
  await countOf(page).click();
  await page.getByTestId('chatter-row-viewer_0').waitFor();
  // The list fills its buffer over the next frames.
  await page.waitForTimeout(1500);
  const rows = await page.getByTestId(/^chatter-row-/).count();
  await page.keyboard.press('Escape');
  // Without this wait, the next call could click while the old list is still there and count its
  // rows.
  await page.getByTestId('community-chatters').waitFor({ state: 'detached' });
  return rows;
}

/** The operations that a signed-in viewer's theatre requests before its first frame. */
async function earlyRequestsOf(channel: string): Promise<string> {
  const page = await openPage(browser);
  // The token has to be in storage before the app's first script runs, or the theatre would start
  // signed out.
  await page.addInitScript(`localStorage.setItem('${TOKEN_KEY}', 'me-token')`);
  await page.addInitScript(WAIT_FOR_PICTURE);
  await page.addInitScript(WATCH_REQUESTS);
  await page.goto(`${service.origin}/?surface=VexoraRNTheatre&channelLogin=${channel}`);
  await page.waitForFunction("navigator.mediaSession.playbackState === 'playing'");
  // The list stops growing at the first frame, so reading it later than that adds nothing.
  const early = await page.evaluate<string[]>('earlyOperations');
  await page.context().close();
  // Sorted, so that runs can be compared whatever order the requests took: `B` and `A` give `2 A
  // B`.
  return [early.length, ...early.sort()].join(' ');
}

try {
  report('requests before the first picture, signed in', await earlyRequestsOf(CHANNEL));

  const page = await openPage(browser);
  await page.addInitScript(WATCH_REQUESTS);
  await page.goto(`${service.origin}/theatre/${CHANNEL}`);
  await page.waitForFunction("navigator.mediaSession.playbackState === 'playing'");
  // `match` gives null when no feature asked for anything; the empty list then makes the report
  // read `0`.
  const early = (await page.evaluate<string[]>('earlyOperations')).join(' ').match(FEATURE_OPERATIONS) ?? [];
  report('feature requests before the first picture (0)', [early.length, ...early].join(' '));

  // Hiding the controls renders parts of the theatre, so the count begins only after they are
  // gone.
  await page.getByTestId('player-controls').waitFor({ state: 'detached' });
  // Sets the baseline, and the result is dropped: with nothing seen yet, it counts all elements
  // that have props, apart from those in the viewer counts.
  await page.evaluate(COUNT_RENDERED_OUTSIDE);
  let renders = 0;
  // Pushes 101 to 110, ten different values, so that each changes the text the next step waits
  // for.
  for (let count = 101; count <= 100 + PUSHES; count++) {
    await service.control('viewers', { login: CHANNEL, count });
    // Waits until the new count is on screen, because counting earlier would miss the render that
    // it causes.
    await countOf(page).getByText(String(count)).waitFor();
    renders += await page.evaluate<number>(COUNT_RENDERED_OUTSIDE);
  }
  report('renders outside the count per pushed view count (0)', String(renders / PUSHES));

  // The small list is the yardstick: if only rows near the visible part are rendered, 5,000
  // chatters give about as many rows as 100.
  const few = await rowsRenderedFor(page, 100);
  report('rows rendered for 5,000 chatters, and for 100', `${await rowsRenderedFor(page, 5000)}, ${few}`);
} finally {
  await browser.close();
  await service.close();
}
