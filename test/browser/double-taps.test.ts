/*
 * Checks that a tap meant for one control sets off nothing else when the page changes under the
 * finger. A test aims at a control, lets the service or a held-back answer change the page, and
 * taps the old place, whatever lies there by then. The watchers run inside the page and start
 * before the change is set off, so that they can't miss it. The table `ACTS` feeds one shared test
 * that taps a button twice and expects a single mutation or purchase.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it, onTestFinished } from 'vitest';
import { withApp } from './app';
import { openComposer, waitForChat } from './composer';
import { skipCorvaleFirstRun } from './first-run-seen';
import { focusControl, pressControl } from './player-controls';

const app = withApp();

const say = (text: string) => app.service.control('chat-say', { channel: 'marlow', login: 'mira', text });

/** Opens marlow's chat as its moderator. */
async function openMarlow(): Promise<Page> {
  const page = await app.openAs('me', '/theatre/marlow');
  // Both topics and the chat need a listener before a test sends events, since the tests go on to
  // hold messages, ban and delete through the service.
  for (const topic of ['vodeder-queue', 'moderation-actions']) await app.waitForListener(topic);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow' })).toBe(1);
  return page;
}

/** Returns a function that taps where the element is now, whatever lies there by then. */
async function aimAt(element: Locator): Promise<() => Promise<void>> {
  // A trial click does everything but click: it waits until the element is visible, at rest,
  // enabled and not covered. The box read after it is therefore the final one.
  await element.click({ trial: true });
  const { x, y, width, height } = (await element.boundingBox()) ?? expect.fail('nothing to aim at');
  // Clicks bare coordinates. A locator's click would look the element up again and follow it to
  // its new place, which is just what a finger can't do.
  return () => element.page().mouse.click(x + width / 2, y + height / 2);
}

/**
 * Will tap a menu's entry in the moment in which it says something else. In the page, to be as fast as a finger. Returns a
 * function that waits for the tap.
 */
async function tapOnceChanged(entry: Locator): Promise<() => Promise<void>> {
  // The promise is wrapped in an object, because Playwright would wait for a bare one and the
  // caller could never go on to cause the change. The old text is read before the handle is
  // returned, so a change made afterwards is noticed.
  const tap = await entry.evaluateHandle((element) => {
    const before = element.textContent;
    const tapped = (async () => {
      while (element.textContent === before) await new Promise(requestAnimationFrame);
      for (const type of ['mousedown', 'mouseup', 'click'])
        element.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    })();
    return { tapped };
  });
  return () => tap.evaluate(({ tapped }) => tapped);
}

/**
 * Taps the place of a control in the first frame in which something else lies there, as a finger does that was on its way.
 * Begin before the control can leave, or let `leave` make it leave. Returns the button that got the tap, if any.
 */
async function tapOnceGone(page: Page, testID: string, leave?: () => unknown): Promise<string | null> {
  // Works in two stages that the page runs by itself: `aimed` settles once the control has come to
  // rest, and `tapped` once the tap has been made. Both sit in an object, so the handle comes back
  // while they are still pending.
  const tap = await page.evaluateHandle((id) => {
    // One deadline of 40 seconds covers both stages. After it the next frame throws with the
    // control's test ID and the stage that failed, instead of looping on.
    const end = performance.now() + 40_000;
    const nextFrame = (problem: string) => {
      if (performance.now() > end) throw new Error(`${id} ${problem}`);
      return new Promise(requestAnimationFrame);
    };
    const centreOf = (control?: Element) => {
      // Without a control the empty rectangle gives the point 0, 0, so `aimed` can start looking
      // before the control exists.
      const { left, top, width, height } = control?.getBoundingClientRect() ?? new DOMRect();
      return [left + width / 2, top + height / 2] as const;
    };
    type Place = ReturnType<typeof centreOf>;
    const hit = (place: Place) => document.elementFromPoint(...place);
    /** Whether the control gets a tap there, or what it lies in does, since it is disabled. */
    const isAt = (place: Place, control?: Element) =>
      Boolean(control?.contains(hit(place)) || hit(place)?.contains(control ?? null));
    // Several elements can carry the same test ID. This takes the first that would get a tap at
    // its own centre, and passes over covered ones.
    const findFree = () =>
      [...document.querySelectorAll(`[data-testid="${id}"]`)].find((control) =>
        isAt(centreOf(control), control),
      );
    const aimed = (async () => {
      let place = centreOf();
      // Right after it has come, it may still move.
      for (let frames = 0; frames < 5; frames++) {
        await nextFrame('never came to rest');
        const now = centreOf(findFree());
        // A missing or moved control sets the counter back to 0, and the loop's step makes it 1.
        // It then takes four more frames at the same place to reach 5, so the control has been
        // seen there five times in a row.
        if (!findFree() || String(now) !== String(place)) frames = 0;
        place = now;
      }
      return { control: findFree(), place };
    })();
    const tapped = aimed.then(async ({ control, place }) => {
      // Compares with the very element that was aimed at. Another one with the same test ID in
      // that place counts as something else, and so gets the tap.
      while (isAt(place, control)) await nextFrame('stays in its place');
      const target = hit(place);
      for (const type of ['mousedown', 'mouseup', 'click'])
        target?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
      // The tap may hit an icon or a text inside a button, so the search goes upwards. Null means
      // that no button was hit, which is what the callers expect.
      const button = target?.closest('[role=button]');
      return button ? button.ariaLabel || button.textContent : null;
    });
    return { aimed, tapped };
  }, testID);
  // The control may not leave before the aim is taken. `void` keeps the result, which contains an
  // element, from being sent out of the page.
  await tap.evaluate(async ({ aimed }) => void (await aimed));
  await leave?.();
  return tap.evaluate(({ tapped }) => tapped);
}

