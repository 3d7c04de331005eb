/*
 * Checks how display ads and a sponsor's ribbon share the page with video and chat, and what an
 * ad's document can reach. A test opens a channel, often through `watch` or `watchUpright`, and
 * then makes the service offer an ad with `app.service.control`. It judges the result by what the
 * page shows and by the records that `count` reads back from the service. The order matters: an ad
 * offered before the page is ready may be missed, so the helpers return after playback has begun.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { openPage, SIZES } from './browser';
import { tabsOf } from './contexts';
import { skipCorvaleFirstRun } from './first-run-seen';
import { showChatOverlay } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();

/**
 * Asks the service anew at each call, so it can be polled. The number is a running total: the
 * hostile creative's test expects 1 after its first page and 2 after its second.
 */
const count = (kind: string, name: string) =>
  (app.service.control('records', { kind, name }) as unknown[]).length;

async function watch(channel: string): Promise<Page> {
  const page = await app.openAs('me', `/?channel=${channel}`);
  await page.waitForFunction(
    `[...document.querySelectorAll('video')].some((video) => video.currentTime > 0)`,
  );
  // Before chat shows, the app may not listen for ads yet.
  await page.getByTestId('chat-panel').waitFor();
  return page;
}

/** Opens tamsin's upright video on the Corvale stage, and waits until it plays. */
async function watchUpright(): Promise<Page> {
  // The flag is set before the page opens, and the first run is skipped on another page, so the
  // theatre page loads with both already settled.
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/tamsin?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  await expectPlaying(page.getByTestId('theatre-player').locator('video'));
  return page;
}

it('counts a display ad once across a rotation, opens its page and its transparency sheet, and offers Nimbo', async () => {
  const page = await watch('orla');
  app.service.control('display-ad', { channel: 'orla', creative: 'script', seconds: 600 });
  // Waits for the pixel before the turn. The same count is compared again at the end, where a 2
  // would mean that the rotation had counted the ad twice.
  await expect.poll(() => count('ad', 'pixel')).toBe(1);

  await page.setViewportSize(SIZES.landscape);
  // Two levels up from the video is the box that holds both, so this finds the creative at its
  // landscape place beside the video.
  await page.getByTestId('theatre-video').locator('../..').getByTestId('sda-creative').waitFor();
  // The wait for the new tab starts together with the click, because a tab that opens before
  // anyone waits for it would be missed.
  const [tab] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByTestId('sda-creative').click(),
  ]);
  await tab.waitForURL(/from=script/);
  await tab.close();
  await page.getByTestId('sda-upsell-cta').click();
  await page.getByRole('dialog').waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('sda-dsa-chip').click();
  await page.getByTestId('sda-dsa-sheet').frameLocator('iframe').getByText('Advertiser: Lumo').waitFor();
  expect([count('ad', 'impression'), count('ad', 'pixel'), tabsOf(page).length]).toEqual([1, 1, 0]);
});

it('ends a display ad for a viewer who is given a subscription, and shows no other', async () => {
  app.service.control('start-over');
  const page = await watch('orla');
  const offerAd = () => app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  offerAd();
  const ad = page.getByTestId('sda-creative');
  await ad.waitFor();
  app.service.control('gift-sub', { channel: 'orla' });
  await ad.waitFor({ state: 'detached' });
  // A missing creative alone could mean that the second offer is still on its way. The tracked
  // refusal with `ad_free` shows that the offer arrived and was turned down.
  offerAd();
  await expect.poll(() => app.tracked(page, 'ad_opportunity_declined')).toContain('ad_free');
});

/**
 * `how` goes straight to the click on the emote. A delay of 1000 holds the button down for a
 * second, which brings up the menu, while a plain click leads to the page that unlocks the emote.
 */
async function openEmote(page: Page, how?: { delay: number }): Promise<void> {
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('emote-grid').getByRole('button', { name: 'kestrelWard' }).click(how);
}

