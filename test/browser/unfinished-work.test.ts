/*
 * Checks that text a viewer has begun to write outlasts whatever happens to the phone and the
 * stream, and then goes out in one request. PLACES is a table of text fields: a row knows how to
 * open its field, how to send it and which mutation carries the text. The test at the end runs
 * once per row and lets the EVENTS happen one after another on the same page, comparing the
 * field's value after each. Where a row can be reopened, a link of the host first closes the
 * place, and the text has to come back. Sending comes last, so an earlier request with that
 * mutation is a failure.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { acceptChatRules, openComposer } from './composer';
import { skipCorvaleFirstRun } from './first-run-seen';
import { responseTo } from './responses';
import { webViewPageIn } from './web-view-page';

const app = withApp();

/** A place where a viewer writes. A new one is a new row. */
interface Place {
  login: string;
  path: string;
  /** The channel whose stream ends and begins meanwhile. */
  channel: string;
  /** What the viewer writes, if the place doesn't take any text. */
  text?: string;
  /** Opens the place and returns its text field. */
  open(page: Page): Promise<Locator>;
  /** The query that the screen beneath repeats after `awayMinutes` away. */
  rereads?: string;
  /**
   * Without it the viewer is away for 6 minutes. In a row with `rereads` the time must be long
   * enough for the screen to repeat that query, since the event waits for the response.
   */
  awayMinutes?: number;
  /** Opens the place again after a link of the host has closed it. */
  reopen?(page: Page): Promise<unknown>;
  /**
   * Gets the locator that `open` returned. Rows that send with a button of their own ignore it.
   */
  send(page: Page, field: Locator): Promise<void>;
  /** The mutation that sends the text. */
  mutation: string;
}

/**
 * The row's address, the button that opens the comments and the link of the host share this slug,
 * so all three mean the same clip.
 */
const CLIP = 'the-apple-incident-90051';
const openComments = (page: Page) => page.getByTestId(`feed-clip-comments-${CLIP}`).click();
/**
 * Looks the form up anew on each call, because `webViewPageIn` also waits until the view is at
 * rest. Both opening and sending need that before they click.
 */
const reportForm = (page: Page) => webViewPageIn(page.getByTestId('report-wizard'));

async function openLiveReport(page: Page): Promise<void> {
  await page.getByTestId('feed-menu-orla').click();
  await page.getByTestId('feed-overflow-report').click();
}

/** The vertical stage, whose chat panel is another than that of the landscape. */
const VERTICAL_STAGE = { login: 'me', path: '/theatre/tamsin?hasPortraitRendition=true', channel: 'tamsin' };

/**
 * The page is already open when `skipCorvaleFirstRun` runs, so a reload follows, and the field is
 * handed out once the vertical stage's own chat band is there.
 */
async function openVerticalChat(page: Page): Promise<Locator> {
  await skipCorvaleFirstRun(page);
  await page.reload();
  await page.getByTestId('corvale-chat-band').waitFor();
  return page.getByTestId('composer-input');
}

/** Presses Enter once the phone is upright again: until then, the field is that of the landscape's panel. */
async function sendInVerticalChat(page: Page, field: Locator): Promise<void> {
  await page.getByTestId('corvale-chat-band').waitFor();
  await field.press('Enter');
}

/**
 * Waits until the viewer's chat counts as the channel's one reader before mira speaks. A line said
 * earlier could miss the page, and there would be no name to tap.
 */
async function openCardOfMira(page: Page, channel: string): Promise<void> {
  await expect.poll(() => app.service.control('chat-readers', { channel })).toBe(1);
  app.service.control('chat-say', { channel, login: 'mira', text: 'you are all wrong' });
  // The viewer's own lines of earlier tests may be the last ones for a moment.
  await page.getByTestId('chat-message-name').filter({ hasText: 'Mira' }).last().click();
}

async function openPhoneForm(page: Page): Promise<Locator> {
  await page.getByTestId('chat-mode-tray-header').click();
  await page.getByRole('button', { name: 'Verify Phone Number' }).click();
  return page.getByTestId('phone-verification-number');
}

/**
 * For the phone number's row this is the sending under test. For the texted code's row it is a
 * step on the way to the field.
 */
async function sendPhoneNumber(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Send Code' }).click();
}

/**
 * The key becomes part of the test's title. A row may replace the path and channel of
 * VERTICAL_STAGE, but only below the spread, since the later property wins.
 */
