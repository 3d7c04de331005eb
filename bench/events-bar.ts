import { raid } from '#app/pubsub/topics';
import { TOKEN_KEY } from '../browser/device/account';
import { castOf, exampleRaid } from '../service/push/examples';
import { raidPayload } from '../service/push/payloads';
import { launchBrowser, openPage } from '../test/browser/browser';
import { skipCorvaleFirstRun } from '../test/browser/first-run-seen';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe, reportRenders } from './render-probe';

const SETTLE_MS = 2000;

/** Finds the bar's store among the context providers. */
const FIND_STORE = `(() => {
  const band = document.querySelector('[data-testid=corvale-chat-band]');
  let fiber = band[Object.keys(band).find((key) => key.startsWith('__reactFiber'))];
  while (!fiber.memoizedProps?.value?.pushEvent) fiber = fiber.return;
  globalThis.bar = fiber.memoizedProps.value;
})()`;

const pushTenEntries = (fields: string, silent: boolean) => `for (let entry = 1; entry <= 10; entry++) {
  const event = { id: 'entry-' + entry, type: 'mass-gift', displayText: 'Gift', lifetimeMs: entry * 60000, ${fields} };
  bar.pushEvent(event, { silent: ${silent} || entry < 10 });
}`;
const EMPTY_BAR = 'bar.removeAll()';

const COUNT_COMMITS = `(() => {
  const hook = __REACT_DEVTOOLS_GLOBAL_HOOK__;
  const visit = hook.onCommitFiberRoot;
  globalThis.commits = 0;
  hook.onCommitFiberRoot = (...args) => { commits++; visit(...args); };
})()`;

const folder = temporaryFolder();
const deadlineCode = { name: 'deadline-code', test: /platform\/hooks\/deadline/ };
await buildForProbe(folder, deadlineCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  const channel = 'juniper';
  // The other engines drain natively on a phone, but render every frame in a browser.
  service.control('set-flags', { 'pemmaro-corvale': true, 'pemmaro-animation-engine': 'ui-thread' });
  const play = (event: string) => service.control('play', { event, channel });
  async function timersAfter(script: string): Promise<number> {
    await page.evaluate(script);
    await page.waitForTimeout(SETTLE_MS);
    return page.evaluate<number>('chunkTimers.size');
  }

  const components = ['TheatreContent', 'EventsBarStrip', 'PillTitle', 'PillCountdown'];
  await page.addInitScript(renderProbe(components, deadlineCode.name));
  await page.goto(`${service.origin}/appeals`);
  await skipCorvaleFirstRun(page);
  await page.evaluate((key) => localStorage.setItem(key, 'me-token'), TOKEN_KEY);
  await page.goto(`${service.origin}/?channel=${channel}&hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  await page.waitForTimeout(SETTLE_MS);
  for (let line = 0; line < 5; line++)
    service.control('chat-say', { channel, login: 'mira', text: `line ${line}` });
  // Lets the player's controls hide: that renders the theatre.
  await page.waitForTimeout(4 * SETTLE_MS);

  report('deadline timers with an idle bar', String(await timersAfter(FIND_STORE)));
  const announcing = pushTenEntries('announcementDurationMs: 60000', false);
  report('deadline timers with 10 entries', String(await timersAfter(announcing)));
  report('deadline timers once emptied', String(await timersAfter(EMPTY_BAR)));

  await timersAfter(pushTenEntries('announcementDurationMs: 0', true));
  await page.evaluate(COUNT_COMMITS);
  await reportRenders(page, '10 s of 10 draining entries', () => page.waitForTimeout(10_000));
  report('  commits of the whole app', String(await page.evaluate<number>('commits')));
  await page.evaluate(EMPTY_BAR);

  const cast = castOf(service.context.world, { channel });
  play('poll-start');
  play('raid-start');
  await page.waitForTimeout(4 * SETTLE_MS);
  await reportRenders(page, '200 poll and raid updates', async () => {
    for (let update = 0; update < 200; update++) {
      if (update % 2) play('poll-votes');
      else
        service.context.publish(
          raid(cast.channel.id),
          raidPayload('raid_update_v2', { ...exampleRaid(cast), viewers: update }),
        );
      await page.waitForTimeout(10);
    }
  });

  // A drop's pill waits for the end of a poll.
  play('poll-gone');
  service.control('drops', { channel });
  await page.reload();
  await page.getByTestId(/^events-bar-pill-drop/).waitFor();
  await page.waitForTimeout(SETTLE_MS);
  let dropsQueries = 0;
  page.on('request', (request) => {
    dropsQueries += request.postData()?.match(/"operationName":"\w*Drops\w*"/g)?.length ?? 0;
  });
  for (let push = 0; push < 50; push++)
    service.control('drops-watch', { channel, minutes: 1, campaign: 'watch' });
  await page.waitForTimeout(3 * SETTLE_MS);
  report('drops queries for a burst of 50 progress pushes', String(dropsQueries));
} finally {
  await browser.close();
  await service.close();
}
