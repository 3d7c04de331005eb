/*
 * Follows a viewer through whatever keeps them from chatting: room modes, timeouts, warnings, bans
 * and unban requests, and the verification of an e-mail address or phone number. Most tests run
 * the same course: open signs in as "me" and waits for the viewer's topics, control changes a rule
 * in the service, and the banner, the sheet or the closed composer has to follow by itself. say
 * then proves that chat really works, by the service's answer and not only by what the page shows.
 * Some tests use the same channel, so a mode that is switched on is also switched off again.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { openComposer } from './composer';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { snackbar } from './snackbar';
import { webViewPageIn } from './web-view-page';

const app = withApp();

const control = (name: string, input?: Record<string, unknown>) => app.service.control(name, input);
/**
 * Exact, so that a short name such as "Submit" can't match a longer one that contains it.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const sheetOf = (page: Page) => page.getByTestId('chat-restriction');
const bannerOf = (page: Page) => page.getByTestId('chat-mode-tray-header');
/**
 * The cast gives callers the record type. Nothing checks it at run time.
 */
const records = (kind?: string) => control('records', { kind }) as ServiceRecord[];

/**
 * Needed before an event about the viewer is played, and again after a page load, because a new
 * page has to subscribe anew.
 */
const expectTopicsLive = () => app.waitForListener('chatrooms-user-v1.');

/** Opens a channel as "me", and waits until the viewer's own topics are live. */
async function open(channel: string): Promise<Page> {
  const page = await app.openAs('me', `/theatre/${channel}`);
  await expectTopicsLive();
  return page;
}

/** Accepts the channel's rules and sends a message, which the service must take on the viewer's own token. */
async function say(page: Page, text: string): Promise<void> {
  const field = await openComposer(page);
  await field.fill(text);
  // Started before the key press, so that a quick answer isn't missed.
  const sent = responseTo(page, '"SendChatMessage"');
  await page.keyboard.press('Enter');
  const response = await sent;
  // A dropped message gets an answer as well. Only a null reason shows that it was accepted.
  expect(await response.text()).toContain('"dropReason":null');
  expect(response.request().headers().authorization).toBe('OAuth me-token');
}

/** Enters a wrong code, has a new one sent, and pastes that with a dash. */
async function enterCode(page: Page, kind: string): Promise<string> {
  const field = page.getByTestId('verification-code');
  // The code is the first six characters of the newest record's name, or an empty string before
  // there is one.
  const lastCode = () => records(kind).at(-1)?.name.slice(0, 6) ?? '';
  // Exactly one code may have been sent by now, so a form that asks twice fails here.
  await expect.poll(() => records(kind).length).toBe(1);
  // The wrong code has to differ from the real one: should that be 000000, 111111 is entered
  // instead.
  await field.fill(lastCode() === '000000' ? '111111' : '000000');
  await page.getByTestId('verification-submit').click();
  await page.getByText('That code is not correct.').waitFor();
  await page.getByTestId('verification-resend').click();
  // The new code is on record once this shows. Reading it earlier could give the old one.
  await snackbar(page, /^Sent$/).waitFor();
  // Puts a dash after the first three characters, so 123456 is entered as 123-456, and the form
  // has to cope with it.
  await field.fill(lastCode().replace(/^.../, '$&-'));
  await field.press('Enter');
  await field.waitFor({ state: 'detached' });
  await bannerOf(page).waitFor({ state: 'detached' });
  // The code that was accepted, for a caller that wants to look for it elsewhere.
  return lastCode();
}

it('Chat restrictions: whoever is given a subscription can say thanks at once where only subscribers chat', async () => {
  // The viewer must start without a subscription, or the room mode below wouldn't shut them out.
  control('subscription', { channel: 'orla', tier: null });
  const page = await open('orla');
  // Accepts the channel's rules while chat is still open, so that they can't stand between the
  // gift and the thanks.
  await say(page, 'hello');
  control('chat-mode', { channel: 'orla', command: 'subscribers' });
  await bannerOf(page).waitFor();
  // The mode stays on, so the subscription alone has to open chat.
  control('gift-sub', { channel: 'orla' });
  await button(page, 'Thank').click();
  const sent = responseTo(page, '"SendChatMessage"');
  await page.keyboard.press('Enter');
  expect(await (await sent).text()).toContain('"dropReason":null');
  // Puts the channel back, as the ban test further down uses it too.
  control('chat-mode', { channel: 'orla', command: 'subscribersoff' });
  control('subscription', { channel: 'orla', tier: null });
});