const PLACES: Record<string, Place> = {
  "a reward's message": {
    ...VERTICAL_STAGE,
    // The balance is set before `openVerticalChat` reloads the page, so the app starts with it.
    // The field can be taken before the tray opens, because a locator looks its element up again
    // on each use.
    async open(page) {
      app.service.control('points', { channel: 'tamsin', balance: 9000 });
      const field = await openVerticalChat(page);
      await page.getByTestId('chat-tray-button-points').click();
      await page.getByTestId('reward-center-ftue-get-started').click();
      await page.getByRole('button', { name: 'Highlight My Message' }).click();
      await acceptChatRules(page);
      return field;
    },
    send: sendInVerticalChat,
    mutation: 'SendHighlightedChatMessage',
  },
  "a resubscription's message": {
    ...VERTICAL_STAGE,
    // The resubscription is set up before the reload, so that the callout can be there once the
    // chat has loaded.
    async open(page) {
      app.service.control('resub', { channel: 'tamsin' });
      await openVerticalChat(page);
      await page.getByTestId('share-resub-callout').getByRole('button', { name: 'Share' }).click();
      return openComposer(page);
    },
    send: sendInVerticalChat,
    mutation: 'Chat_ShareResub_UseResubToken',
  },
  'the report of a chatter': {
    ...VERTICAL_STAGE,
    async open(page) {
      await openVerticalChat(page);
      await openCardOfMira(page, 'tamsin');
      await page.getByTestId('chat-viewer-card-report').click();
      const form = await reportForm(page);
      await form.getByRole('radio').first().check();
      return form.getByRole('textbox');
    },
    send: async (page) => (await reportForm(page)).getByRole('button', { name: 'Send report' }).click(),
    mutation: 'ReportContent',
  },
  'an unban request': {
    ...VERTICAL_STAGE,
    path: '/theatre/captain_mundane',
    channel: 'captain_mundane',
    async open(page) {
      await page.getByRole('button', { name: 'Request Unban' }).click();
      return page.getByTestId('unban-request-form-reason');
    },
    send: (page) => page.getByRole('button', { name: 'Submit' }).click(),
    mutation: 'CreateUnbanRequest',
  },
  'a phone number for chat': {
    ...VERTICAL_STAGE,
    path: '/theatre/switchboard_sam',
    channel: 'switchboard_sam',
    text: '6123456789',
    open: openPhoneForm,
    send: sendPhoneNumber,
    mutation: 'UpdatePhoneNumber',
  },
  'a code that was texted': {
    login: 'me',
    path: '/theatre/switchboard_sam',
    channel: 'switchboard_sam',
    text: '123456',
    // Goes through the whole phone form first: number, two buttons, then the password in a web
    // page. `webViewPageIn` gets the whole page here and takes the first iframe on it, so no other
    // iframe may come before the login.
    async open(page) {
      const field = await openPhoneForm(page);
      await field.fill('6123456789');
      await sendPhoneNumber(page);
      const login = await webViewPageIn(page);
      await login.getByLabel('Password', { exact: true }).fill('me-password');
      await login.getByRole('button', { name: 'Continue' }).click();
      return page.getByTestId('verification-code');
    },
    send: (_page, field) => field.press('Enter'),
    mutation: 'UpdatePhoneNumberConfirmation',
  },
  'a code that was e-mailed': {
    login: 'me',
    path: '/theatre/postcard_pia',
    channel: 'postcard_pia',
    text: '123456',
    async open(page) {
      await page.getByTestId('chat-mode-tray-header').click();
      await page.getByRole('button', { name: 'Verify Email Address' }).click();
      return page.getByTestId('verification-code');
    },
    // Runs after all the events, so a single record means that none of them had a second code
    // mailed.
    async send(_page, field) {
      // Another code would have made this one worthless.
      expect(app.service.control('records', { kind: 'email-code' })).toHaveLength(1);
      await field.press('Enter');
    },
    mutation: 'ValidateVerificationCode',
  },
  'a stake on a prediction': {
    login: 'me',
    path: '/theatre/pax',
    channel: 'pax',
    text: '123',
    async open(page) {
      // The first event moves the viewer's clock ahead by 6 minutes, which is 360 s. With 1200 s
      // the prediction still has time left after that.
      app.service.control('perform', { scene: 'prediction', channel: 'pax', seconds: 1200 });
      await page.getByTestId('highlight-community-prediction-open').click();
      await page.getByTestId('prediction-custom-0').click();
      return page.getByTestId('prediction-amount');
    },
    send: (_page, field) => field.press('Enter'),
    mutation: 'MakePrediction',
  },
  "a timeout's own length": {
    login: 'ada',
    path: '/theatre/orla',
    channel: 'orla',
    text: '4321',
    async open(page) {
      await openCardOfMira(page, 'orla');
      await page.getByTestId('chat-viewer-card-timeout-custom-toggle').click();
      return page.getByTestId('chat-viewer-card-timeout-custom');
    },
    send: (_page, field) => field.press('Enter'),
    mutation: 'BanUserFromChatRoom',
  },
  "a clip's comment": {
    login: 'me',
    path: `/?surface=VexoraRN&tab=clips&clipSlug=${CLIP}`,
    channel: 'orla',
    async open(page) {
      await openComments(page);
      return page.getByTestId('clip-comments-input');
    },
    reopen: openComments,
    rereads: 'MwebVerticalFeedItems',
    awayMinutes: 61,
    send: (_page, field) => field.press('Enter'),
    mutation: 'CreateClipComment',
  },
  'the report of a live channel': {
    login: 'me',
    path: '/?surface=VexoraRN',
    channel: 'orla',
    async open(page) {
      await openLiveReport(page);
      const form = await reportForm(page);
      await form.getByRole('radio').first().check();
      return form.getByRole('textbox');
    },
    // The link of the host has led to the Clips tab, so the way back starts at the Live tab.
    async reopen(page) {
      await page.getByRole('tab', { name: 'Live' }).click();
      await openLiveReport(page);
    },
    rereads: 'MwebVerticalFeedItems',
    send: async (page) => (await reportForm(page)).getByRole('button', { name: 'Send report' }).click(),
    mutation: 'ReportContent',
  },
  "a recap's title": {
    login: 'orla',
    path: '/recaps/900',
    channel: 'orla',
    async open(page) {
      await page.getByLabel('Dismiss introduction').click();
      await page.getByTestId('recaps-curation-dismiss').click();
      return page.getByTestId('recaps-curation-title');
    },
    send: (page) => page.getByTestId('recaps-curation-save').click(),
    mutation: 'UpdateRecap',
  },
};