it('Double taps: one on a held message decides about no other, also if a colleague is faster', async () => {
  const page = await openMarlow();
  // All three messages are held, and each gets a row in the queue with an "Allow" of its own.
  for (const text of ['darn one', 'darn two', 'darn three']) say(text);
  await page
    .getByTestId('chat-vodeder-line')
    .last()
    .click({ position: { x: 20, y: 10 } });
  const row = (text: string) => page.getByTestId('vodeder-queue-row').filter({ hasText: text });
  const allow = (text: string) => row(text).getByRole('button', { name: 'Allow' });

  const tapFirst = await aimAt(allow('one'));
  await tapFirst();
  await row('one').getByText('Allowed').waitFor();
  // This second tap comes right after the row has changed, at the same coordinates, and must not
  // reach the row of another message.
  await tapFirst();
  // The row says "Allowed" before the service knows, and the colleague decides about the oldest that is open there.
  const posted = page.getByTestId('chat-message').filter({ hasText: 'darn' });
  await posted.first().waitFor();
  const tapSecond = await aimAt(allow('two'));
  // The colleague's decision falls on "darn two", since "darn one" has been posted by now. The
  // moderator's tap is already aimed at that row's "Allow".
  app.service.control('held-decide', { channel: 'marlow', allow: false });
  await row('two').getByText('Denied').waitFor();
  await tapSecond();
  // The third message must still offer the choice, and the chat must hold the first alone.
  // Together they show that neither stray tap allowed anything.
  await allow('three').waitFor();
  expect(await posted.allInnerTexts()).toEqual([expect.stringContaining('darn one')]);
  // Decided messages make room once the moderator's finger has rested.
  await row('one').waitFor({ state: 'detached' });
  await row('two').waitFor({ state: 'detached' });
  await allow('three').click({ trial: true });
});

/** Opens the menu of a new message, and returns its entry of that name. */
async function openMenu(page: Page, name: string): Promise<Locator> {
  say('good evening');
  const message = page.getByTestId('chat-message').filter({ hasText: 'good evening' });
  await message.hover({ position: { x: 370, y: 10 } });
  // Keeps the mouse button down until the menu has come, as a long press does. Releasing it
  // earlier would make this an ordinary click.
  await page.mouse.down();
  await page.getByTestId('chat-message-menu').waitFor();
  await page.mouse.up();
  const entry = page.getByRole('menuitem', { name, exact: true });
  await entry.click({ trial: true });
  return entry;
}

it('Double taps: "Ban" doesn’t lift the ban of a colleague who was faster', async () => {
  const page = await openMarlow();
  const entry = await openMenu(page, 'Ban');
  // Starts watching before the ban is sent. In the other order the entry could already say
  // "Unban", and the watcher would wait for a further change.
  const tapped = await tapOnceChanged(entry);
  app.service.control('chat-ban', { channel: 'marlow', login: 'mira' });
  await tapped();
  // An entry that acts closes the menu.
  expect(await page.getByRole('menuitem', { name: 'Unban' }).isVisible()).toBe(true);
});