it('Chat restrictions: names each room mode in a banner, and brings the sheet back after a follow', async () => {
  const page = await open('kestrel');
  // The command, the title in the banner, and words from the explanation in the sheet.
  const modes = [
    ['subscribers', 'Subscriber-Only Chat', 'subscriber of Kestrel'],
    ['emoteonly', 'Emote-Only Chat', 'emote only mode'],
    ['slow', 'Slow Mode', 'every 30 seconds'],
    ['uniquechat', 'Unique Chat', 'identical'],
  ] as const;
  for (const [command, title, text] of modes) {
    // Every command gets the argument, but only slow mode's text shows it: "every 30 seconds".
    control('chat-mode', { channel: 'kestrel', command, argument: '30' });
    await bannerOf(page).getByText(title).click();
    await sheetOf(page).getByText(text).waitFor();
    control('chat-mode', { channel: 'kestrel', command: `${command}off` });
    // The sheet has to close by itself when its mode ends, which also clears the way for the next
    // banner.
    await sheetOf(page).waitFor({ state: 'detached' });
  }
  control('chat-mode', { channel: 'kestrel', command: 'followers', argument: '10m' });
  await bannerOf(page).click();
  const follow = sheetOf(page).getByRole('button', { name: 'Follow', exact: true });
  await follow.waitFor();
  // The open sheet explains a timeout before the room mode. A new timeout replaces the old one.
  control('chat-ban', { channel: 'kestrel', login: 'me', seconds: 600 });
  await sheetOf(page).getByText('You can chat again in').waitFor();
  // Two seconds later the sheet should explain the room mode again. The click on its follow button
  // waits for that.
  control('chat-ban', { channel: 'kestrel', login: 'me', seconds: 2 });
  await follow.click();
  // The follow has just begun, so a little under ten of the ten minutes remain, which reads as 9.
  await sheetOf(page).getByText('You can chat in 9 minutes').waitFor();
  await button(page, 'Got It').click();
  const closed = page.getByTestId('composer-closed');
  await closed.getByText('You can chat in').waitFor();
  // The end of that wait wouldn't let them chat.
  control('chat-mode', { channel: 'kestrel', command: 'subscribers' });
  // With a second obstacle the countdown would promise too much, so the closed field drops it.
  await closed.getByText('Message').waitFor();
  control('chat-mode', { channel: 'kestrel', command: 'subscribersoff' });
  // The wait counts again once it is the only thing left.
  await closed.getByText('You can chat in').waitFor();
});

it('Chat restrictions: whoever sends too early in slow mode goes on writing after the explanation', async () => {
  const page = await open('brio');
  // Two minutes, so that both later attempts to send still come too early.
  control('chat-mode', { channel: 'brio', command: 'slow', argument: '120' });
  await bannerOf(page).waitFor();
  await say(page, 'hello');
  const field = page.getByTestId('composer-input');
  await field.fill('again');
  await field.press('Enter');
  await button(page, 'Got It').click();
  // Matches only while the field has the focus, so this waits for the focus to return after the
  // sheet.
  await page.locator('[data-testid=composer-input]:focus').waitFor();
  expect(await field.inputValue()).toBe('again');
  // The emote picker stays, too.
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('emote-nav-bar').waitFor();
  // The same draft is sent from the picker this time, again too early.
  await page.getByTestId('composer-send').click();
  await button(page, 'Got It').click();
  await sheetOf(page).waitFor({ state: 'detached' });
  // A trial click checks that the bar is visible and not covered, without pressing anything.
  await page.getByTestId('emote-nav-bar').click({ trial: true });
  await page.getByTestId('emote-nav-keyboard').click();
  // Who only looks at the rule gets no keyboard.
  await field.blur();
  await bannerOf(page).click();
  await button(page, 'Got It').click();
  await sheetOf(page).waitFor({ state: 'detached' });
  // Read only after the sheet has gone, since that is when the focus would be given back.
  expect(await page.locator('[data-testid=composer-input]:focus').count()).toBe(0);
  control('chat-mode', { channel: 'brio', command: 'slowoff' });
});

