import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { pressControl, pressInMiniPlayer } from './player-controls';
import { expectPlaying } from './playing';
import { pressNow } from './press-now';

const app = withApp();

interface Chat {
  channel: string;
  /** The surface that shows it. */
  surface: Locator;
}

const field = ({ surface }: Chat) => surface.getByTestId('composer-input');
const messages = ({ surface }: Chat, text: string) =>
  surface.getByTestId('chat-message').filter({ hasText: text });
const shows = async (locator: Locator) => (await locator.count()) > 0;
const hasWritten = async (chat: Chat, text: string) => (await field(chat).inputValue()).includes(text);
const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

/** Opens the card of whoever has said the text, and presses a button there. */
async function pressInCard(page: Page, chat: Chat, said: string, button: string): Promise<void> {
  // While the keyboard is up, the first tap beside it only closes it.
  await field(chat).blur();
  const name = messages(chat, said).last().getByTestId('chat-message-name');
  await name.waitFor();
  // A snackbar above the small player can lie over it.
  await pressNow(name);
  await tap(page, `chat-viewer-card-${button}`);
}

async function closeCard(page: Page): Promise<void> {
  await page.keyboard.press('Escape');
  await page.getByTestId('chat-viewer-card-sheet').waitFor({ state: 'detached' });
}

interface Deed {
  act(page: Page, chat: Chat): Promise<unknown>;
  /** Whether it has been done in the chat. */
  isDoneIn(chat: Chat): Promise<boolean>;
}

/** What a viewer can do in a chat. A new feature is a new row. */
const DEEDS: Record<string, Deed> = {
  cheer: {
    async act(_page, chat) {
      await field(chat).fill('Cheer100 bravo');
      await chat.surface.getByTestId('composer-send').click();
    },
    isDoneIn: (chat) => shows(messages(chat, 'bravo')),
  },
  'redeem a reward': {
    async act(page, chat) {
      await chat.surface.getByTestId('chat-tray-button-points').click();
      const start = page.getByTestId('reward-center-ftue-get-started');
      const reward = chat.surface.getByRole('button', { name: 'Highlight My Message' });
      await start.or(reward).first().waitFor();
      if (await start.isVisible()) await start.click();
      await reward.click();
      await field(chat).fill('look at this');
      await field(chat).press('Enter');
    },
    isDoneIn: (chat) => shows(messages(chat, 'look at this')),
  },
  'give a subscription': {
    async act(page, chat) {
      await pressInCard(page, chat, 'hi from Ben', 'gift-sub');
      await tap(page, 'single-gift-purchase');
      await page.getByRole('button', { name: 'Buy', exact: true }).click();
      await page.getByTestId('recipient-gift-sheet').waitFor({ state: 'detached' });
    },
    isDoneIn: ({ surface }) => shows(surface.getByText(/Ada.? gifted/)),
  },
  'mark a suspicious chatter': {
    async act(page, chat) {
      await pressInCard(page, chat, 'hi from Noor', 'monitor');
      await closeCard(page);
      for (const channel of ['orla', 'pax'])
        app.service.control('chat-say', { channel, login: 'noor', text: 'hi from Noor again' });
      await messages(chat, 'hi from Noor again').last().waitFor();
    },
    isDoneIn: ({ surface }) => shows(surface.getByTestId('chat-low-trust-monitoring-line')),
  },
  'time somebody out': {
    async act(page, chat) {
      await pressInCard(page, chat, 'hi from Mira', 'timeout-quick');
      await closeCard(page);
    },
    isDoneIn: (chat) => shows(messages(chat, 'timed out')),
  },
  'thank for a gift': {
    // A snackbar can lie over it.
    act: (_page, { surface }) =>
      pressNow(
        surface.getByTestId('chat-private-callout-thank-sub-gifter').getByRole('button', { name: 'Thank' }),
      ),
    isDoneIn: (chat) => hasWritten(chat, 'Thank you'),
  },
  mention: {
    act: (page, chat) => pressInCard(page, chat, 'hi from Ben', 'mention'),
    isDoneIn: (chat) => hasWritten(chat, '@Ben '),
  },
  reply: {
    act: (page, chat) => pressInCard(page, chat, 'hi from Ben', 'message-reply'),
    isDoneIn: ({ surface }) => shows(surface.getByTestId('reply-banner')),
  },
};

it('Two chats: what a viewer does in one of them happens there, and not in the other', async () => {
  const page = await app.openAs('ada', '/?channel=orla');
  const orla = { channel: 'orla', surface: page.locator('[data-surface=VexoraRNTheatre]') };
  const pax = { channel: 'pax', surface: page.locator('[data-surface=VexoraRNChannelProfile]').last() };
  await expectPlaying(orla.surface.locator('video'));
  await pressControl(page, 'player-controls-minimize');
  await page.getByText('Browse', { exact: true }).first().click();
  await page.locator('[data-surface=Directory]').getByText('Chess', { exact: true }).click();
  await tap(page, 'category-live-card-pax-broadcaster');
  await pax.surface.getByTestId('channel-profile-tabs-chat').click();
  app.service.control('zibs', { viewer: 'ada', balance: 5000 });
  for (const { channel } of [orla, pax]) {
    await expect.poll(() => app.service.control('chat-readers', { channel })).toBe(1);
    app.service.control('points', { channel, viewer: 'ada', balance: 9000 });
    app.service.control('gift-sub', { channel, user: 'ada', from: 'juniper' });
    for (const name of ['Mira', 'Noor', 'Agnes', 'Ben'])
      app.service.control('chat-say', { channel, login: name.toLowerCase(), text: `hi from ${name}` });
  }

  for (const [name, { act, isDoneIn }] of Object.entries(DEEDS)) {
    await act(page, pax);
    await expect
      .poll(() => Promise.all([pax, orla].map(isDoneIn)), { message: `${name}, over a small player` })
      .toEqual([true, false]);
  }
  await pressInMiniPlayer(page, 'expand');
  for (const [name, { act, isDoneIn }] of Object.entries(DEEDS)) {
    expect(await isDoneIn(orla), `${name}, while its chat was hidden`).toBe(false);
    await act(page, orla);
    await expect.poll(() => isDoneIn(orla), { message: `${name}, over a profile` }).toBe(true);
  }
});