/** What can happen to the phone and to the stream while somebody writes. */
const EVENTS: Record<string, (page: Page, place: Place) => Promise<unknown>> = {
  async 'the viewer leaves for a while'(page, { rereads, awayMinutes = 6 }) {
    // Listening starts before the app comes back, so that a quick response isn't missed. Without
    // `rereads` there is no promise, and the `await` below has nothing to wait for.
    const reread = rereads && responseTo(page, rereads);
    await page.evaluate((minutes) => {
      const now = Date.now;
      window.vexoraHost.setDevice({ isAway: true });
      // The clock jumps between leaving and returning, so the absence seems long without any
      // waiting: 6 minutes add 6 × 60,000 = 360,000 ms to each reading. It isn't set back, so the
      // later events run on the moved clock.
      Date.now = () => now() + minutes * 60_000;
      window.vexoraHost.setDevice({ isAway: false });
    }, awayMinutes);
    await reread;
  },
  async 'the stream ends and begins while the connection is down'(page, { channel }) {
    await page.context().setOffline(true);
    // The order matters: the network goes first, so that a page whose push connection is dropped
    // can't connect again before the stream has ended. The stream begins again only after the
    // network is back.
    app.service.control('push-drop');
    app.service.control('stream-down', { login: channel });
    await page.context().setOffline(false);
    app.service.control('stream-up', { login: channel });
  },
  async 'the player is small for a while'(page) {
    await page.evaluate(() => {
      window.vexoraHost.emit('theatreDocked', { docked: true });
      // Lets a frame pass while the player is docked. Without it, both changes could fall into one
      // frame and the small player might never be drawn.
      return new Promise(requestAnimationFrame);
    });
    await page.evaluate(() => window.vexoraHost.emit('theatreDocked', { docked: false }));
  },
  'the phone turns sideways': (page) => page.setViewportSize(SIZES.landscape),
  'the phone turns upright': (page) => page.setViewportSize(SIZES.portrait),
};

it.each(Object.entries(PLACES))('Unfinished work: %s is still there, and is sent once', async (_, place) => {
  // Flags and recaps are in place before the page opens, so that its first requests already find
  // them.
  app.service.control('set-flags', { 'pemmaro-clip-comments': true, 'pemmaro-corvale': true });
  app.service.control('recaps', {});
  const page = await app.openAs(place.login, place.path);
  const sent: string[] = [];
  page.on('request', (request) => {
    const body = request.postData() ?? '';
    // The parenthesis makes the name match as a whole: `mutation UpdatePhoneNumber(` doesn't match
    // a request for `UpdatePhoneNumberConfirmation`, which begins with the same letters.
    if (body.includes(`mutation ${place.mutation}(`)) sent.push(body);
  });
  const field = await place.open(page);
  const { text = 'half a thought' } = place;
  await field.fill(text);
  // The effects add up, since the page isn't opened anew in between. The order of EVENTS also
  // leaves the phone upright at the end, which `sendInVerticalChat` relies on.
  for (const [event, happen] of Object.entries(EVENTS)) {
    await happen(page, place);
    expect(await field.inputValue(), event).toBe(text);
  }
  if (place.reopen) {
    await page.evaluate((link) => window.vexoraHost.emit('feedDeepLink', link), {
      tab: 'clips',
      clipSlug: CLIP,
    });
    // Proves that the link has really closed the place. Otherwise the value below could be read
    // from the old field, which would say nothing about restoring it.
    await field.waitFor({ state: 'detached' });
    await place.reopen(page);
    expect(await field.inputValue(), 'a link of the host').toBe(text);
  }
  expect(sent).toEqual([]);
  await place.send(page, field);
  // Each entry is a whole request body, so the text has to appear in it just as it was typed, for
  // example 123 for the stake.
  await expect.poll(() => sent).toEqual([expect.stringContaining(text)]);
});