it('Double taps: "Delete message" hits no other entry once a colleague has deleted it', async () => {
  const page = await openMarlow();
  const entry = await openMenu(page, 'Delete message');
  const tap = await entry.evaluateHandle((element) => {
    // The place is kept as numbers, because an element that has left the document measures as
    // zero.
    const { left, top, height } = element.getBoundingClientRect();
    const nextFrame = () => new Promise(requestAnimationFrame);
    const tapped = (async () => {
      while (element.isConnected) await nextFrame();
      // Lets one more frame pass after the entry has gone, so that the tap meets the menu as it is
      // drawn without it.
      await nextFrame();
      const hit = document.elementFromPoint(left + 60, top + height / 2);
      for (const type of ['mousedown', 'mouseup', 'click'])
        hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    })();
    return { tapped };
  });
  app.service.control('chat-delete', { channel: 'marlow' });
  await tap.evaluate(({ tapped }) => tapped);
  expect(await page.getByTestId('chat-message-menu').isVisible()).toBe(true);
});

it('Double taps: a tap on a suspicious chatter’s card hits nothing else when the warning comes above', async () => {
  const page = await openMarlow();
  const noor = { channel: 'marlow', login: 'noor' };
  app.service.control('low-trust', { ...noor, treatment: 'ACTIVE_MONITORING' });
  let answer = () => {};
  // Holds back the answer about the chatter until the test calls `answer`. The promise runs its
  // function at once, so `answer` is the real resolver before any request arrives. Requests that
  // don't mention `LowTrustUserProperties` go on without delay.
  const isAnswered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route('**/gql', async (route) => {
    if (route.request().postData()?.includes('LowTrustUserProperties')) await isAnswered;
    await route.continue();
  });
  app.service.control('chat-say', { ...noor, text: 'good evening' });
  const message = page.getByTestId('chat-message').filter({ hasText: 'good evening' });
  await message.getByTestId('chat-message-name').click();
  // Passes `answer` as what makes the control leave: the card is aimed at without the warning,
  // which then comes in above and pushes the button away.
  expect(await tapOnceGone(page, 'chat-viewer-card-timeout-quick', answer)).toBeNull();
});

it('Double taps: a tap on a story opens no other when the seen ones move to the end', async () => {
  const page = await app.openAs('me', '/');
  await page.getByTestId('collapsed-stories-tap').click();
  const next = page.getByTestId('story-sable');
  await next.click({ trial: true });
  const tap = await next.evaluateHandle((element) => {
    const { left, top, width } = element.getBoundingClientRect();
    const tapped = (async () => {
      // Here the story stays in the document and moves sideways, so a changed left edge is the
      // sign to tap.
      while (element.getBoundingClientRect().left === left) await new Promise(requestAnimationFrame);
      // Uses half the width downwards too, which gives a point in the upper part of the story,
      // level with the middle of a square of that width.
      const hit = document.elementFromPoint(left + width / 2, top + width / 2);
      for (const type of ['mousedown', 'mouseup', 'click'])
        hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    })();
    return { tapped };
  });
  // The service must know that the story was seen before the page hears that the viewer was
  // closed, as that event is what makes the page sort the stories anew.
  app.service.control('see-story', { login: 'me', creator: 'orla' });
  await page.evaluate("vexoraHost.emit('storiesViewerClosed', { allStoriesViewed: true, channelId: '' })");
  await tap.evaluate(({ tapped }) => tapped);
  // Anything that the stray tap had opened over the list would block this click, so it also shows
  // that nothing was opened.
  await next.click();
  await page.getByLabel(/Sable, \d of/).waitFor();
});

it('Double taps: one on "Leave" leaves the raid', async () => {
  const page = await app.openAs('mira', '/theatre/pax');
  await app.waitForListener('raid-v1');
  app.service.control('perform', { scene: 'raid', channel: 'pax', target: 'orla' });
  await page.getByLabel('Leave raid').dblclick({ delay: 60 });
  // After the double tap the raid must offer "Join" and stay that way. A second tap that counted
  // as joining would bring "Leave" back.
  await page.getByLabel('Join raid').waitFor();
  expect(await page.getByLabel('Leave raid').count()).toBe(0);
});

