import { EventEmitter, once } from 'node:events';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { skipCorvaleFirstRun } from './first-run-seen';
import { focusControl } from './player-controls';

const app = withApp();

interface Screen {
  path: string;
  flags?: Record<string, boolean>;
  /** The operation whose response comes late. */
  late: string;
  /** The test id of a button over the video that shows meanwhile. */
  control: string;
  /** The test id of what comes with the response. */
  comes: string;
}

/** Screens on which something that came late took the place of a button. */
const SCREENS: Record<string, Screen> = {
  'the rewind bar under "Mute"': {
    path: '/theatre/orla',
    late: 'NativeChannelLiveQuery',
    control: 'player-controls-mute',
    comes: 'dvr-controls-scrubber',
  },
  'the rewind bar and the composer under "Mute" on the vertical stage': {
    path: '/theatre/juniper?hasPortraitRendition=true',
    flags: { 'pemmaro-corvale': true },
    late: 'NativeChannelLiveQuery',
    control: 'player-controls-mute',
    comes: 'corvale-dvr-controls-scrubber',
  },
};

it.each(Object.entries(SCREENS))('What comes late moves no button: %s', async (_name, screen) => {
  const { path, flags = {}, late, control, comes } = screen;
  app.service.control('set-flags', flags);
  const page = await app.openAs('me', '/appeals');
  await skipCorvaleFirstRun(page);
  const steps = new EventEmitter();
  const released = once(steps, 'release');
  await page.route('**/gql', async (route) => {
    if (route.request().postData()?.includes(`"operationName":"${late}"`)) await released;
    await route.continue();
  });
  await page.goto(app.service.origin + path);
  await focusControl(page, control);
  const button = page.getByTestId(control);
  await expectAtRest(button);
  const before = await button.boundingBox();
  steps.emit('release');
  await page.getByTestId(comes).waitFor();
  // The composer's text field measures itself in its first frames, and is two pixels higher until then.
  await expect.poll(() => button.boundingBox()).toEqual(before);
});

interface Change {
  path: string;
  open(page: Page): Promise<unknown>;
  /** The operation whose response comes late, the end of its address, or what makes the change happen. */
  late: string | (() => unknown);
  /** The test id of what the finger is about to press. */
  control: string;
  /** Whether the finger comes down above it instead, to close a sheet by a tap beside it. */
  isAbove?: boolean;
  /** The test id of a button that comes then. */
  comes: string;
}

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

/** What still puts another button under the finger. It has to ignore a tap in that moment. */
const CHANGES: Record<string, Change> = {
  'the Zibs store’s bundles under "Close"': {
    path: '/?channel=orla',
    async open(page) {
      await tap(page, 'chat-tray-button-cheer');
      await tap(page, 'zibs-tray-get-zibs');
    },
    late: '/store/prices',
    control: 'zibs-store-close',
    comes: 'zibs-store-product-5550',
  },
  'an emote’s "Follow" and "Unfollow" beside its sheet': {
    path: '/?channel=orla',
    async open(page) {
      await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
      app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'look orlaWave' });
      await page.getByRole('button', { name: 'orlaWave' }).last().click();
    },
    late: 'ChatEmoteCard',
    control: 'emote-card',
    isAbove: true,
    comes: 'emote-card-follow',
  },
  'an ad’s "Learn more" under the player’s settings': {
    path: '/?channel=kestrel',
    open: (page) => focusControl(page, 'player-controls-settings'),
    late: () => app.service.control('ad-break', { login: 'kestrel', seconds: 600 }),
    control: 'player-controls-settings',
    comes: 'theatre-ad-learn-more',
  },
  '"Following" under "Subscribe" when the bell comes': {
    path: '/theatre/tamsin',
    open: (page) => tap(page, 'support-follow'),
    late: 'FollowUser',
    control: 'support-subscribe',
    comes: 'support-follow-notifications',
  },
};

it.each(Object.entries(CHANGES))(
  'What comes late takes no tap meant for others: %s',
  async (_name, change) => {
    const { path, late, control, isAbove = false, comes } = change;
    app.service.control('set-flags', { 'pemmaro-corvale': false });
    const page = await app.openAs('me', '/appeals');
    const steps = new EventEmitter();
    const released = once(steps, 'release');
    await page.route(/\/gql$|\/store\//, async (route) => {
      const request = route.request();
      const isLate = (response: string) =>
        request.postData()?.includes(`"operationName":"${response}"`) || request.url().endsWith(response);
      if (typeof late === 'string' && isLate(late)) await released;
      await route.continue();
    });
    await page.goto(app.service.origin + path);
    await change.open(page);
    await page.getByTestId(control).click({ trial: true });
    await expectAtRest(page.getByTestId(control));
    const tapped = await page.getByTestId(control).evaluateHandle(
      (element, { isAbove, comes }) => {
        const { left, top, width, height } = element.getBoundingClientRect();
        const y = isAbove ? top - 50 : top + height / 2;
        const hit = new Promise<string | null>((resolve) => {
          // Called right after the change, so that no finger could be faster.
          const changes = new MutationObserver(() => {
            if (!document.querySelector(`[data-testid="${comes}"]`)) return;
            changes.disconnect();
            const found = document.elementFromPoint(left + width / 2, y);
            resolve(found?.closest('[role=button]')?.getAttribute('data-testid') ?? null);
          });
          changes.observe(document.body, { subtree: true, childList: true });
        });
        return { hit };
      },
      { isAbove, comes },
    );
    if (typeof late === 'string') steps.emit('release');
    else late();
    expect(await tapped.evaluate(({ hit }) => hit)).toBeNull();
  },
);
