/*
 * Checks that every row of WAYS ends in the theatre that suits the channel. For each way, one page
 * visits the channels of THEATRES in turn, and `theatreOn` puts what is on screen into words that
 * can be compared with the table. Some ways first arrange something in the service, such as a
 * guest, a co-stream or a raid. A way's `open` may return before the theatre is there, because the
 * test polls for the result.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { withApp } from './app';
import { pressControl, pressInMiniPlayer } from './player-controls';

const app = withApp();

/** An upright stream, a usual one and a channel that is offline, each with its stage and the size of its video. */
const THEATRES = {
  juniper: 'vertical stage, 390 × 693',
  orla: 'classic stage, 390 × 219',
  mabel: 'offline',
};
type Login = keyof typeof THEATRES;

interface WayIn {
  open(page: Page, login: Login): Promise<unknown>;
  /** Whether only live channels can be opened this way. */
  isForLive?: boolean;
}

const visit = (page: Page, path: string) => page.goto(app.service.origin + path);
const userOf = (login: string) => app.service.context.world.userByLogin(login);
const nameOf = (login: Login) => userOf(login)?.displayName ?? '';

/** Joins the co-stream, as only the channel itself can. */
async function joinCostream(login: Login, organizer: string): Promise<void> {
  // The request goes straight from the test to the service with the channel's own token, while the
  // page stays signed in as another viewer.
  const input = `{ costreamerID: "${userOf(login)?.id}", organizerID: "${userOf(organizer)?.id}" }`;
  await fetch(`${app.service.origin}/gql`, {
    method: 'POST',
    headers: { authorization: `OAuth ${login}-token`, 'content-type': 'application/json' },
    body: JSON.stringify({ query: `mutation { startCostreaming(input: ${input}) { error } }` }),
  });
}

/** Everything that leads to a channel. What a feature adds is a new row. */
const WAYS: Record<string, WayIn> = {
  'the address of a theatre': { open: (page, login) => visit(page, `/theatre/${login}`) },
  'a shared link, in capitals': { open: (page, login) => visit(page, `/${nameOf(login)}`) },
  'the Following tab': {
    isForLive: true,
    async open(page, login) {
      await visit(page, '/?tab=following');
      await page.getByTestId(`following-title-${login}`).click();
    },
  },
  'a category': {
    isForLive: true,
    async open(page, login) {
      // The category is taken from the channel's current stream, so this way needs a live channel.
      const game = userOf(login)?.stream?.game;
      await visit(page, `/category/${game?.slug}`);
      await page.getByTestId(`category-live-card-${login}-open`).click();
    },
  },
  'a profile': {
    isForLive: true,
    async open(page, login) {
      await visit(page, `/channel/${login}`);
      await page.getByTestId('channel-profile-live-hero').click();
    },
  },
  'a guest’s name': {
    // The guest is removed again after the tap, because the same page then tries the next channel,
    // which should be pax's only guest.
    async open(page, login) {
      const guest = { channel: 'pax', guest: login };
      app.service.control('guest-add', guest);
      await visit(page, '/theatre/pax');
      await page.getByTestId('collaboration-cohost-button').click();
      await page.getByTestId(`collaborator-${login}-link`).click();
      app.service.control('guest-remove', guest);
    },
  },
  'a co-streamer’s name': {
    isForLive: true,
    async open(page, login) {
      await joinCostream(login, 'kestrel');
      await visit(page, '/theatre/kestrel');
      await page.getByTestId('channel-metadata').getByTestId('viewer-stats-viewers').click();
      await page.getByTestId(`costreamer-row-${login}`).click();
    },
  },
  'the small player': {
    isForLive: true,
    async open(page, login) {
      await visit(page, `/?channel=${login}`);
      await pressControl(page, 'player-controls-minimize');
      await pressInMiniPlayer(page, 'expand');
    },
  },
  'a raid': {
    isForLive: true,
    // Nobody taps anything here: the page has to move by itself. It must listen for raids before
    // the scene starts, or the raid would pass unnoticed.
    async open(page, login) {
      await visit(page, '/theatre/pax');
      await app.waitForListener('raid-v1');
      app.service.control('perform', { scene: 'raid', channel: 'pax', target: login, seconds: 1 });
    },
  },
};

async function theatreOn(page: Page): Promise<string> {
  // Comes first because an offline channel has no size to compare, whatever stage it is shown on.
  if (await page.getByText('is offline').filter({ visible: true }).count()) return 'offline';
  const stage = (await page.getByTestId('corvale-stage').count()) ? 'vertical' : 'classic';
  const video = page.getByTestId('theatre-player').filter({ visible: true });
  // This matches no entry of THEATRES, so the poll goes on until a player can be seen.
  if (!(await video.count())) return 'none';
  const { width = 0, height = 0 } = (await video.boundingBox()) ?? {};
  // Rounding down gives whole numbers for a width of 390: 16:9 makes it 219.375 high, so 219, and
  // 9:16 makes it 693.33 high, so 693.
  return `${stage} stage, ${Math.floor(width)} × ${Math.floor(height)}`;
}

// `void` drops the result, since Vitest would take a function returned from this hook for its
// clean-up.
beforeAll(() => void app.service.control('set-flags', { 'pemmaro-corvale': true }));

it.each(Object.entries(WAYS))(
  '%s leads to the theatre that suits the channel',
  async (_way, { open, isForLive }) => {
    const page = await app.openAs('me', '/appeals');
    for (const login of Object.keys(THEATRES) as Login[]) {
      if (isForLive && THEATRES[login] === 'offline') continue;
      // The shell restores its screens when the same address is opened again.
      await visit(page, '/appeals');
      await open(page, login);
      // The channel's name has to be visible before the stage is read, so that the stage belongs
      // to this channel.
      await page.getByText(nameOf(login)).filter({ visible: true }).first().waitFor();
      await expect.poll(() => theatreOn(page)).toBe(THEATRES[login]);
    }
  },
);