it('Double taps: one on "Playback settings" opens no other menu when "More" comes beside it', async () => {
  // Starts on another page so that the route is in place before the theatre page asks for its
  // extensions.
  const page = await app.openAs('mira', '/appeals');
  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // While this answer is held back, "More" has no reason to appear, and "Playback settings" stands
  // where it can be measured. Releasing the answer moves it.
  await page.route('**/gql', async (route) => {
    if (route.request().postData()?.includes('MobileExtensionsForChannel')) await isAnswered;
    await route.continue();
  });
  await page.goto(`${app.service.origin}/theatre/orla`);
  await focusControl(page, 'player-controls-settings');
  const tap = await page.getByTestId('player-controls-settings').evaluateHandle((element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const tapped = (async () => {
      while (element.getBoundingClientRect().left === left) await new Promise(requestAnimationFrame);
      const hit = document.elementFromPoint(left + width / 2, top + height / 2);
      for (const type of ['mousedown', 'mouseup', 'click'])
        hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    })();
    return { tapped };
  });
  answer();
  await tap.evaluate(({ tapped }) => tapped);
  // The control must still work after the stray tap: it opens its own settings, and the menu of
  // "More" is nowhere.
  await pressControl(page, 'player-controls-settings');
  await page.getByTestId('playback-settings').waitFor();
  expect(await page.getByTestId('theatre-more-menu').count()).toBe(0);
});

it('Double taps: one on a raid’s "Leave" opens no poll when the raid gets a card of its own', async () => {
  const page = await app.openAs('mira', '/theatre/lumi');
  for (const topic of ['raid-v1', 'channel-poll']) await app.waitForListener(topic);
  const play = (event: string) => app.service.control('play', { event, channel: 'lumi' });
  play('poll-start');
  await page.getByTestId('community-highlight-front').getByText('Where to next?').waitFor();
  // Begins before the raid has started and isn't awaited. The watcher waits for the join button to
  // appear and rest, and then for the raid's own card to replace it.
  const tapped = tapOnceGone(page, 'highlight-raid-join');
  play('raid-start');
  expect(await tapped).toBeNull();
  // The label "Expand" is still there, so the poll has stayed closed.
  expect(await page.getByLabel('Expand Poll highlight').count()).toBe(1);
});

it('Double taps: one on a gift’s "Dismiss" keeps the poll that takes its place', async () => {
  const page = await app.openAs('mira', '/theatre/tamsin');
  for (const topic of ['mystery-gift-purchase', 'channel-poll']) await app.waitForListener(topic);
  const play = (event: string) => app.service.control('play', { event, channel: 'tamsin' });
  play('gifts');
  const front = page.getByTestId('community-highlight-front');
  await front.getByText('to the community').waitFor();
  // Measured while the gift's card is in front. The test never dismisses that card itself: the
  // poll pushes it out.
  const { x, y, width, height } =
    (await front.getByRole('button', { name: 'Dismiss' }).boundingBox()) ?? expect.fail('nothing to aim at');
  // Runs in the page from now on without being awaited, so the poll can start below. The point is
  // handed over as numbers, since the button it belongs to will be gone.
  const tapped = front.evaluate(
    async (element, point) => {
      while (element.textContent?.includes('to the community')) await new Promise(requestAnimationFrame);
      // The poll's card has slid in by then.
      await new Promise((resolve) => setTimeout(resolve, 300));
      const hit = document.elementFromPoint(point.x, point.y);
      for (const type of ['mousedown', 'mouseup', 'click'])
        hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    },
    { x: x + width / 2, y: y + height / 2 },
  );
  play('poll-start');
  await tapped;
  // The poll's own "Dismiss" must be ready to press and its title still there, so the late tap
  // didn't close it.
  await front.getByRole('button', { name: 'Dismiss' }).click({ trial: true });
  expect(await page.getByTestId('highlight-channel-poll-title').count()).toBe(1);
});

/**
 * One row of the table below. The shared test opens `path`, lets `open` bring the page to where
 * `button` shows, and taps that twice. `button` and `never` are test IDs.
 */
interface Act {
  path: string;
  open?(page: Page): Promise<unknown>;
  button: string;
  /** The mutation that it sends. Without one it buys something. */
  operation?: string;
  /** What a second tap would open. */
  never?: string;
}

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

