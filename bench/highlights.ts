import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe, reportRenders } from './render-probe';

const SETTLE_MS = 2000;

/** Pushes ten expiring cards through the stack's store, which it finds among the context providers. */
const PUSH_EXPIRING_CARDS = `(() => {
  const element = document.querySelector('[data-testid=community-highlight]');
  let fiber = element[Object.keys(element).find((key) => key.startsWith('__reactFiber'))];
  while (!fiber.memoizedProps?.value?.pushHighlight) fiber = fiber.return;
  const stack = fiber.memoizedProps.value;
  const [{ event }] = stack.getState().highlights;
  stack.removeAll();
  for (let card = 1; card <= 10; card++)
    stack.pushHighlight({ id: 'card-' + card, event, sticky: true, expiresAt: Date.now() + card * 60000 });
})()`;

const folder = temporaryFolder();
const deadlineCode = {
  name: 'deadline-code',
  test: /platform\/hooks\/deadline/,
};
await buildForProbe(folder, deadlineCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  const play = (event: string) => service.control('play', { event, channel: 'orla' });

  await page.addInitScript(renderProbe(['TheatreContent', 'Carousel', 'CountdownBar'], deadlineCode.name));
  play('pin');
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('pinned-chat').waitFor();
  for (let line = 0; line < 5; line++)
    service.control('chat-say', { channel: 'orla', login: 'mira', text: `line ${line}` });
  // Lets the player's controls hide: that renders the theatre.
  await page.waitForTimeout(4 * SETTLE_MS);
  await reportRenders(page, 'a draining bar', () => page.waitForTimeout(SETTLE_MS));

  play('poll-start');
  await page.getByTestId('pinned-chat').waitFor({ state: 'detached' });
  await reportRenders(page, '200 poll updates', async () => {
    for (let update = 0; update < 200; update++) {
      play('poll-votes');
      await page.waitForTimeout(10);
    }
  });

  const box = await page.getByTestId('community-highlight-front').boundingBox();
  const y = (box?.y ?? 0) + 8;
  await page.mouse.move(240, y);
  await reportRenders(page, 'a drag of 60 moves (one shows the dots)', async () => {
    await page.mouse.down();
    await page.mouse.move(60, y, { steps: 60 });
  });
  await page.mouse.up();

  const countTimers = () => page.evaluate<number>('chunkTimers.size');
  const before = await countTimers();
  await page.evaluate(PUSH_EXPIRING_CARDS);
  await page.waitForTimeout(SETTLE_MS);
  report('timers added by 10 expiring cards', String((await countTimers()) - before));
} finally {
  await browser.close();
  await service.close();
}
