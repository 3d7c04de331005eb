/*
 * Checks the channel profile as a page of its own, as a layer over the theatre and as the owner's
 * tab in the host, and then the moderation screen that shares its chat. Streams, restrictions and
 * flags are changed through the service while a page is open, and the tests wait for the page to
 * notice. Where an event matters, they first wait until the page listens for it. Layout is judged
 * by measured boxes, offsets and hit tests.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { requireUser } from '../../service/world';
import { withApp } from './app';

const app = withApp();

const part = (page: Page, name: string) => page.getByTestId(`channel-profile-${name}`);
const hostTab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Tabs' }).getByRole('button', { name });

/**
 * Waits until the text shows up on the given screen, so a return means that its chat both sends
 * and displays. `first` allows for more than one match.
 */
async function say(page: Page, screen: string, text: string): Promise<void> {
  const field = page.getByTestId(screen).getByRole('textbox');
  await field.fill(text);
  await field.press('Enter');
  await page.getByTestId(screen).getByText(text).first().waitFor();
}

it("Profile: gives the owner the host's tools, and marks Analytics once another stream has ended", async () => {
  const page = await app.openAs('orla', '/');
  await hostTab(page, 'Profile').click();
  const badge = page.getByTestId(/^channel-profile-badge-/).first();
  await badge.waitFor();
  // The tooltip hides itself, so the page watches for it from before the tap.
  const tooltip = page.waitForFunction(() => document.querySelector('[data-testid*="badge-tooltip"]'));
  await badge.click();
  await tooltip;
  await part(page, 'stream-manager-button').click();
  await page.getByText('openProfileStreamManager("900")').waitFor();
  const dot = part(page, 'analytics-button-indicator');
  expect(await dot.count()).toBe(0);

  // The stream ends while another tab is in front, so the mark has to come from the return to
  // Profile. Opening Analytics then clears it.
  await hostTab(page, 'Home').click();
  app.service.control('stream-down', { login: 'orla' });
  await hostTab(page, 'Profile').click();
  await dot.waitFor();
  await part(page, 'analytics-button').click();
  await dot.waitFor({ state: 'detached' });
  // Orla is put back on air, since this service outlives the test.
  app.service.control('stream-up', { login: 'orla' });
});

