/*
 * Tests that cards for simultaneous events leave room for each other at three screen sizes.
 * openWithSamples lets the service begin real events, finds the page's highlight store through
 * React's internals and leaves the store and one sample per kind on window. findFaults then runs
 * in the page, pushes the samples in pairs straight into that store and measures what is in view.
 * The samples must therefore be complete before the first check. A last test sends bursts of
 * updates through the service instead.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { HighlightItem, HighlightStackStore } from '#app/community/highlights';
import { withApp } from './app';

const app = withApp();

/**
 * The input is spread last, so a call can name another channel than the default, as the burst test
 * does.
 */
const control = (name: string, input = {}) => app.service.control(name, { channel: 'orla', ...input });
/**
 * Returns a function, so building the table below starts nothing; an event begins when its entry
 * is called.
 */
const play = (event: string) => () => control('play', { event });

/** How each kind of event begins. A drop is there from the start. */
const EVENTS: Record<string, () => unknown> = {
  raid: play('raid-start'),
  poll: play('poll-start'),
  prediction: play('prediction-start'),
  pinned_chat: play('pin'),
  community_boost: play('boost-start'),
  creator_goal: play('goal-reached'),
  community_gift: play('gifts'),
  shared_chat: play('shared-chat-start'),
  rtj_queue_open: () => control('queue'),
  shoutout: () => control('perform', { scene: 'shoutout', target: 'tamsin' }),
  zelvane: () => control('zelvane-start'),
  // Ends the Zelvane that the entry before it has started. The loop over this table follows the
  // order in which the keys are written, so the two entries can't change places.
  trovik() {
    control('zelvane-end');
    control('trovik-start');
  },
};

/** What needs a campaign or a flag that hides other kinds, so the test pushes it by itself. */
const PAYLOADS = {
  community_challenge: {
    goalID: 'challenge',
    title: 'One song in another language',
    description: 'Chat picks the language.',
    pointsContributed: 0,
    goalAmount: 50_000,
    goalType: 'COMMUNITY',
    milestone: 'started',
  },
  lofter_opportunity: { eventID: 'lofter', remainingSeconds: 60, impressionsContributed: 40, expiresAt: 0 },
  promotion: {
    channelID: 'channel',
    campaign: { campaignType: 'promtide_subs', discountPercent: 25, startDate: '', endDate: '2100-01-01' },
  },
  social_sharing_badge: { channelID: 'channel' },
};

/**
 * Tells the type checker what openWithSamples puts on window and findFaults reads there. A
 * navigation would lose both values.
 */
declare global {
  interface Window {
    stack: HighlightStackStore;
    /** One highlight of each kind, as its service has pushed it. */
    samples: Record<string, HighlightItem>;
  }
}

/** Opens a theatre, and collects a highlight of each kind. To push those again takes neither a message nor a wait. */
async function openWithSamples(): Promise<Page> {
  // The test runs once for each size, so what an earlier run began has to go before flags and
  // drops are set.
  control('start-over');
  control('set-flags', { 'pemmaro-trovik': true, promotions_boost_viewer: true });
  control('drops');
  const page = await app.openAs('me', '/theatre/orla');
  for (const topic of ['raid-v1', 'zelvane-v1', 'user-private-callouts']) await app.waitForListener(topic);
  await page.getByTestId('highlight-drops').waitFor();
  await page.evaluate(() => {
    // The store is the value of a context above the cards.
    type Fiber = { return: Fiber; memoizedProps?: { value?: Partial<HighlightStackStore> } };
    const card = document.querySelector('[data-testid="community-highlight"]') as never as Record<
      string,
      Fiber
    >;
    // React stores its fiber on a DOM node under a key with a random ending, so only the beginning
    // can be matched.
    const key = Object.keys(card).find((name) => name.startsWith('__reactFiber$')) ?? '';
    let fiber = card[key] as Fiber;
    // Climbs from the card towards the root until a provider's value has pushHighlight. Without
    // such a provider the climb ends in a null parent and throws, so the test stops here rather
    // than with an empty store.
    while (!fiber.memoizedProps?.value?.pushHighlight) fiber = fiber.return;
    window.stack = fiber.memoizedProps.value as HighlightStackStore;
    window.samples = {};
    const collect = () => {
      // Keeps the first item of each type, also after the store has dropped or updated it.
      for (const item of window.stack.getState().highlights) window.samples[item.event.type] ??= item;
    };
    // The drops are in the store already and may cause no further change, so they are collected
    // before the subscription.
    collect();
    window.stack.subscribe(collect);
  });
  for (const [type, begin] of Object.entries(EVENTS)) {
    begin();
    // Waits for each kind before the next begins, because a later event may push an earlier one
    // out before it has been sampled.
    await expect.poll(() => page.evaluate(() => Object.keys(window.samples))).toContain(type);
  }
  await page.evaluate((payloads) => {
    const add = (type: string, payload: unknown) => {
      // These samples have no expiry of their own, so push gives them no lifetime.
      window.samples[type] = { event: { type, payload } } as HighlightItem;
    };
    for (const [type, payload] of Object.entries(payloads)) add(type, payload);
    // Borrows the payload of the community gift, which the loop above has waited for.
    add('community_sub_gift', window.samples.community_gift?.event.payload);
  }, PAYLOADS);
  return page;
}