it.each<[what: string, testID: string, open?: (page: Page) => Promise<void>]>([
  ['a hint', 'recommended-follows-callout'],
  ["an emote's menu", 'emote-preview-menu', (page) => openEmote(page, { delay: 1000 })],
  ['the page that unlocks an emote', 'emote-unlock-view', openEmote],
])('counts a display ad beside %s', async (_what, testID, open) => {
  app.service.control('start-over');
  // The row without `open` waits for a hint that comes by itself, so the flag is on there. The
  // other rows turn it off, which keeps the hint from appearing beside what they open.
  app.service.control('set-flags', { 'Recommended-Follows-Client-Follow-Callout': !open });
  const page = await watch('kestrel');
  await open?.(page);
  const small = page.getByTestId(testID);
  await small.waitFor();
  app.service.control('display-ad', { channel: 'kestrel', seconds: 600 });
  await expect.poll(() => count('ad', 'impression')).toBe(1);
  // Looks once, without waiting, after the impression has been counted: the small element must
  // still be there at that moment.
  expect(await small.isVisible()).toBe(true);
});

it('keeps chat over the video off an ad that was there before the phone was turned', async () => {
  const page = await app.openAs('me', '/theatre/orla', 'landscape');
  await showChatOverlay(page);
  await page.setViewportSize(SIZES.portrait);
  // While the phone turns, the app declines an ad.
  await page.getByTestId('one-chat-box').waitFor({ state: 'detached' });
  app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  const ad = page.getByTestId('sda-creative');
  await ad.waitFor();
  await page.setViewportSize(SIZES.landscape);
  // Two boxes overlap if each starts before the other ends, both across and down. With an ad from
  // 0 to 300 and a chat box that starts at 300, `300 < 300` is false, so touching edges are no
  // overlap. A missing box counts as an overlap, which keeps the poll going until all three are
  // laid out.
  const overlap = async () => {
    const [covered, ...boxes] = await Promise.all(
      [ad, page.getByTestId('one-chat-box'), page.getByTestId('one-chat-send')].map((part) =>
        part.boundingBox(),
      ),
    );
    return boxes.map(
      (box) =>
        !covered ||
        !box ||
        (box.x < covered.x + covered.width &&
          covered.x < box.x + box.width &&
          box.y < covered.y + covered.height &&
          covered.y < box.y + box.height),
    );
  };
  await expect.poll(overlap).toEqual([false, false]);
});

it('gives an ad’s place over an upright video to chat while the viewer writes', async () => {
  const page = await watchUpright();
  app.service.control('display-ad', { channel: 'tamsin', format: 'skyscraper', seconds: 600 });
  const ad = page.getByTestId('sda-creative');
  await ad.waitFor();
  const emotes = page.getByTestId('chat-tray-button-emote');
  // The same button opens and closes the emote picker. The first click must remove the ad from the
  // document, and the second must bring it back without a new offer.
  await emotes.click();
  await ad.waitFor({ state: 'detached' });
  await emotes.click();
  await ad.waitFor();
});

/** Lists the dialogs and downloads of a page from now on. */
function watchIntrusions(page: Page): string[] {
  const seen: string[] = [];
  // With a listener in place, Playwright leaves the dialog to us, and the page would hang until it
  // is answered. The returned array stays live, so a caller reads it at the end.
  page.on('dialog', (dialog) => {
    seen.push(dialog.type());
    void dialog.dismiss();
  });
  page.on('download', () => seen.push('download'));
  return seen;
}

it('keeps a hostile creative from all but drawing, here and in a phone’s web view', async () => {
  const page = await watch('marlow');
  const seen = watchIntrusions(page);
  app.service.control('display-ad', { channel: 'marlow', creative: 'hostile', seconds: 600 });
  // Waits until the creative has reported its attempts. Before that, an empty list of intrusions
  // would prove nothing.
  await expect.poll(() => count('ad', 'attacked')).toBe(1);

  // A phone's web view shows the same document as a page of its own, without our frame around it.
  const document = await page.getByTestId('sda-creative-web-view').locator('iframe').getAttribute('srcdoc');
  const webView = await openPage(app.browser, 'portrait', 1);
  const seenOnPhone = watchIntrusions(webView);
  // The stub is installed when a document loads, so the page first goes to an address of the
  // service. `setContent` then puts the ad's document into that page.
  await webView.addInitScript('window.ReactNativeWebView = { postMessage() {} }');
  await webView.goto(`${app.service.origin}/appeals`);
  await webView.setContent(document ?? '');
  await expect.poll(() => count('ad', 'attacked')).toBe(2);
  expect([...seen, ...seenOnPhone]).toEqual([]);
  expect(count('ad', 'leak')).toBe(0);
  // Covers nested frames in both pages too: none of them may have ended up at an address with
  // "advertiser" in it.
  const frames = [...page.frames(), ...webView.frames()];
  expect(frames.filter((frame) => frame.url().includes('advertiser'))).toEqual([]);
  expect([...tabsOf(page), ...tabsOf(webView)]).toEqual([]);
});

