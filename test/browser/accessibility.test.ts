/*
 * Opens screens and sheets of the app, pressing Enter on each control instead of clicking, and
 * checks where it ends up for accessibility findings. A `Flow` says where to start, what to press
 * and what shows at the end; `follow` carries it out and returns the page in that last state.
 * `FLOWS` are then judged by `expectNoFindings`, `SHEETS` by `expectNoFindingsInSheet`. The last
 * group opens `/wv/` pages in a tab of their own, with nothing to press.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { APP_ALONE, withApp } from './app';
import { expectNoFindings, expectNoFindingsInSheet } from './findings';
import { focusControl } from './player-controls';
import { openTabAs } from './portal-tab';

// The screens and pages whose own tests don't run axe-core.
const app = withApp();

interface Flow {
  /**
   * Who is signed in; `follow` falls back to `me`.
   */
  login?: string;
  path: string;
  /** The test ids of the controls to press, in order. */
  presses: string[];
  /** The test id that shows at the end. */
  end: string;
}

/**
 * Each key ends up in a test's title. An empty `presses` means that the page is checked as it
 * opens, once `end` shows.
 */
const FLOWS: Record<string, Flow> = {
  'profile clips': {
    path: '/channel/orla',
    presses: ['channel-profile-tabs-clips', 'channel-profile-clips-filter-featured'],
    end: 'clip-tile-90051',
  },
  'profile videos': {
    path: '/channel/orla',
    presses: ['channel-profile-tabs-videos'],
    end: 'channel-profile-videos-view-all',
  },
  'profile schedule': {
    path: '/channel/orla',
    presses: ['channel-profile-tabs-schedule'],
    end: 'channel-profile-schedule-video-90001',
  },
  'an empty profile': {
    path: '/channel/me',
    presses: ['channel-profile-tabs-about'],
    end: 'channel-profile-pager',
  },
  'videos list': {
    path: '/category/small-talk',
    presses: ['browse-category-tabs-videos', 'category-videos-ARCHIVE-view-all'],
    end: 'videos-list-back-button',
  },
  'mod view and its chat settings': {
    path: '/mod/907',
    presses: ['chat-settings-button'],
    end: 'chat-settings-filters',
  },
  'recaps curation': {
    login: 'orla',
    path: '/recaps/900',
    presses: [],
    end: 'recaps-curation-remove-clip',
  },
  'stories viewer': {
    path: APP_ALONE,
    presses: ['collapsed-stories-tap', 'story-orla'],
    end: 'stories-progress-1',
  },
  activity: { path: '/activity', presses: [], end: 'activity-tabs' },
};

async function follow(flow: Flow): Promise<Page> {
  // Comes before the page opens, so that its first requests already meet the service in this
  // state.
  app.service.control('recaps', {});
  const page = await app.openAs(flow.login ?? 'me', flow.path);
  for (const testID of flow.presses) {
    // Controls of the player go through `focusControl` first; others, such as
    // `chat-settings-button`, go straight to the focus check below.
    if (testID.startsWith('player-controls-')) await focusControl(page, testID);
    const control = page.getByTestId(testID);
    // A control that the keyboard can't reach never takes the focus.
    await expect
      .poll(() =>
        control.evaluate((element) => {
          // `focus()` does nothing on an element that can't take the focus, and `activeElement`
          // then stays another one. The poll tries again, for a control that becomes focusable a
          // little later.
          element.focus();
          return element === document.activeElement;
        }),
      )
      .toBe(true);
    // Goes to whatever has the focus, not to a locator, so the control itself has to react to the
    // key.
    await page.keyboard.press('Enter');
  }
  // Several elements may carry the id, and waiting for a locator that matches more than one would
  // throw.
  await page.getByTestId(flow.end).last().waitFor();
  return page;
}

it.each(Object.entries(FLOWS))('opens by keyboard, with no serious finding: %s', async (_name, flow) => {
  await expectNoFindings(await follow(flow));
});

const ORLA = '/theatre/orla';
const SHEETS: Record<string, Flow> = {
  'card menu': { path: APP_ALONE, presses: ['feed-menu-orla'], end: 'feed-overflow-menu' },
  'card feedback': {
    path: APP_ALONE,
    presses: ['feed-menu-orla', 'feed-overflow-not-interested'],
    end: 'feed-feedback-submit',
  },
  share: { path: ORLA, presses: ['player-controls-share'], end: 'theatre-share-copy' },
  'playback settings': {
    path: ORLA,
    presses: ['player-controls-settings'],
    end: 'playback-captions-settings',
  },
  'chat settings': { path: ORLA, presses: ['chat-settings-button'], end: 'chat-settings-identity' },
  'chat identity': {
    path: ORLA,
    presses: ['chat-settings-button', 'chat-settings-identity'],
    end: 'chat-settings-back',
  },
  'category filters': {
    path: '/category/small-talk',
    presses: ['category-filter-button'],
    end: 'category-filter-languages',
  },
  subscribe: { path: ORLA, presses: ['support-subscribe'], end: 'subscription-card-1' },
  gift: { path: ORLA, presses: ['support-subscribe', 'support-panel-mode-gift'], end: 'gift-bundle-5' },
  'viewer card': {
    path: ORLA,
    presses: ['viewer-stats-viewers', 'chatter-row-orla'],
    end: 'chat-viewer-card-sheet',
  },
};

it.each(Object.entries(SHEETS))(
  'opens by keyboard, with no serious finding: %s sheet',
  async (_name, flow) => {
    await expectNoFindingsInSheet(await follow(flow));
  },
);

/**
 * The ampersand in the name matters for the address: `URLSearchParams` writes it as `%26`, so it
 * doesn't cut the JSON in two.
 */
const SPONSORSHIP = { sponsorshipInput: {}, clientInput: {}, advertiserName: 'Tallow & Wick' };

it.each([
  ['ads/transparency', `#${new URLSearchParams({ subject: JSON.stringify(SPONSORSHIP) })}`, 'heading'],
  ['clips/creation', '?slug=the-apple-incident-90051', 'textbox'],
  ['user-challenge', '#challengeId=1&challengeKind=phone-verification', 'textbox'],
  ['nowhere', '', 'heading'],
] as const)('has no serious finding: /wv/%s', async (path, parameters, role) => {
  const page = await openTabAs(app, 'me', `/wv/${path}${parameters}`);
  // Without this wait, a page that is still empty could pass the check.
  await page.getByRole(role).first().waitFor();
  await expectNoFindings(page);
});