/** Puts each kind on top of each other one, and returns what isn't in view although it should be. */
const findFaults = (page: Page) =>
  page.evaluate(async () => {
    // The pairs are tried inside the page, so each costs a few frames instead of several calls
    // from the test.
    const { stack, samples } = window;
    const RUNS_OUT = ['raid', 'poll', 'prediction', 'trovik', 'zelvane'];
    const PATIENCE_MS = 3000;
    const find = (testID: string) => [...document.querySelectorAll(`[data-testid="${testID}"]`)];
    /** Whether an element can be seen, its upper and lower edge included. */
    function isShown(element: Element): boolean {
      const { left, top, width, height } = element.getBoundingClientRect();
      const stackOfCards = element.closest('[data-testid="community-highlight"]');
      // Probes an eighth of the way across: for a card 320 wide at left 10, at x = 50. A point
      // outside the viewport hits nothing and counts as hidden.
      const isHit = (y: number) => {
        // Not in the middle, where a pill announces what else has come.
        const hit = document.elementFromPoint(left + width / 8, y);
        // A part that takes no taps is hit through its parent.
        return element.contains(hit) || (hit?.contains(element) && stackOfCards?.contains(hit)) === true;
      };
      // All three heights must hit. For a top of 100 and a height of 80 they are 102, 140 and 178,
      // so a card that is covered at one edge isn't shown.
      return height > 0 && [top + 2, top + height / 2, top + height - 2].every(isHit);
    }
    /** A Trovik's prize hangs out of its card. */
    const isCut = (body: Element) =>
      getComputedStyle(body).overflowY !== 'visible' && body.scrollHeight > body.clientHeight + 1;

    // Returns the first fault that applies, or null. A scrolling body counts as cut from two
    // pixels of overflow on, which leaves one for rounding.
    function faultOf(types: string[]): string | null {
      const cards = find('community-highlight-body-scroll').filter(isShown);
      const lines = find('community-highlight-compact').filter(isShown);
      const due = types.filter((type) => RUNS_OUT.includes(type));
      if (cards.some(isCut)) return 'the card is cut';
      // Compares numbers, not kinds: a raid with a poll needs two cards or lines in view, a raid
      // with a pin only one.
      if (cards.length + lines.length < due.length) return 'something that runs out is away';
      if (types.includes('raid') && !find('highlight-raid-join').some(isShown))
        return 'no way out of the raid';
      return find('composer').some(isShown) ? null : 'no composer';
    }
    function push(type: string): void {
      const { event, expiresAt } = samples[type] as HighlightItem;
      // A sample may be old by now, so one that expires gets a fresh minute. One without an expiry
      // spreads nothing here.
      const lifetime = expiresAt && { startedAt: Date.now(), expiresAt: Date.now() + 60_000 };
      stack.pushHighlight({ id: type, event, viewUUID: 'view', ...lifetime });
    }
    // The timeout inside the frame callback lets the browser lay out and paint before the next
    // measurement.
    const nextFrame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

    const faults: string[] = [];
    for (const first of Object.keys(samples)) {
      // The first event stays for the whole inner loop, while the second is removed after each
      // try. As both loops go over all kinds, each tested pair comes in both orders.
      stack.removeAll();
      push(first);
      for (const second of Object.keys(samples)) {
        // Nothing is promised about two that only bring news.
        if (second === first || ![first, second].some((type) => RUNS_OUT.includes(type))) continue;
        push(second);
        await nextFrame();
        let fault = faultOf([first, second]);
        // A good pair passes after one frame. A fault is looked at again each frame for up to 3000
        // ms, so only one that lasts is noted.
        for (const end = performance.now() + PATIENCE_MS; fault && performance.now() < end; ) {
          await nextFrame();
          fault = faultOf([first, second]);
        }
        if (fault) faults.push(`${second} after ${first}: ${fault}`);
        stack.removeHighlight(second);
      }
    }
    return faults;
  });

it.each([
  [390, 844],
  [360, 640],
  [844, 390],
])(
  'Events together: at %i × %i, what runs out is in view, whole and with its buttons, whatever else comes',
  async (width, height) => {
    const page = await openWithSamples();
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await page.setViewportSize({ width, height });
    const isUpright = height > width;
    const toggleDetails = () => page.getByTestId('channel-metadata-title').click();
    // A soft expectation lets the later situations run too, so one run tells of the faults in
    // each.
    const check = async (situation: string) => expect.soft(await findFaults(page), situation).toEqual([]);
    await check('nothing else');
    if (isUpright) {
      await toggleDetails();
      await check('open details');
    }
    // The callout stays for the rest of the test, so an upright screen is checked with open
    // details first, and then once more with the details closed.
    control('callout', { viewer: 'me', sample: 'page' });
    await check(isUpright ? 'a callout and open details' : 'a callout');
    if (!isUpright) return;
    await toggleDetails();
    await check('a callout');
  },
  // Each check goes through all pairs of events.
  400_000,
);

it('Events together: no burst of updates takes the cards away', async () => {
  const page = await app.openAs('me', '/theatre/pax');
  for (const topic of ['poll', 'creator-goal-v1']) await app.waitForListener(topic);
  const cards = page.getByTestId('community-highlight');
  for (const [first, update] of [
    ['poll-start', 'poll-votes'],
    ['goal-reached', 'goal-reached'],
  ] as const) {
    control('play', { event: first, channel: 'pax' });
    await cards.waitFor();
    // Sent without a wait in between, so the updates come as a burst. The pin after them is one
    // more event that the cards must take in.
    for (let count = 0; count < 70; count++) control('play', { event: update, channel: 'pax' });
    control('play', { event: 'pin', channel: 'pax' });
  }
  await cards.getByText('Where to next?').waitFor();
});
