import { EventEmitter, once } from 'node:events';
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
