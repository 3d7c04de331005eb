/*
 * Tests the developer tools in two builds of the app. The first group makes its own development
 * build in a temporary folder and walks through the panel's tabs, the developer menu and the
 * `__pemmaro` global. The second group takes the default build and checks what remains there for
 * ordinary users and for staff. The helpers at the top return functions where a value has to be
 * polled, and `openTab` enters the panel through the watermark. The tests of a group share one
 * `app`, and some change its flags or ads.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { withApp } from './app';

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
/**
 * Returns a reader and not the text, so that `expect.poll` can call it again and again. For a
 * single reading the caller adds a second pair of brackets.
 */
const textOf = (page: Page, testID: string) => () => page.getByTestId(testID).textContent();
const stamp = (page: Page) => page.getByTestId('pemmaro-watermark').filter({ visible: true });
/**
 * Gives undefined while the panel has no box, which equals no expected height, so a poll goes on.
 */
const sheetHeight = (page: Page) => async () =>
  (await page.getByTestId('devtools-panel').boundingBox())?.height;

async function openTab(page: Page, tab: string): Promise<void> {
  await stamp(page).click();
  await tap(page, `devtools-tab-${tab}`);
}

/** Answers the system alert, and returns its text. */
async function answer(page: Page, button: string): Promise<string | null> {
  const alert = page.getByRole('alertdialog');
  // Reading the text also waits for the alert to appear. It has to come before the click, which
  // takes the alert away.
  const text = await alert.textContent();
  await alert.getByRole('button', { name: button }).click();
  return text;
}

/**
 * `hover` puts the pointer on the middle of the handle, and the drag ends at the handle's top plus
 * 24 plus `distance`: from a top of 300, a distance of 30 ends at 354. The 20 steps produce a row
 * of move events, as a finger would, in place of one jump.
 */