const ACTS: Record<string, Act> = {
  follow: {
    path: '/channel/tamsin',
    button: 'channel-profile-follow-button',
    operation: 'FollowUser',
    never: 'channel-profile-follow-button-unfollow-confirm',
  },
  'request to join': {
    path: '/theatre/orla',
    async open(page) {
      app.service.control('queue', { channel: 'orla' });
      await tap(page, 'collaboration-call-in-button');
    },
    button: 'call-in-action',
    operation: 'AddViewerToRTJQueue',
    never: 'call-in-withdraw',
  },
  vote: {
    path: '/theatre/juniper',
    async open(page) {
      app.service.control('perform', { scene: 'poll', channel: 'juniper', seconds: 600 });
      await tap(page, 'highlight-channel-poll-title');
      await page.getByRole('radio').first().click();
    },
    button: 'highlight-channel-poll-vote',
    operation: 'ChannelPollContext_VoteInPoll',
    never: 'highlight-channel-poll-vote-again',
  },
  prediction: {
    path: '/theatre/pax',
    async open(page) {
      app.service.control('perform', { scene: 'prediction', channel: 'pax', seconds: 600 });
      await tap(page, 'highlight-community-prediction-open');
    },
    button: 'prediction-quick-0',
    operation: 'MakePrediction',
  },
  reward: {
    path: '/theatre/orla',
    async open(page) {
      app.service.control('points', { channel: 'orla', balance: 900 });
      await tap(page, 'chat-tray-button-points');
      await tap(page, 'reward-center-ftue-get-started');
      await page.getByRole('button', { name: 'Drink some water' }).click();
    },
    button: 'points-redeem-confirm-button',
    operation: 'RedeemCustomReward',
  },
  cheer: {
    path: '/theatre/orla',
    async open(page) {
      // Sending doesn't cheer yet: the chat rules come up first, and accepting them is what sends
      // the mutation. That makes the accept button the one to tap twice.
      await waitForChat(page, 'orla');
      for (const testID of ['chat-tray-button-cheer', 'cheer-tile-Cheer-100', 'composer-send'])
        await tap(page, testID);
    },
    button: 'chat-rules-accept',
    operation: 'ChatInput_SendCheer',
  },
  'purchase of Zibs': {
    path: '/theatre/orla',
    async open(page) {
      const field = await openComposer(page);
      await tap(page, 'chat-tray-button-cheer');
      // Asks for 5000 while the test sets a balance of 1250, so the viewer has too few and is
      // offered to buy. The row names no operation, hence the ledger is counted.
      await field.fill('Cheer5000');
    },
    button: 'zibs-header-buy',
  },
  gift: {
    path: '/theatre/sable',
    open: (page) => tap(page, 'support-gift'),
    button: 'gift-bundle-5',
  },
};

/**
 * Taps, and taps the same place again as soon as it looks different, or at the end of a double tap's time. In the page, to be
 * as fast as a finger.
 */
const doubleTap = (control: Locator) =>
  control.evaluate(async (element) => {
    // Lets taps through to a button that ignores them, as it is on a phone.
    document.adoptedStyleSheets = [];
    const { left, top, width, height } = element.getBoundingClientRect();
    const [clientX, clientY] = [left + width / 2, top + height / 2];
    const find = () => document.elementFromPoint(clientX, clientY);
    const press = () => {
      for (const type of ['mousedown', 'mouseup', 'click'])
        find()?.dispatchEvent(
          new MouseEvent(type, { bubbles: true, cancelable: true, view: window, clientX, clientY }),
        );
    };
    const text = element.textContent;
    const end = performance.now() + 300;
    press();
    // Ends as soon as the text changes or something else covers the place, and after 300
    // milliseconds at the latest. The second press then meets the new state in its first frame, or
    // the unchanged button.
    while (performance.now() < end && element.textContent === text && element.contains(find()))
      await new Promise(requestAnimationFrame);
    press();
    // Requests wait for a moment, to leave together.
    for (let turn = 0; turn < 3; turn++) await new Promise((resolve) => requestIdleCallback(resolve));
  });

