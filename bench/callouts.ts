/*
 * Measures the timers, renders and analytics of the callouts in a theatre's chat. It signs in and
 * accepts the chat rules, then reads the number of timers with no callout, with one shown, and
 * with the field focused, which hides it. Last, it rotates the page 20 times under a callout that
 * stays and counts the impressions recorded by the service.
 */
import { launchBrowser, openPage, SIZES } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe, reportRenders } from './render-probe';

const SETTLE_MS = 2000;

const folder = temporaryFolder();
const calloutCode = {
  name: 'callout-code',
  test: /app\/callouts\/|labels\/countdown/,
};
await buildForProbe(folder, calloutCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  await page.addInitScript(renderProbe(['TheatreContent', 'CountdownBar'], calloutCode.name));
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  // The approval must follow the wait for the code, since there is no login to approve before
  // that.
  service.control('approve-login', { login: 'me' });
  const field = page.getByTestId('composer-input');
  await page.getByTestId('composer-closed').click();
  await page.getByText('Got it').click();
  // Accepting the rules focuses the field once their sheet has closed.
  await field.and(page.locator(':focus')).waitFor();
  // A focused field would hide the callouts measured below.
  await field.blur();
  for (let line = 0; line < 5; line++)
    service.control('chat-say', { channel: 'orla', login: 'mira', text: `line ${line}` });
  // Lets the player's controls hide: that renders the theatre.
  await page.waitForTimeout(4 * SETTLE_MS);
  const reportTimers = async (state: string) =>
    report(`timers of ${state}`, await page.evaluate<string>('String(chunkTimers.size)'));
  await reportTimers('an empty queue');

  service.control('callout', {});
  await page.getByTestId('generic-callout').waitFor();
  await page.waitForTimeout(SETTLE_MS);
  await reportRenders(page, 'a countdown', () => page.waitForTimeout(SETTLE_MS));
  // Proves that the counter works: if this were 0 as well, the zeros of the other states would
  // mean nothing.
  await reportTimers('a shown queue (it must have some)');
  await field.click();
  await page.waitForTimeout(SETTLE_MS);
  await reportTimers('a hidden queue');
  await field.blur();
  // Closes the first callout, so that the grant is the one on show during the rotations.
  await page.getByTestId('generic-callout-close').click();

  // A grant has no countdown, so it outlasts the rotations.
  service.control('zibs-grant', {});
  await page.getByTestId('spender-rewards-grant-callout').waitFor();
  for (let turn = 0; turn < 20; turn++) {
    // Starts with landscape and ends in portrait on turn 19, so each turn really changes the size.
    await page.setViewportSize(turn % 2 ? SIZES.portrait : SIZES.landscape);
    await page.waitForTimeout(SETTLE_MS / 4);
  }
  // Going to the background sends the queued analytics events.
  await page.evaluate('vexoraHost.setDevice({ isAway: true })');
  await page.waitForTimeout(SETTLE_MS);
  const impressions = service.control('records', {
    kind: 'analytics',
    name: 'private_callout_chat_impression',
  }) as unknown[];
  // The event's name is shared with other callouts, such as the one closed above, so the grant's
  // records are picked by their content.
  const ofGrant = impressions.filter((record) => JSON.stringify(record).includes('spender-rewards-grant'));
  report('impressions after 20 rotations', String(ofGrant.length));
} finally {
  await browser.close();
  await service.close();
}
