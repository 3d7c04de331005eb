import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { skipCorvaleFirstRun } from './first-run-seen';

const app = withApp();

/** Something that a viewer can open in a theatre. What a feature adds is a new row. */
interface Opening {
  open(page: Page): Promise<unknown>;
  /** The test id of what must stay. */
  shows: string;
  /** Whether it has no place beside a landscape video, and waits there. */
  isUprightOnly?: boolean;
  /** Whether a small player closes it for good, as it does the theatre's own sheets. */
  closesWhenSmall?: boolean;
}

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

async function tapInMessage(text: string, part: Locator): Promise<void> {
  // Chat may still be connecting.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'juniper' })).toBe(1);
  app.service.control('chat-say', { channel: 'juniper', login: 'mira', text });
  await part.last().click();
}

/** Starts a poll or a prediction. */
const perform = (scene: string, channel: string) =>
  app.service.control('perform', { scene, channel, seconds: 600 });

/** Opens a running poll from the strip. The last, because its pill can still be leaving when its ring has entered. */
const openPoll = (page: Page) =>
  page
    .getByTestId(/^events-bar-(pill|collapsed)-channel-poll/)
    .last()
    .click();

/** The openings of each stage, with its channel. The last one of a stage may leave something open. */
const STAGES: Record<string, { channel: string; openings: Record<string, Opening> }> = {
  // In landscape the classic stage replaces it, with another chat panel.
  'corvale-stage': {
    channel: 'juniper',
    openings: {
      "an emote's card": {
        open: (page) => tapInMessage('look Grinny', page.getByRole('button', { name: 'Grinny' })),
        shows: 'chat-emote-card',
      },
      'the question about a link': {
        open: (page) =>
          tapInMessage('read https://example.org/moss', page.getByText('https://example.org/moss')),
        shows: 'link-confirmation',
      },
      'the question of a command': {
        async open(page) {
          await page.getByTestId('composer-input').fill('/block ben');
          await page.keyboard.press('Enter');
        },
        shows: 'block-command-confirmation-dialog',
      },
      'the held messages': {
        async open(page) {
          app.service.control('play', { event: 'message-held', channel: 'juniper' });
          await page
            .getByTestId('chat-vodeder-line')
            .first()
            .click({ position: { x: 20, y: 10 } });
        },
        shows: 'vodeder-queue',
      },
      'an event of the strip': {
        async open(page) {
          perform('poll', 'juniper');
          await openPoll(page);
        },
        shows: 'events-bar-sheet',
        closesWhenSmall: true,
      },
      'the report of a poll': {
        async open(page) {
          await openPoll(page);
          await tap(page, 'events-bar-sheet-options-menu');
          await tap(page, 'events-bar-poll-report');
        },
        shows: 'report-wizard',
      },
      'the stream’s details': {
        open: (page) => tap(page, 'corvale-channel-avatar'),
        shows: 'corvale-metadata-sheet',
        closesWhenSmall: true,
      },
      'a page of the chat settings': {
        async open(page) {
          await tap(page, 'chat-settings-button');
          await tap(page, 'chat-settings-filters');
        },
        shows: 'chat-filters-enabled',
      },
    },
  },
  'classic-stage': {
    channel: 'orla',
    openings: {
      'the channel’s details': {
        open: (page) => tap(page, 'channel-metadata-title'),
        shows: 'support-follow',
        isUprightOnly: true,
      },
      'the question whether to unfollow': {
        open: (page) => tap(page, 'support-follow'),
        shows: 'support-follow-unfollow-modal',
      },
      'a prediction': {
        async open(page) {
          perform('prediction', 'orla');
          await tap(page, 'highlight-community-prediction-open');
        },
        shows: 'prediction-checkout',
      },
      "the report of a card's poll": {
        async open(page) {
          perform('poll', 'orla');
          // The prediction is in front of it.
          await tap(page, 'community-highlight-compact');
          await page
            .getByTestId('highlight-channel-poll')
            .getByRole('button', { name: 'More options' })
            .click();
          await tap(page, 'highlight-channel-poll-menu-sheet-report');
        },
        shows: 'report-wizard',
      },
      'the way to unlock an emote': {
        async open(page) {
          await tap(page, 'chat-tray-button-emote');
          await page.getByTestId('emote-grid').getByRole('button', { name: 'orlaWave' }).click();
        },
        shows: 'emote-unlock-view',
      },
    },
  },
};

const setDocked = (page: Page, docked: boolean) =>
  page.evaluate((payload) => window.vexoraHost.emit('theatreDocked', payload), { docked });

it.each(Object.entries(STAGES))(
  'What a viewer opens on the %s stays when the phone turns',
  async (stage, { channel, openings }) => {
    app.service.control('set-flags', { 'pemmaro-corvale': stage === 'corvale-stage' });
    app.service.control('chat-moderator', { channel, login: 'me' });
    const page = await app.openAs('me', '/appeals');
    await skipCorvaleFirstRun(page);
    await page.goto(`${app.service.origin}/theatre/${channel}?hasPortraitRendition=true`);
    await page.getByTestId(stage).getByTestId('composer-input').waitFor();
    for (const [name, opening] of Object.entries(openings)) {
      const opened = page.getByTestId(opening.shows);
      const expectOpen = (when: string) =>
        expect.poll(() => opened.isVisible(), { message: `${name}: ${when}` }).toBe(true);
      await opening.open(page);
      await expectOpen('opened');
      await page.setViewportSize(SIZES.landscape);
      await page.getByTestId('classic-stage').waitFor();
      if (!opening.isUprightOnly) await expectOpen('sideways');
      await page.setViewportSize(SIZES.portrait);
      await page.getByTestId(stage).waitFor();
      await expectOpen('upright again');
      await setDocked(page, true);
      await expect.poll(() => opened.isVisible(), { message: `${name}: in a small player` }).toBe(false);
      await setDocked(page, false);
      await page.getByTestId('chat-panel').waitFor();
      if (opening.closesWhenSmall) continue;
      await expectOpen('after a small player');
      if (opening.isUprightOnly) continue;
      await page.keyboard.press('Escape');
      await opened.waitFor({ state: 'hidden' });
    }
  },
);