async function dragSheetBy(page: Page, distance: number): Promise<void> {
  await page.getByTestId('devtools-handle').hover();
  const { y = 0 } = (await page.getByTestId('devtools-handle').boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(195, y + 24 + distance, { steps: 20 });
  await page.mouse.up();
}

describe('a developer build', () => {
  const folder = mkdtempSync(join(tmpdir(), 'developer-build-'));
  // The build gets up to 240,000 ms, which is four minutes, in place of the usual limit for a
  // hook.
  beforeAll(() => build({ mode: 'development', logLevel: 'error', build: { outDir: folder } }), 240_000);
  afterAll(() => rmSync(folder, { recursive: true }));
  // Called after the build's `beforeAll` is registered, so that with hooks run in order the bundle
  // exists before any that `withApp` adds.
  const app = withApp(folder);

  it('a lowered panel leaves the app usable, and follows a theatre that opens', async () => {
    const page = await app.openAs('me', '/');
    await openTab(page, 'flags');
    await page.getByTestId('flags-search').fill('corvale');
    await tap(page, 'devtools-tab-latency');
    await expect.poll(() => page.getByTestId('latency-root').count()).toBe(1);
    // A drag of 30 px is too short to lower the sheet, which settles at 506 px. The drag of 300 px
    // below does lower it, and the scrim goes with it.
    await dragSheetBy(page, 30);
    await expect.poll(sheetHeight(page)).toBe(506);
    await dragSheetBy(page, 300);
    await page.getByTestId('devtools-scrim').waitFor({ state: 'detached' });

    // Presses near the top of the stream's card, away from the lowered sheet at the bottom of the
    // screen.
    await page.getByTestId('feed-stream-orla').click({ position: { x: 190, y: 100 } });
    await page.getByTestId('theatre-player').waitFor();
    // The count goes from 1 to 2 when the theatre opens, so the tab has picked it up without being
    // opened again.
    await expect.poll(() => page.getByTestId('latency-root').count()).toBe(2);
    expect(await page.getByTestId('devtools-panel').count()).toBe(1);
    expect(await sheetHeight(page)()).toBeLessThan(300);
    await tap(page, 'devtools-tab-flags');
    // The search text was typed before the tab was changed, the sheet lowered and a theatre
    // opened, and has to be there still.
    expect(await page.getByTestId('flags-search').inputValue()).toBe('corvale');

    await tap(page, 'devtools-close');
    await page.keyboard.press('F2');
    await page.getByRole('dialog', { name: 'Developer menu' }).getByText('Open developer tools').click();
    await page.getByTestId('devtools-info-build').waitFor();
    await expect.poll(sheetHeight(page)).toBe(506);
    // The first Escape takes the panel and leaves the theatre. The second one, further down,
    // closes the theatre, whose own watermark goes with it.
    await page.keyboard.press('Escape');
    await page.getByTestId('devtools-panel').waitFor({ state: 'detached' });

    const theatreStamp = page.locator('[data-surface$="Theatre"]').getByTestId('pemmaro-watermark');
    await theatreStamp.waitFor();
    await page.keyboard.press('Escape');
    await theatreStamp.waitFor({ state: 'detached' });
  });

  it('Info copies rows and the token, asks before a reset, and forces a challenge', async () => {
    const page = await app.openAs('me', '/?openDevTools=true');
    // The page writes to the clipboard and the test reads it back, so both permissions are granted
    // before the first copy.
    await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
    await tap(page, 'devtools-info-auth');
    expect(await answer(page, 'OK')).toContain('Auth: Logged in');
    await tap(page, 'devtools-copy-token');
    // The alert confirms the copy without showing the token, which is then looked for in the
    // clipboard alone.
    expect(await answer(page, 'OK')).not.toContain('me-token');
    await expect.poll(() => page.evaluate('navigator.clipboard.readText()')).toBe('me-token');
    await tap(page, 'devtools-reset-migration');
    // Answered with Cancel, so only the question is tested.
    expect(await answer(page, 'Cancel')).toContain('Reset native-settings migration?');
    await tap(page, 'devtools-challenge-nudge');
    await page.getByTestId('devtools-panel').waitFor({ state: 'detached' });
    await page.locator('iframe[src*="debug-forced-challenge"]').waitFor();
  });

  it('a flag override applies at once, lasts through a reload, and can be disabled', async () => {
    // The service turns the sort on, and the override turns it off. The two have to differ, or the
    // override would have no visible effect.
    await app.service.control('set-flags', { 'pemmaro-following-live-now-sort': true });
    const page = await app.openAs('me', '/?keyboard');
    await openTab(page, 'flags');
    await tap(page, 'flag-rn-debug-feed-focus');
    await tap(page, 'flag-rn-debug-feed-focus-option-true');
    await page.getByTestId('feed-focus-outline-active').first().waitFor();

    const sort = 'flag-pemmaro-following-live-now-sort';
    await page.getByTestId('flags-search').fill('live-now');
    // Above the keyboard.
    await expect.poll(async () => (await page.getByTestId(sort).boundingBox())?.y).toBeLessThan(500);
    await tap(page, sort);
    await tap(page, `${sort}-option-false`);
    await page.reload();
    await page.getByRole('tab', { name: 'Following' }).click();
    // A loaded title shows that the list is there. Without this wait the count of 0 below would
    // also hold for a tab that is still loading.
    await page.locator('[data-testid^="following-title-"]').first().waitFor();
    expect(await page.getByTestId('following-live-sort').count()).toBe(0);

    await openTab(page, 'flags');
    await page.getByTestId('flags-search').fill('live-now');
    // With the override disabled the value from the service counts again, so the sort is back
    // after the next reload.
    await tap(page, `${sort}-disable`);
    await page.reload();
    await page.getByRole('tab', { name: 'Following' }).click();
    await page.getByTestId('following-live-sort').waitFor();
  });

  it('a test error reaches the service, and shows among the captured events', async () => {
    const page = await app.openAs('me', '/');
    await openTab(page, 'errors');
    await tap(page, 'debug-errors-trigger-caught');
    // Turns all analytics records into one string, so the error is found wherever it sits in them.
    // It is read afresh at each poll, since the error takes a moment to arrive.
    const sent = () =>
      JSON.stringify(app.service.control('records', { kind: 'analytics' }) as ServiceRecord[]);
    await expect.poll(sent).toContain('ErrorsDebugTab');

    await tap(page, 'devtools-tab-analytics');
    await page.getByTestId('kavel-search').fill('error');
    await page.locator('[data-testid^="kavel-event-row-"]').first().click();
    await expect.poll(textOf(page, 'kavel-detail-scroll')).toContain('ErrorsDebugTab');
    await tap(page, 'kavel-detail-back');
    expect(await page.getByTestId('kavel-search').inputValue()).toBe('error');
  });

  it('preview bundles install, ask about a fingerprint, and are refused', async () => {
    const page = await app.openAs('me', '/');
    const status = textOf(page, 'preview-ota-status');
    await openTab(page, 'preview-bundles');
    await tap(page, 'preview-ota-install');
    // Closes the panel right after the install was started and opens it again: the result has to
    // show although the tab was away in between.
    await tap(page, 'devtools-close');
    await openTab(page, 'preview-bundles');
    await expect.poll(status).toContain('main-412: Installed');

    await tap(page, 'preview-ota-channel-next-player');
    await tap(page, 'preview-ota-install');
    // This channel's bundle carries another fingerprint, so the app asks first. Cancel must end in
    // a status of its own and not in an install.
    expect(await answer(page, 'Cancel')).toContain('Bundle: fp-d02b6a');
    await expect.poll(status).toContain('cancelled');
    await tap(page, 'preview-ota-channel-corrupt');
    await tap(page, 'preview-ota-install');
    await expect.poll(status).toContain('didn’t stage');

    // The tab is left and entered again after the failure is set, so that it asks the service anew
    // and meets the 401.
    await app.service.control('preview-fail', { status: 401 });
    await tap(page, 'devtools-tab-info');
    await tap(page, 'devtools-tab-preview-bundles');
    await page.getByTestId('preview-ota-authentication').waitFor();
  });

  it('the developer menu plays a Zelvane through the push pipeline', async () => {
    const page = await app.openAs('me', '/?channel=pax');
    await openTab(page, 'theatre-events');
    await page.getByText('Fires a synthetic event').waitFor();
    await tap(page, 'devtools-close');
    // The event is fired from the menu only once the page listens for it. There is no second try
    // here.
    await app.waitForListener('zelvane-v1');
    await page.keyboard.press('F2');
    await page.getByRole('dialog', { name: 'Developer menu' }).getByText('regular').click();
    await page.getByRole('button', { name: /^Expand Zelvane, Level 2/ }).waitFor();
  });

  it('with fake ads on, the next ad request carries the test device id', async () => {
    app.service.control('ads', { on: true });
    const page = await app.openAs('me', '/');
    await openTab(page, 'ads');
    await tap(page, 'dev-tools-ads-fake-ads');
    await tap(page, 'devtools-close');
    await page.getByRole('tab', { name: 'Following' }).click();
    // Reads the records at each poll, because the request goes out some time after the tab was
    // changed.
    await expect
      .poll(() => JSON.stringify(app.service.control('records', { kind: 'ad', name: 'request /ads/format' })))
      .toContain('"did":"qa-sandbox-probe-device-flag"');
    app.service.control('ads', { on: false });
  });

  it('__pemmaro injects a partial response and sets the watched minutes', async () => {
    const page = await app.openAs('me', '/');
    // The tools hang on a global that is there only once the app has started, so this is awaited
    // after the first load and again after the reload.
    const loaded = () => page.waitForFunction('globalThis.__pemmaro?.["store-review"]');
    await loaded();
    // Set before Browse is opened, so that it is in place when the category's data is asked for.
    await page.evaluate('__pemmaro["gql-inject"].inject("BrowseCategoryDetail", ["game", "tags"])');
    await page.getByRole('button', { name: 'Browse' }).click();
    await page.getByText('Small Talk').filter({ visible: true }).first().click();
    await page.getByTestId('category-header').waitFor();
    await stamp(page).waitFor();
    expect(await page.locator('[data-testid^="category-header-tag-"]').count()).toBe(0);
    // A category without tags would show none either. The recorded hit proves that the injection
    // took `game.tags` out.
    expect(await page.evaluate('__pemmaro["gql-inject"].inspect().hits')).toContainEqual({
      operation: 'BrowseCategoryDetail',
      path: 'game.tags',
    });

    await page.evaluate('__pemmaro["store-review"].setMinutes(20)');
    await page.reload();
    await loaded();
    // Read in the page after a reload, so the 20 minutes come from storage and not from the call
    // above.
    await expect.poll(() => page.evaluate('__pemmaro["store-review"].inspect().minutesWatched')).toBe(20);
  });
});

describe('a release build', () => {
  const app = withApp();

  it('shows the watermark and captures events for staff only, and has no __pemmaro', async () => {
    const page = await app.openAs('me', '/?openDevTools=true');
    await page.getByTestId('feed-stream-orla').waitFor();
    await tap(page, 'devtools-tab-analytics');
    // The panel opens through the address even for a viewer who isn't staff, but it has captured
    // nothing.
    expect(await textOf(page, 'kavel-count')()).toBe('0 of 0 events');
    expect(await stamp(page).count()).toBe(0);

    await app.service.control('staff', { login: 'me' });
    // Loads the app again after the login became staff, and leaves out `openDevTools`, so that the
    // panel has to be reached through the watermark.
    await page.goto(app.service.origin);
    await openTab(page, 'errors');
    await tap(page, 'debug-errors-trigger-caught');
    await tap(page, 'devtools-tab-analytics');
    await page.locator('[data-testid^="kavel-event-row-"]').first().waitFor();
    // `typeof` gives "undefined" for a name that was never declared, where reading the name itself
    // would throw.
    expect(await page.evaluate('typeof __pemmaro')).toBe('undefined');
  });
});
