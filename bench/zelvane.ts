/*
 * Sends 500 progress messages to a theatre page and reports the renders and the timers they leave
 * behind. It does so for two channels, each with its own highlight and a new page. Both runs share
 * one service, so a flag that is set between them applies to the second alone.
 */
import { zelvane } from '#app/pubsub/topics';
import { TOKEN_KEY } from '../browser/device/account';
import { createWorld, requireChannel } from '../service/world';
import { launchBrowser, openPage } from '../test/browser/browser';
import { skipCorvaleFirstRun } from '../test/browser/first-run-seen';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe, reportRenders } from './render-probe';

const MESSAGES = 500;
/** How long to wait for the player's controls to hide, which renders the theatre. */
const SETTLE_MS = 8000;

const folder = temporaryFolder();
const deadlineCode = { name: 'deadline-code', test: /platform\/util\/deadline/ };
await buildForProbe(folder, deadlineCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function measure(login: string, query: string, testID: string) {
  const page = await openPage(browser);
  const watched = [
    'TheatreContent',
    'TheatrePlayerSurface',
    'ZelvaneHighlightService',
    'ZelvaneHighlightRenderer',
  ];
  // Added before the first navigation, and runs again on each later one.
  await page.addInitScript(renderProbe(watched, deadlineCode.name));
  const { id } = service.control('zelvane-start', { channel: login }) as { id: string };
  // Storage belongs to an origin, so a page of the service has to be open before the token can be
  // written. The theatre then loads with it.
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'me-token'), TOKEN_KEY);
  await skipCorvaleFirstRun(page);
  await page.goto(`${service.origin}/theatre/${login}${query}`);
  await page.getByTestId(testID).waitFor();
  for (let line = 0; line < 5; line++) {
    service.control('chat-say', { channel: login, login: 'mira', text: `line ${line}` });
  }
  await page.waitForTimeout(SETTLE_MS);

  const countTimers = () => page.evaluate<number>('chunkTimers.size');
  // Taken after settling, so timers from loading don't count as added.
  const timersBefore = await countTimers();
  // The topic comes from a world of its own, so the messages arrive only if that gives the channel
  // the same id as the service's world.
  const { topic } = zelvane(requireChannel(createWorld(), login).id);
  await reportRenders(page, `${MESSAGES} progress messages: ${testID}`, async () => {
    // The count is both sequence number and progress, so the goal of 500 is reached with the last
    // message and not before.
    for (let count = 1; count <= MESSAGES; count++) {
      const progress = { level: { value: 1 }, progression: count, goal: MESSAGES };
      const payload = { type: 'zelvane-progression', data: { id, sequence_id: count, progress } };
      service.control('push', { topic, payload });
      // At 10 ms or more apiece, the messages take at least five seconds.
      await page.waitForTimeout(10);
    }
  });
  // Negative if more timers ended than were added.
  report('  timers added', String((await countTimers()) - timersBefore));
  await page.close();
}

try {
  await measure('orla', '', 'community-highlight');
  service.control('set-flags', { 'pemmaro-corvale': true });
  await measure('juniper', '?hasPortraitRendition=true', 'corvale-zelvane');
} finally {
  await browser.close();
  await service.close();
}
