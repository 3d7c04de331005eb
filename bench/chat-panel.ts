/*
 * Opens a channel as a logged-in viewer and reports two things: the GraphQL operations that the
 * opening sends, with any repeats, and the chat rows that re-render after single changes. The
 * login comes first and is followed by a blank page, so the measured visit is a full load. Five
 * chat lines then give the list some rows before the steps run one after another, each with its
 * own pause and count.
 */
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';
import { COUNT_RENDERED_ROWS } from './rendered-rows';

const SETTLE_MS = 2000;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/marlow`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  service.control('approve-login', { login: 'me' });
  await page.getByTestId('composer-input').waitFor();
  // Leaving the app here means the listener added below records a fresh load, without the requests
  // of the login.
  await page.goto('about:blank');

  const requests: string[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/gql')) return;
    // A body may hold one operation or a batch; wrapping and flattening turns both into one list,
    // and a request without a body adds nothing.
    for (const { operationName, variables } of [request.postDataJSON() ?? []].flat()) {
      requests.push(`${operationName} ${JSON.stringify(variables)}`);
    }
  });
  await page.goto(`${service.origin}/theatre/marlow?keyboard`);
  await page.getByTestId('composer-input').waitFor();
  await page.waitForTimeout(SETTLE_MS);
  // Keeps each occurrence after the first, so A, B, A gives one A. Name and variables must both
  // match.
  const repeated = requests.filter((request, index) => requests.indexOf(request) !== index);
  report('operations on opening a channel', `${requests.length}; repeated: ${repeated.join(', ') || 'none'}`);

  for (let line = 0; line < 5; line++) {
    service.control('chat-say', { channel: 'marlow', login: 'mira', text: `line ${line}` });
  }
  await page.waitForTimeout(SETTLE_MS);
  // This result is dropped, so the first step's report doesn't take in the setup.
  await page.evaluate(COUNT_RENDERED_ROWS);
  // The order matters: a bonus must be offered before it can be claimed, the input focused before
  // it is blurred, and the settings opened before their toggle is clicked.
  const steps: [string, () => Promise<unknown>][] = [
    ['the points balance changes', async () => service.control('points', { channel: 'marlow', balance: 5 })],
    ['a bonus is offered', async () => service.control('points-bonus', { channel: 'marlow' })],
    ['it is claimed', () => page.getByTestId('chat-tray-button-points').click()],
    ['the Zibs balance changes', async () => service.control('zibs', { balance: 5 })],
    ['the keyboard opens', () => page.getByTestId('composer-input').click()],
    ['the keyboard closes', () => page.getByTestId('composer-input').blur()],
    ['the settings open', () => page.getByTestId('chat-settings-button').click()],
    [
      'name colours change (all must)',
      () => page.getByTestId('chat-settings-readable-colors-toggle').click(),
    ],
  ];
  for (const [name, run] of steps) {
    await run();
    await page.waitForTimeout(SETTLE_MS);
    report(`rows re-rendered when ${name}`, await page.evaluate<string>(COUNT_RENDERED_ROWS));
  }
} finally {
  await browser.close();
  await service.close();
}
