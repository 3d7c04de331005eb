/*
 * Checks on two small screen sizes, in German and with large text, that the buttons of questions
 * and menus can be pressed and that Escape closes them. `QUESTIONS` groups them by path, and one
 * test for each path opens the page once and goes through its group in order. So every question
 * starts from the page that the one before has left, and has to be closed completely, together
 * with what it opened from. `isInReach` judges the buttons upright and sideways.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { webViewPageIn } from './web-view-page';

const app = withApp();

/**
 * Little width makes long German labels wrap. The other size has width to spare, but just 390
 * points of height for a question and its buttons.
 */
const UPRIGHT = { width: 320, height: 568 };
const SIDEWAYS = { width: 844, height: 390 };

/** A question or a menu whose buttons do something. What a feature adds is a new row. */
interface Question {
  /**
   * Gets from the page with nothing open to the question. For a long menu it runs twice, so it
   * must also work sideways and a second time.
   */
  open(page: Page): Promise<unknown>;
  /** The test ids of what must be in view. */
  buttons: string[];
  /** The test ids of what it has opened from and Escape closes, the top one first. */
  over?: string[];
  /** Whether it is a long menu, whose entries may have to be scrolled to. It also closes when the phone turns. */
  isLongMenu?: boolean;
}

/**
 * Several elements can share a test id, as the names and links in chat do. The last one is taken,
 * since a click on more than one match would be an error.
 */
const tap = (page: Page, testID: string) => page.getByTestId(testID).last().click();

/** Taps controls one after the other. */
const taps =
  (...testIDs: string[]) =>
  async (page: Page) => {
    // One at a time, because a control may exist only after the tap before it. The click waits for
    // it to appear.
    for (const testID of testIDs) await tap(page, testID);
  };

/**
 * A long press: the mouse button stays down until the menu is there, since letting go earlier
 * would be a plain click. The press lands near the corner, because the middle of the message may
 * hold its link.
 */
async function openMessageMenu(page: Page): Promise<void> {
  const message = page.getByTestId('chat-message').last();
  await message.hover({ position: { x: 5, y: 5 } });
  await page.mouse.down();
  await page.getByTestId('chat-message-menu').waitFor();
  await page.mouse.up();
}

async function askToDeleteComment(page: Page): Promise<void> {
  await taps('chat-message-name', 'mod-logs-section-comments')(page);
  // 12 times 30 characters make a comment of 360, which takes many lines on a narrow screen.
  await page.getByTestId('mod-logs-composer-input').fill('Spoils the end of everything. '.repeat(12));
  await taps('mod-logs-composer-submit', 'mod-logs-comment-delete')(page);
}

async function askToVoteAgain(page: Page): Promise<void> {
  // Ten minutes, so that the poll doesn't end while its question is measured in both sizes.
  app.service.control('perform', { scene: 'poll', channel: 'orla', seconds: 600 });
  // So small a screen has a line for it, until it is opened.
  await page.getByTestId('community-highlight-compact').filter({ hasText: 'Umfrage' }).click();
  await page.getByRole('radio').first().click();
  // The first vote has to be cast before the second control can ask about another one.
  await taps('highlight-channel-poll-vote', 'highlight-channel-poll-cp-vote')(page);
}

async function askToWithdraw(page: Page): Promise<void> {
  app.service.control('queue', { channel: 'orla' });
  await taps('collaboration-call-in-button', 'call-in-action')(page);
  // The same control asks to join and withdraws. Without this wait, the second tap could come
  // while it still has its first role. The text is German because the language is set before any
  // question opens.
  await page.getByTestId('collaboration-call-in-button').getByText('Angefragt').waitFor();
  await tap(page, 'call-in-action');
}

/**
 * Cancel stands first, and the first button is the one whose disappearance shows that Escape has
 * worked. `asked('call-in-withdraw')` gives `call-in-withdraw-cancel` and
 * `call-in-withdraw-action`.
 */
const asked = (testID: string) => [`${testID}-cancel`, `${testID}-action`];

