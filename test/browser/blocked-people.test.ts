/*
 * Checks, place by place, that people whom the viewer has blocked stay out of sight. Each row of
 * `PLACES` opens a path, and its `reach` makes a blocked person and another one do the same thing,
 * or finds both where the page would list them. The shared test at the end blocks four people,
 * calls `reach`, waits for the other person to show, and only then expects nothing of the blocked
 * one.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { raidsOf } from '../../service/domains/raids/actions';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { openComposer } from './composer';

const app = withApp();
const CLIP = 'the-apple-incident-90051';
/**
 * `options` is spread last, so a `channel` in it would win over `orla`.
 */
const inOrla = (control: string, options: object) =>
  app.service.control(control, { channel: 'orla', ...options });

interface Sight {
  /** Who isn't blocked did the same, so the place is up to date once this shows. */
  other: Locator;
  /**
   * What must not be there in the end. It may match nothing from the start.
   */
  blocked: Locator;
}

interface Place {
  path: string;
  /** Whether it can come before the list of blocked people has loaded. It then goes with the list. */
  canBeatList?: boolean;
  /** How long the list takes to load, in milliseconds. */
  listDelay?: number;
  /**
   * Brings both people to the place and returns their locators; the caller does the waiting for
   * them.
   */
  reach(page: Page): Promise<Sight>;
}

const SHOUTOUT: Place = {
  path: '/theatre/orla',
  canBeatList: true,
  async reach(page) {
    // A push sent before the page listens would be missed, and the test would wait for Kestrel in
    // vain.
    for (const topic of ['raid-v1', 'shoutout-v1']) await app.waitForListener(topic);
    // The blocked one goes first, so hers has had its chance by the time Kestrel's shows.
    for (const target of ['tamsin', 'kestrel']) inOrla('perform', { scene: 'shoutout', target });
    return { other: page.getByText('Kestrel'), blocked: page.getByText('Tamsin') };
  },
};

/** The ways in which blocked people could reach the viewer. A new place is a new row. */
const PLACES: Record<string, Place> = {
  chat: {
    path: '/theatre/orla',
    async reach(page) {
      // Nobody may speak before the page reads the chat.
      await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
      for (const login of ['mira', 'noor']) inOrla('chat-say', { login, text: `${login} was here` });
      return { other: page.getByText('noor was here'), blocked: page.getByText('mira was here') };
    },
  },
  'a suggestion after “@”': {
    path: '/theatre/orla',
    async reach(page) {
      await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
      // Ada is blocked only after she has written.
      for (const login of ['ada', 'noor']) inOrla('chat-say', { login, text: `${login} was here` });
      await page.getByText('noor was here').waitFor();
      const field = await openComposer(page);
      // Blocks Ada from within the chat, unlike the people blocked before the page opened. Her
      // message going away shows that the block has taken effect, and only then is the “@” typed.
      await field.fill('/block ada ');
      await field.press('Enter');
      await page.getByRole('button', { name: 'Block', exact: true }).click();
      await page.getByText('ada was here').waitFor({ state: 'detached' });
      await field.pressSequentially('@');
      const match = page.getByTestId('autocomplete-match');
      return { other: match.filter({ hasText: 'Noor' }), blocked: match.filter({ hasText: 'Ada' }) };
    },
  },
  'a shout-out': SHOUTOUT,
  'an early shout-out': { ...SHOUTOUT, listDelay: 5000 },
  'the thanks for a gift': {
    path: '/theatre/orla',
    async reach(page) {
      await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
      for (const from of ['noor', 'mira']) inOrla('gift-sub', { from });
      // A marker sent after both gifts: once it shows in chat, the gifts before it have been sent
      // too.
      inOrla('chat-say', { login: 'noor', text: 'how generous' });
      await page.getByText('how generous').waitFor();
      const thanks = page.getByText('You received a Gift Sub from');
      return { other: thanks.filter({ hasText: 'Noor' }), blocked: thanks.filter({ hasText: 'Mira' }) };
    },
  },
  'the streamers that a profile suggests': {
    path: '/channel/orla',
    async reach(page) {
      const suggested = (login: string) => page.getByTestId(`channel-profile-home-streamer-${login}`);
      return { other: suggested('kestrel'), blocked: suggested('brio') };
    },
  },
  'the comments on a clip': {
    path: `/?tab=clips&clipSlug=${CLIP}`,
    async reach(page) {
      // Both comments are written before the comments are opened, so they come with the first
      // load.
      for (const login of ['mira', 'noor'])
        app.service.control('clip-comment', { clip: 'The apple incident', login, text: `${login} was here` });
      await page.getByTestId(`feed-clip-comments-${CLIP}`).click();
      return { other: page.getByText('noor was here'), blocked: page.getByText('mira was here') };
    },
  },
  'the recaps of a category': {
    path: '/category/studio-sessions',
    canBeatList: true,
    async reach(page) {
      app.service.control('recaps', { channels: ['sable', 'bossa_bit'] });
      app.service.control('set-flags', { 'pemmaro-category-recaps-experiment': 'recaps' });
      // The page was opened before the recaps and the flag were set, so it has to load again to
      // meet them.
      await page.reload();
      const shelf = page.getByTestId('category-recaps-shelf');
      return { other: shelf.getByText('BossaBit'), blocked: shelf.getByText('Sable') };
    },
  },
  'a raid': {
    path: '/theatre/orla',
    async reach(page) {
      await app.waitForListener('raid-v1');
      const { world } = app.service.context;
      inOrla('perform', { scene: 'raid', target: 'sable', seconds: 1 });
      // The raid to the blocked channel must be over before the next begins; a viewer who had
      // followed it would no longer be in Orla's channel for the second.
      await expect.poll(() => raidsOf(world).size).toBe(0);
      // It takes along who is still there.
      inOrla('perform', { scene: 'raid', target: 'pax', seconds: 5 });
      await page.waitForURL(/theatre\/pax/);
      return { other: page.getByText('Welcome to pax'), blocked: page.getByText('Welcome to sable') };
    },
  },
};

it.each(Object.keys(PLACES))('Blocked people don’t reach the viewer through %s', async (name) => {
  // The rows share one service, so each begins with a fresh start instead of the chat and raids of
  // the row before.
  app.service.control('start-over');
  app.service.control('set-flags', { 'pemmaro-clip-comments': true });
  const { world } = app.service.context;
  // Set in the world directly and before the page opens, so the list that the app loads already
  // holds all four.
  requireUser(world, 'me').blockedUsers = ['mira', 'sable', 'tamsin', 'brio'].map((login) =>
    requireUser(world, login),
  );
  const { path, canBeatList, listDelay, reach } = PLACES[name] as Place;
  // Has to be planned before the page opens, as that is when the list may be asked for. With 5000
  // the shout-out gets a head start of about five seconds.
  if (listDelay) app.service.control('next-answer', { operation: 'BlockedUsers', delay: listDelay });
  const page = await app.openAs('me', path);
  const { other, blocked } = await reach(page);
  // Without this wait, a place that hasn't loaded yet would pass as one without blocked people.
  await other.first().waitFor();
  // By itself, a shout-out would stay for half a minute.
  if (canBeatList) await expect.poll(() => blocked.count(), { timeout: 20_000 }).toBe(0);
  // Where the list can't be beaten, this single look is the whole check: even a brief appearance
  // at this moment fails. The other places have up to 20 seconds to clear, less than a shout-out
  // lasts by itself, so one that merely ran out wouldn't pass.
  expect(await blocked.count()).toBe(0);
});