it('Chat restrictions: a timeout counts down, and a warning stays until it is acknowledged', async () => {
  const page = await open('pax');
  // Gets the channel's rules out of the way, so that only the timeout closes the composer.
  await say(page, 'hello');
  // Ten minutes, on a phone whose clock is ten seconds behind.
  control('chat-ban', { channel: 'pax', login: 'me', seconds: 610 });
  await page.getByTestId('composer-closed').getByText('Timed Out · 10 min').click();
  await sheetOf(page).getByText('You can chat again in').waitFor();
  // Someone who is timed out still reads along. A ban, in contrast, brings the readers to 0 in the
  // unban test.
  expect(control('chat-readers', { channel: 'pax' })).toBe(1);
  // A new timeout replaces the first.
  control('chat-ban', { channel: 'pax', login: 'me', seconds: 2 });
  // Nobody closes it: the sheet goes when the two seconds are over.
  await sheetOf(page).waitFor({ state: 'detached' });

  control('play', { event: 'warning', channel: 'pax' });
  // The warning has to show on a fresh page as well, not just at the moment it is given.
  await page.reload();
  await page.getByText('Warning received').click();
  await sheetOf(page).getByText('• Be kind').waitFor();
  await button(page, 'Acknowledge').click();
  await page.getByTestId('composer-input').waitFor();

  await expectTopicsLive();
  control('play', { event: 'viewer-suspended' });
  await bannerOf(page).getByText('You are suspended from chatting').click();
  await button(page, 'View Violation').waitFor();
  // Zero seconds ends the suspension, and the sheet that explained it closes.
  control('suspend-viewer', { seconds: 0 });
  await sheetOf(page).waitFor({ state: 'detached' });
  control('play', { event: 'channel-suspended', channel: 'pax' });
  await page.getByText('Pax has been temporarily suspended from streaming').waitFor();
  // The notice about the channel can be passed, but chat stays unavailable behind it.
  await button(page, 'Continue').click();
  await bannerOf(page).getByText('Chat is currently unavailable').waitFor();
});

it('Chat restrictions: takes an unban request through refusal, undo and denial', async () => {
  const channel = 'captain_mundane';
  // The viewer is already banned here when the page opens; the test itself bans nobody.
  const page = await open(channel);
  const cover = page.getByTestId('chat-banned-cover');
  const reason = page.getByTestId('unban-request-form-reason');
  // The closed field explains the ban, although the channel's rules haven't been accepted.
  await page.getByTestId('composer-closed').getByText('Banned').click();
  await sheetOf(page).waitFor();
  await page.keyboard.press('Escape');
  await sheetOf(page).waitFor({ state: 'detached' });
  await button(page, 'Request Unban').click();
  // The banned viewer's chat connection has to be given up, not just hidden under the cover.
  await expect.poll(() => control('chat-readers', { channel })).toBe(0);
  await expect.poll(() => page.getByTestId(/recent-message-/).count()).toBe(5);
  await reason.fill('you idiots');
  await button(page, 'Submit').click();
  // The refusal appears at the field, and the form stays open with its text.
  await page.getByTestId('unban-request-form-reason-error').getByText('moderation policy').waitFor();
  // Turning the phone and turning it back mustn't lose the draft, although the layout changes.
  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(() => reason.inputValue()).toBe('you idiots');
  await page.setViewportSize({ width: 390, height: 844 });
  await reason.fill('Sorry');
  await button(page, 'Submit').click();
  await reason.waitFor({ state: 'detached' });
  // The form closes as soon as the request is submitted, but for a while it can be taken back, and
  // the text returns with it.
  await button(page, 'Undo').click();
  await expect.poll(() => reason.inputValue()).toBe('Sorry');
  // The old offer has to be gone, so that the next wait can't be met by the request that was
  // undone.
  await button(page, 'Undo').waitFor({ state: 'detached' });
  await button(page, 'Submit').click();
  // Not undone this time, so the request stands and the cover gives its date.
  await cover.getByText('You made a request to be unbanned on').waitFor();

  // The denial reaches the open page, where its note can be read and reported.
  control('unban-decide', { channel, approve: false, note: 'Not yet.' });
  await button(page, 'View Moderator Note').click();
  await sheetOf(page).getByText('Not yet.').waitFor();
  await page.getByTestId('channel-mod-note-report').click();
  await page.getByTestId('report-wizard-close').click();
});

it('Chat restrictions: a ban gates the video, and an approval resumes it and reconnects chat', async () => {
  const channel = 'orla';
  const page = await open(channel);
  // Set before the ban, so that the request can be made at once. The next test covers the
  // cooldown.
  control('unban-settings', { channel, cooldownMinutes: 0 });
  control('chat-ban', { channel, login: 'me' });
  const gate = page.getByTestId('content-gate-banned');
  await gate.waitFor();
  await button(page, 'Request Unban').click();
  await page.getByTestId('unban-request-form-reason').fill('Sorry again');
  await button(page, 'Submit').click();
  await page.getByText('You made a request').waitFor();
  // Said while the banned viewer isn't reading, so it can only appear if chat catches up after the
  // approval.
  control('chat-say', { channel, login: 'ada', text: 'said meanwhile' });
  // No decision is named here, and the test expects an approval; a denial is asked for with
  // approve: false.
  control('unban-decide', { channel, note: 'Welcome back.' });
  await page.getByText('said meanwhile').waitFor();
  await page.getByText('Welcome back.').waitFor();
  await gate.waitFor({ state: 'detached' });
  await expectPlaying(page.getByTestId('theatre-player').locator('video'));
  // Shows that the new connection can send, too.
  await say(page, 'thanks');
});