it("Profile: opens a profile over the theatre, tracks each tab, and closes it by the host's button", async () => {
  const page = await app.openAs('me', '/?channel=marlow');
  app.service.control('restrict-channel', { login: 'marlow' });
  await page.getByText('Marlow', { exact: true }).first().click();
  await part(page, 'restriction-banner').waitFor();
  await part(page, 'tabs-about').click();
  await part(page, 'tabs-chat').click();
  await say(page, 'channel-profile-chat', 'hello from the profile');
  await page.locator('.shell-profile-back').click();
  await part(page, 'screen').waitFor({ state: 'detached' });

  // The lookbehind keeps only the part after "profile_other#". The events mark the end of a view,
  // so they are read after the profile has closed, which ends the last tab's view too. The names
  // are sorted because their order doesn't matter, but a tab reported twice would fail the
  // comparison.
  const viewedTabs = async () =>
    (await app.tracked(page, 'pageview_end')).match(/(?<="location":"profile_other#)\w+/g)?.sort();
  await expect.poll(viewedTabs).toEqual(['profile_chat', 'profile_home', 'profile_info']);
});

it("Profile: the host's button closes a page over the profile first", async () => {
  const page = await app.openAs('me', '/?channel=orla');
  await page.getByText('Orla', { exact: true }).first().click();
  await part(page, 'tabs-videos').click();
  await part(page, 'videos-view-all').first().click();
  const list = page.getByTestId('videos-list');
  await list.waitFor();
  await page.locator('.shell-profile-back').click();
  await list.waitFor({ state: 'detached' });
  // The profile must be back on its Videos tab before the same button is pressed again; only this
  // second press may close the profile.
  await part(page, 'videos').waitFor();
  await page.locator('.shell-profile-back').click();
  await part(page, 'screen').waitFor({ state: 'detached' });
});

it('Profile: closes with the back button, also while its chat has a tray open under another tab', async () => {
  const page = await app.openAs('me', '/?channel=orla');
  await page.getByText('Orla', { exact: true }).first().click();
  await part(page, 'tabs-chat').click();
  await part(page, 'chat').getByRole('button', { name: 'Emotes' }).click();
  const tray = part(page, 'chat').getByTestId('emote-palette');
  await tray.waitFor();
  await page.keyboard.press('Escape');
  await tray.waitFor({ state: 'detached' });
  await part(page, 'chat').getByRole('button', { name: 'Emotes' }).click();
  await tray.waitFor();
  await part(page, 'tabs-about').click();
  // The tray is still open, but under a tab that isn't showing. It must not swallow this press as
  // it rightly did the first one, when Chat was in front.
  await page.keyboard.press('Escape');
  await part(page, 'screen').waitFor({ state: 'detached' });
});

it('Profile: scrolls by a drag on the header, which fills a rotated phone', async () => {
  const page = await app.openAs('me', '/channel/orla', 'landscape');
  await part(page, 'home-clip_shelf').waitFor();
  const offset = () => part(page, 'home').evaluate((panel) => panel.scrollTop);
  await page.mouse.move(700, 150);
  // A small turn of the wheel comes first, to show that the panel scrolls with the pointer over
  // the header before the drag is tried.
  await page.mouse.wheel(0, 40);
  await expect.poll(offset).toBeGreaterThan(0);
  await page.mouse.move(700, 240);
  await page.mouse.down();
  // Moves up by 180 pixels in six steps of 30, so the page sees a drag and not a jump. Together
  // with the wheel's 40 that is 220, of which more than 150 must arrive.
  await page.mouse.move(700, 60, { steps: 6 });
  await page.mouse.up();
  await expect.poll(offset).toBeGreaterThan(150);
});

it('Profile: scrolls by a drag on the tab row, which then still selects a tab', async () => {
  const page = await app.openAs('me', '/channel/orla');
  await part(page, 'home-clip_shelf').waitFor();
  const { y } = (await part(page, 'tabs').boundingBox()) ?? { y: 0 };
  await page.mouse.move(150, y + 20);
  await page.mouse.down();
  // A drag of 120 pixels that begins on a tab. The panel must follow by more than 100, and the
  // next click must still count as a tap.
  await page.mouse.move(150, y - 100, { steps: 6 });
  await page.mouse.up();
  await expect.poll(() => part(page, 'home').evaluate((panel) => panel.scrollTop)).toBeGreaterThan(100);
  await part(page, 'tabs-about').click();
  await part(page, 'about').waitFor();
});

it("Profile: a panel's picture takes no space while it fails, and its own height once it loads", async () => {
  const marlow = requireUser(app.service.context.world, 'marlow');
  // Written before the page opens, so the profile loads with a panel whose picture can't be
  // fetched.
  Object.assign(marlow, { description: '', morePanels: [{ imageURL: '/images/panel/none.svg' }] });
  const page = await app.openAs('me', '/channel/marlow');
  await part(page, 'tabs-about').click();
  const picture = page.getByTestId(`channel-profile-panel-link-${marlow.id}-1`);
  // Only `attached`, because Playwright takes an element without height for hidden and would wait
  // in vain for it to be visible.
  await picture.waitFor({ state: 'attached' });
  const height = async () => (await picture.boundingBox())?.height;
  await expect.poll(height).toBe(0);
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="320" height="320"/>';
  // The picture becomes available only after it has failed. Nothing reloads the page, so the app
  // must try again by itself, for which the next poll allows 15 seconds.
  await page.route('**/none.svg', (route) => route.fulfill({ contentType: 'image/svg+xml', body }));
  await expect.poll(height, { timeout: 15_000 }).toBeGreaterThan(0);
  // The picture is square, so a height above 240 shows that it takes its own proportions rather
  // than a low placeholder's.
  await expect.poll(height).toBeGreaterThan(240);
});

it('Profile: keeps taps on the title from the buttons that have scrolled under it', async () => {
  const page = await app.openAs('me', '/channel/orla');
  await part(page, 'tabs-chat').click();
  // Gives false until the button's bottom has risen above 44 pixels, and only then reports what a
  // tap would hit, 4 pixels above that edge. The poll thus can't pass on a header that is still
  // open.
  const hasCollapsed = () =>
    part(page, 'follow-button').evaluate((button) => {
      const { x, width, bottom } = button.getBoundingClientRect();
      const pressed = document.elementFromPoint(x + width / 2, bottom - 4);
      return bottom < 44 && { isPressed: button.contains(pressed) };
    });
  await expect.poll(hasCollapsed).toEqual({ isPressed: false });
});

it('Profile: notices that a stream begins and ends', async () => {
  const page = await app.open('/channel/mabel');
  const status = part(page, 'status');
  await status.getByText(/^Last live/).waitFor();
  await app.waitForListener('video-playback');
  app.service.control('stream-up', { login: 'mabel' });
  // Exact, because a loose match ignores case and would also find "Last live", the text shown
  // before the stream began.
  await status.getByText('LIVE', { exact: true }).waitFor();
  app.service.control('stream-down', { login: 'mabel' });
  await status.getByText(/^Last live/).waitFor();
});

it('Profile: says that a channel is missing, with a way back', async () => {
  const page = await app.open('/channel/nobody');
  await page.getByText("We couldn't find this channel").waitFor();
  await part(page, 'back').click();
  await part(page, 'screen').waitFor({ state: 'detached' });
});

// Both open the same address. The title depends on who looks, and each must be able to write in
// the chat.
it.each([
  ['me', 'Rur Idud'],
  ['marlow', 'Stream Manager'],
])("Rur Idud: shows %s marlow's chat under the title %s", async (login, title) => {
  const page = await app.openAs(login, '/mod/907');
  await page.getByTestId('mod-view-header').getByText(title).waitFor();
  await say(page, 'mod-view', `hello from ${login}`);
});

it("opens Rur Idud from the chat settings, and returns to the theatre's working chat", async () => {
  app.service.control('set-flags', { 'mobile-mvr': true });
  const page = await app.openAs('me', '/?channel=marlow');
  const marks = (screen: string) =>
    page.getByTestId(screen).first().getByTestId('chat-low-trust-monitoring-line').count();
  await app.waitForListener('low-trust-users');
  // The message below is sent once, so the service must count the page as a reader of marlow's
  // chat first.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow' })).toBe(1);
  // The treatment precedes the message, so that the message arrives from somebody already being
  // monitored and gets its mark.
  app.service.control('low-trust', { channel: 'marlow', login: 'mira', treatment: 'ACTIVE_MONITORING' });
  app.service.control('chat-say', { channel: 'marlow', login: 'mira', text: 'good evening' });
  await expect.poll(() => marks('chat-panel')).toBe(1);
  await page.getByTestId('chat-settings-button').click();
  await page.getByTestId('chat-settings-mod-view').click();
  await say(page, 'mod-view', 'hello from Rur Idud');
  // Exactly one: the earlier message must be here with its mark, and not twice. The text sent just
  // before shows that this chat is running, as `count` does not wait.
  expect(await marks('mod-view')).toBe(1);
  const beneath = page.locator('[data-screen="Theatre"]').getByTestId('chat-message-list');
  // The theatre's list stays laid out beneath the other screen. The steps after the return check
  // that it still sends, and that its mark was neither lost nor doubled.
  expect(await beneath.evaluate((list) => list.clientHeight)).toBeGreaterThan(0);
  await page.getByTestId('mod-view-back').click();
  await page.getByTestId('mod-view').waitFor({ state: 'detached' });
  await say(page, 'chat-panel', 'hello again');
  expect(await marks('chat-panel')).toBe(1);
});

it('keeps a viewer without the permission out of Rur Idud', async () => {
  const page = await app.openAs('me', '/mod/900');
  // The refusal has to be on screen before the chat is counted, or a page still loading would pass
  // as well.
  await page.getByTestId('mod-view-denied').waitFor();
  expect(await page.getByTestId('chat-panel').count()).toBe(0);
});
