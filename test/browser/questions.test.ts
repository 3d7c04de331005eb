import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

/** A question or a menu whose buttons do something. What a feature adds is a new row. */
interface Question {
  open(page: Page): Promise<unknown>;
  /** The test ids of what must be in view. */
  buttons: string[];
  /** What it opens from, and stays open after it. */
  over?: string;
  /** Whether the buttons may have to be scrolled to, as in a long menu. */
  scrolls?: boolean;
  /** Whether nothing leads to it beside a landscape video. */
  isUprightOnly?: boolean;
}

const tap = (page: Page, testID: string) => page.getByTestId(testID).last().click();

const say = (text: string) => app.service.control('chat-say', { channel: 'marlow', login: 'mira', text });

/** Opens the viewer card of the last chatter, and presses one of its actions. */
const onViewerCard = (action: string) => async (page: Page) => {
  await tap(page, 'chat-message-name');
  await tap(page, `chat-viewer-card-${action}`);
};

async function openMessageMenu(page: Page): Promise<void> {
  const message = page.getByTestId('chat-message').last();
  await message.hover({ position: { x: 5, y: 5 } });
  await page.mouse.down();
  await page.getByTestId('chat-message-menu').waitFor();
  await page.mouse.up();
}

const asked = (testID: string) => [`${testID}-cancel`, `${testID}-action`];

/** By the channel that has them. */
const QUESTIONS: Record<string, Record<string, Question>> = {
  marlow: {
    'a link': {
      open: (page) => tap(page, 'chat-link'),
      buttons: ['link-confirmation-host', ...asked('link-confirmation')],
    },
    'a command': {
      async open(page) {
        await page.getByTestId('composer-input').fill('/block mira');
        await page.keyboard.press('Enter');
      },
      buttons: asked('block-command-confirmation-dialog'),
    },
    'a ban': {
      open: onViewerCard('ban'),
      buttons: asked('chat-viewer-card-confirm-ban'),
      over: 'chat-viewer-card-sheet',
    },
    'a block': {
      open: onViewerCard('block'),
      buttons: asked('chat-viewer-card-confirm-block'),
      over: 'chat-viewer-card-sheet',
    },
    'the menu of a message': {
      open: openMessageMenu,
      buttons: ['chat-message-timeout-action', 'chat-message-ban-action'],
      scrolls: true,
    },
  },
  orla: {
    "an extension's request": {
      async open(page) {
        await tap(page, 'extensions-entry-button');
        const extension = page.getByTestId('extensions-pager-view').frameLocator('iframe');
        await extension.getByRole('button', { name: 'Identity', exact: true }).click();
      },
      buttons: ['extensions-prompts-identity-cancel', 'extensions-prompts-identity-confirm'],
      over: 'extensions-sheet',
      isUprightOnly: true,
    },
    // The last, because the channel's details stay open.
    'an unfollow': {
      async open(page) {
        await tap(page, 'channel-metadata-title');
        await tap(page, 'support-follow');
      },
      buttons: ['support-follow-unfollow-cancel', 'support-follow-unfollow-confirm'],
      isUprightOnly: true,
    },
  },
};

/** Whether a finger could press it: it is whole, inside the window, and on top. */
const isInReach = (element: Locator) =>
  element.evaluate((button) => {
    const { left, top, right, bottom } = button.getBoundingClientRect();
    const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
    const isInside = left >= 0 && top >= 0 && right <= innerWidth && bottom <= innerHeight;
    return isInside && button.contains(hit);
  });

it.each(Object.entries(QUESTIONS))(
  'Questions in %s show their buttons on small screens, with large text in German',
  async (channel, questions) => {
    const page = await app.openAs('me', `/theatre/${channel}`);
    await page.evaluate(() => window.vexoraHost.setDevice({ language: 'de', hasLargeText: true }));
    await page.getByText('Willkommen').waitFor();
    await expect.poll(() => app.service.control('chat-readers', { channel })).toBe(1);
    if (channel === 'marlow') say('look https://shop.example.com/a');
    for (const size of [
      { width: 320, height: 568 },
      { width: 844, height: 390 },
    ]) {
      await page.setViewportSize(size);
      for (const [name, question] of Object.entries(questions)) {
        if (question.isUprightOnly && size.width > size.height) continue;
        await question.open(page);
        for (const button of question.buttons) {
          if (question.scrolls) await page.getByTestId(button).scrollIntoViewIfNeeded();
          const message = `${name} at ${size.width} points: ${button}`;
          await expect.poll(() => isInReach(page.getByTestId(button)), { message }).toBe(true);
        }
        for (const testID of [question.buttons[0], question.over]) {
          if (!testID) continue;
          await page.keyboard.press('Escape');
          await page.getByTestId(testID).waitFor({ state: 'detached' });
        }
      }
    }
  },
);