it('Chat restrictions: enables the unban request when the cooldown runs out', async () => {
  // Signs in on another page of the app first, so that the channel can be loaded in the same tab
  // once the clock is replaced.
  const page = await app.openAs('me', '/appeals');
  // Before the app loads: the installed clock can't clear timers that were set without it, such as the player's.
  await page.clock.install();
  await page.goto(`${app.service.origin}/theatre/marlow`);
  await expectTopicsLive();
  control('unban-settings', { channel: 'marlow', cooldownMinutes: 1 });
  control('chat-ban', { channel: 'marlow', login: 'me' });
  await page.getByText('You can request an unban in').waitFor();
  // Checked once the countdown is on show, as isDisabled doesn't wait for a state.
  expect(await button(page, 'Request Unban').isDisabled()).toBe(true);
  // One second more than the cooldown of 60. The clock jumps ahead, so the test needn't wait a
  // minute.
  await page.clock.fastForward(61_000);
  await button(page, 'Request Unban').click();
  await page.getByTestId('unban-request-form').waitFor();
});

it('Chat restrictions: a refused message tells that the channel has begun to ask for an e-mail address', async () => {
  // Verifications from other tests would let the viewer through, so they are cleared first.
  control('forget-verification');
  const page = await open('juniper');
  // Goes through while nothing is asked, so the later refusal can only come from the new rule.
  await say(page, 'hello');
  control('chat-verification', { channel: 'juniper', email: true });
  await page.getByTestId('composer-input').fill('hello again');
  await page.keyboard.press('Enter');
  await bannerOf(page).getByText('Verified Email Required').waitFor();
  // Opening the explanation asks whether it still applies.
  control('chat-verification', { channel: 'juniper', email: false });
  await bannerOf(page).click();
  // The viewer verified nothing: the fresh answer alone takes away the banner and the sheet.
  await bannerOf(page).waitFor({ state: 'detached' });
  await sheetOf(page).waitFor({ state: 'detached' });
});

it('Chat restrictions: opens chat by itself once the channel no longer asks for a verified account', async () => {
  control('forget-verification');
  // Set before the page opens, so the rule is there from the first load, and only its end comes as
  // an event.
  control('verification-options', { channel: 'juniper', phoneVerificationMode: 'ALL' });
  const page = await open('juniper');
  await bannerOf(page).getByText('Verified Phone Required').waitFor();
  // The end of the rule is announced on the room's topic, so the page has to be listening to it
  // first.
  await app.waitForListener('stream-chat-room-v1.');
  control('verification-options', { channel: 'juniper', phoneVerificationMode: 'NONE' });
  await bannerOf(page).waitFor({ state: 'detached' });
});

it('Chat restrictions: opens chat after an e-mail code', async () => {
  const page = await open('postcard_pia');
  await bannerOf(page).click();
  // No address is typed in: the form shows the one that the account already has.
  await button(page, 'Verify Email Address').click();
  await page.getByText('me@example.org').waitFor();
  await enterCode(page, 'email-code');
  await say(page, 'verified');
});

it('Chat restrictions: opens chat after a password and a phone code, on the old token', async () => {
  const page = await open('switchboard_sam');
  await bannerOf(page).click();
  await button(page, 'Verify Phone Number').click();
  await page.getByTestId('phone-verification-country').click();
  await page.getByTestId('country-picker-NL').click();
  // Typed as people in the chosen country write it, with a leading zero and a space.
  await page.getByTestId('phone-verification-number').fill('06 12345678');
  await button(page, 'Next').click();
  await button(page, 'Send Code').click();
  // The service wants the password before it sends a code, and asks for it on a page in a web
  // view.
  const login = await webViewPageIn(page);
  await login.getByLabel('Password', { exact: true }).fill('me-password');
  await login.getByRole('button', { name: 'Continue' }).click();
  const code = await enterCode(page, 'phone-code');

  // say also compares the token, so having entered the password mustn't have replaced it.
  await say(page, 'verified');
  const reports = () => JSON.stringify([...records('analytics'), ...records('crash')]);
  // Waits for an event from the phone form itself. Otherwise the search below could run on reports
  // that have nothing of it yet.
  await expect
    .poll(() => uploadAnalytics(page).then(() => reports().includes('phone_submit_button')))
    .toBe(true);
  // The code is searched for in quotes, because six digits could also turn up inside a longer
  // number. The phone number goes without its leading zero, so a form with a country code is found
  // as well. On a failure the matched text is shown.
  expect(new RegExp(`"${code}"|612345678|me-token`).exec(reports())?.[0]).toBeUndefined();
});