it.each(Object.entries(ACTS))('Double taps: one %s', async (_, { path, open, button, operation, never }) => {
  app.service.control('zibs', { balance: 1250 });
  app.service.control('store', { eligibility: 'eligible', prices: 'ok', next: 'buy' });
  const page = await app.openAs('me', path);
  // Collects the bodies of all requests in one string, so that an operation is found also when
  // several travel in one request.
  let sent = '';
  page.on('request', (request) => {
    sent += request.postData() ?? '';
  });
  const purchases = () => (app.service.control('ledger') as unknown[]).length;
  // Splitting at the operation's name gives one part more than there are occurrences: sent once,
  // it yields two parts and a count of 1. Rows without an operation count the entries in the
  // service's ledger.
  const count = () => (operation ? sent.split(`"operationName":"${operation}"`).length - 1 : purchases());
  await open?.(page);
  // Taken after `open`, so that whatever the preparation sent or bought doesn't count.
  const before = count();
  await page.getByTestId(button).click({ trial: true });
  await doubleTap(page.getByTestId(button));
  // `doubleTap` returns after waiting for requests to leave, so a second mutation would already
  // show here as `before + 2`.
  await expect.poll(count).toBe(before + 1);
  if (never) expect(await page.getByTestId(never).count()).toBe(0);
});

it('Double taps: one on "Cancel" stakes no points', async () => {
  app.service.control('perform', { scene: 'prediction', channel: 'kestrel', seconds: 600 });
  const page = await app.openAs('me', '/theatre/kestrel');
  await tap(page, 'highlight-community-prediction-open');
  await tap(page, 'prediction-custom-1');
  let sent = '';
  page.on('request', (request) => {
    sent += request.postData() ?? '';
  });
  const cancel = page.getByTestId('prediction-checkout').getByRole('button', { name: 'Cancel' });
  // Waits for the sheet to be at rest, because `doubleTap` measures the button once and doesn't
  // wait itself.
  await cancel.click({ trial: true });
  await doubleTap(cancel);
  // Below "Cancel" lies the page with the prediction, where the second tap may land. It must not
  // send a stake.
  expect(sent).not.toContain('MakePrediction');
});

it('Double taps: one on the chat field accepts no rules that the viewer hasn’t read', async () => {
  const page = await app.openAs('me', '/theatre/orla');
  await waitForChat(page, 'orla');
  // The sheet is then in place at once.
  await page.evaluate('vexoraHost.setDevice({ isReduceMotionOn: true })');
  const field = page.getByTestId('composer-closed');
  await field.click({ trial: true });
  await doubleTap(field);
  // The accept button must still be there to press. Had the second tap landed on it and accepted,
  // this click would wait in vain.
  await page.getByTestId('chat-rules-accept').click();
  await page.getByTestId('composer-input').waitFor();
});

it('Double taps: a tap on the vertical stage’s "Share" unfollows nobody when the controls hide by themselves', async () => {
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  // The tests of this file share one app, so the flag has to go off again, also when this test
  // fails.
  onTestFinished(() => void app.service.control('set-flags', { 'pemmaro-corvale': false }));
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  await page.goto(`${app.service.origin}/theatre/juniper?hasPortraitRendition=true`);
  // Focus inside the controls keeps them on screen, so the aim can be taken without a race against
  // their hiding. The blur passed below then lets them go.
  await focusControl(page, 'player-controls-share');
  // Without the focus they hide.
  const release = () => page.getByTestId('player-controls-share').blur();
  expect(await tapOnceGone(page, 'player-controls-share', release)).toBeNull();
  const question = page.getByTestId('support-follow-unfollow-modal');
  expect(await question.count()).toBe(0);
  // The question comes up on a deliberate press, which shows that the viewer still follows the
  // channel and that the button works.
  await page.getByTestId('support-follow').click();
  await question.waitFor();
});

it('Double taps: in a category’s filters, one opens the languages without choosing any, and one chooses a single language', async () => {
  const page = await app.openAs('me', '/category/small-talk');
  await page.getByTestId('category-filter-button').click();
  // The second click falls where the list of languages has just opened, and must not pick what
  // lies there.
  await page.getByTestId('category-filter-languages').dblclick();
  await page.getByTestId('language-result-fr').dblclick();
  const chips = page.getByTestId(/^language-search-chip-/);
  await chips.first().waitFor();
  // Exactly one chip means that the second click on French neither took it back nor chose the
  // language that moved into its place.
  expect(await chips.allTextContents()).toEqual(['Français']);
});