it('takes away an ad that replaces itself, and that of an ended stream', async () => {
  const page = await watch('marlow');
  // As in a web view that can't stop the ad.
  await page.addInitScript('window.stop = () => {}');
  app.service.control('display-ad', {
    channel: 'marlow',
    creative: 'broken',
    format: 'skyscraper',
    seconds: 600,
  });
  await expect.poll(() => count('ad', 'broken')).toBe(1);
  await page.getByTestId('sda-skyscraper').waitFor({ state: 'detached' });

  app.service.control('display-ad', { channel: 'marlow', seconds: 600 });
  await page.getByTestId('sda-creative').waitFor();
  app.service.control('stream-down', { login: 'marlow' });
  await page.getByTestId('sda-creative').waitFor({ state: 'detached' });
});

it('shows an ad no cookies while a signed-in page is open beside it, and keeps none after the page', async () => {
  const page = await watch('orla');
  // Gives an empty string when the cookie doesn't exist, so that its disappearance can be polled.
  const token = async () =>
    (await page.context().cookies()).find(({ name }) => name === 'dravenne-user')?.value ?? '';
  app.service.control('display-ad', { channel: 'orla', creative: 'curious', seconds: 600 });
  await page.getByTestId('sda-dsa-chip').click();
  await page.getByTestId('sda-dsa-sheet').frameLocator('iframe').getByText('Advertiser: Lumo').waitFor();
  // The token must exist while the ad looks for cookies, or finding none would mean nothing. The
  // wait below starts after this check, so it takes a message that the ad logs from here on.
  expect(await token()).toContain('me-token');
  const look = await page.waitForEvent('console', (message) => message.text().startsWith('This ad reads'));
  expect(look.text()).toBe('This ad reads no cookies');
  expect(count('ad', 'leak')).toBe(0);

  await page.keyboard.press('Escape');
  await expect.poll(token).toBe('');
});

it("shows a sponsor's ribbon and its transparency sheet, until the campaign withdraws it", async () => {
  const channel = 'hex_and_honey';
  const page = await watch(channel);
  await page.getByText('Candles for the last round').waitFor();
  await app.waitForListener('sponsorship-campaign');
  app.service.control('sponsorship', { channel, progression: 'replace', flavor: 'adsp' });
  await page.getByText('New: the cedar collection').waitFor();
  await page.getByTestId('channel-skins-dsa-chip').click();
  // The sponsor's name may occur several times in the sheet, and Playwright refuses to wait for a
  // locator with more than one match, hence `first`.
  await page
    .frameLocator('[data-testid=dsa-wizard-webview] iframe')
    .getByText('Tallow & Wick')
    .first()
    .waitFor();

  app.service.control('sponsorship', { channel, progression: 'withdraw' });
  await page.getByTestId('channel-skins-room').waitFor({ state: 'detached' });
});

it('keeps the transparency sheet open and the Nimbo offer dismissed when a rotation changes the stage', async () => {
  const page = await watchUpright();
  app.service.control('display-ad', { channel: 'tamsin', seconds: 600 });
  await page.getByTestId('sda-upsell-dismiss').click();
  await page.getByTestId('sda-dsa-chip').click();
  const content = page.getByTestId('sda-dsa-sheet').frameLocator('iframe').getByText('Advertiser: Lumo');
  await content.waitFor();

  await page.setViewportSize(SIZES.landscape);
  // The band leaves with the upright stage, so its absence tells that the stage has really changed
  // before the sheet is looked at again.
  await page.getByTestId('corvale-chat-band').waitFor({ state: 'detached' });
  await content.waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('sda-dsa-sheet').waitFor({ state: 'detached' });
  // The count below doesn't wait. The creative must be back first, or the offer could be missing
  // just because the ad is.
  await page.getByTestId('sda-creative').waitFor();
  expect(await page.getByRole('button', { name: 'Dismiss the Nimbo offer' }).count()).toBe(0);
});