/** By the path that has them. */
const QUESTIONS: Record<string, Record<string, Question>> = {
  '/theatre/marlow': {
    'a link': {
      open: taps('chat-link'),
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
      open: taps('chat-message-name', 'chat-viewer-card-ban'),
      buttons: asked('chat-viewer-card-confirm-ban'),
      over: ['chat-viewer-card-sheet'],
    },
    'a block': {
      open: taps('chat-message-name', 'chat-viewer-card-block'),
      buttons: asked('chat-viewer-card-confirm-block'),
      over: ['chat-viewer-card-sheet'],
    },
    'the menu of a message': {
      open: openMessageMenu,
      buttons: ['chat-message-timeout-action', 'chat-message-ban-action'],
      isLongMenu: true,
    },
    'a comment’s deletion': {
      open: askToDeleteComment,
      buttons: asked('mod-logs-comments-confirm-delete'),
    },
  },
  '/theatre/orla': {
    "an extension's request": {
      async open(page) {
        await tap(page, 'extensions-entry-button');
        // The button that asks is inside the extension's web view, while the question appears in
        // the app's page, where its buttons are looked up.
        const extension = await webViewPageIn(page.getByTestId('extensions-pager-view'));
        await extension.getByRole('button', { name: 'Identity', exact: true }).click();
      },
      buttons: ['extensions-prompts-identity-cancel', 'extensions-prompts-identity-confirm'],
      over: ['extensions-sheet'],
    },
    'a withdrawn request to join': {
      open: askToWithdraw,
      buttons: asked('call-in-withdraw'),
      over: ['call-in-action'],
    },
    'another vote': {
      open: askToVoteAgain,
      buttons: asked('highlight-channel-poll-vote-again'),
    },
  },
  '/channel/orla': {
    'the notifications': {
      open: taps('channel-profile-follow-button-notifications'),
      buttons: ['PERSONALIZED', 'NEVER'].map(
        (level) => `channel-profile-follow-button-notification-menu-${level}`,
      ),
    },
    'an unfollow': {
      open: taps('channel-profile-follow-button'),
      buttons: [
        'channel-profile-follow-button-unfollow-cancel',
        'channel-profile-follow-button-unfollow-confirm',
      ],
    },
  },
  // As a viewer who doesn't follow the clip's channel.
  '/?tab=clips&clipSlug=saturn-finally-91351': {
    'the way to comment': {
      open: taps('feed-clip-comments-saturn-finally-91351', 'clip-comments-input-locked'),
      buttons: ['clip-comments-restriction-action'],
      over: ['clip-comments'],
    },
  },
  [APP_ALONE]: {
    'a block': {
      open: taps('feed-menu-orla', 'feed-overflow-block'),
      buttons: asked('feed-block-dialog'),
    },
  },
  '/recaps/900': {
    'a deletion': {
      open: taps('recaps-curation-ftue-dismiss', 'recaps-curation-dismiss', 'recaps-curation-delete'),
      buttons: asked('recaps-curation-delete-dialog'),
    },
  },
};

/** Whether a finger could press it: it is whole, inside the window, and on top. */
const isInReach = (element: Locator) =>
  element.evaluate((button) => {
    // At the centre of the button, `elementFromPoint` finds the topmost element, which must be the
    // button or something within it. The edges are checked separately: on a window 320 wide, a
    // button from 200 to 330 is hit at its centre, 265, and still fails.
    const { left, top, right, bottom } = button.getBoundingClientRect();
    const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
    const isInside = left >= 0 && top >= 0 && right <= innerWidth && bottom <= innerHeight;
    return isInside && button.contains(hit);
  });

it.each(Object.entries(QUESTIONS))(
  'Questions at %s show their buttons on small screens, with large text in German',
  async (path, questions) => {
    app.service.control('recaps', {});
    app.service.control('set-flags', { 'pemmaro-clip-comments': true });
    app.service.control('unfollow', { channel: 'lumi' });
    const page = await app.openAs(path.startsWith('/recaps') ? 'orla' : 'me', path);
    await page.evaluate(() => window.vexoraHost.setDevice({ language: 'de', hasLargeText: true }));
    // The new language must have arrived before German texts are searched for and buttons are
    // measured.
    await page.locator('html[lang=de]').waitFor();
    if (path === '/theatre/marlow') {
      // Said before the page reads this chat, the message might not reach it. Its name, its link
      // and its menu are what the questions on this path open from.
      await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow' })).toBe(1);
      app.service.control('chat-say', {
        channel: 'marlow',
        login: 'mira',
        text: 'look https://shop.example.com/a',
      });
    }
    for (const [name, { open, buttons, over = [], isLongMenu }] of Object.entries(questions)) {
      // The question before this one ended sideways.
      await page.setViewportSize(UPRIGHT);
      await open(page);
      for (const size of [UPRIGHT, SIDEWAYS]) {
        await page.setViewportSize(size);
        // The turn has closed the long menu, so it is opened anew. Other questions have to survive
        // the turn, and are measured without being reopened.
        if (isLongMenu && size === SIDEWAYS) await open(page);
        for (const testID of buttons) {
          const button = page.getByTestId(testID);
          // Just for long menus: in a question, a button that has to be scrolled to counts as out
          // of reach.
          if (isLongMenu) await button.scrollIntoViewIfNeeded();
          const message = `${name} at ${size.width} points: ${testID}`;
          await expect.poll(() => isInReach(button), { message }).toBe(true);
        }
      }
      // One Escape for each layer. For the ban, the first press removes the question and the
      // second the viewer card below it. Waiting in between keeps two presses from meeting the
      // same layer.
      for (const testID of [...buttons.slice(0, 1), ...over]) {
        await page.keyboard.press('Escape');
        await page.getByTestId(testID).waitFor({ state: 'detached' });
      }
    }
  },
);
