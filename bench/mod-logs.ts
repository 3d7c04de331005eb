/** The requests that a long mod log sends while it scrolls to its end. */

import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';

/** Scrolls a little on every frame, until the list has stopped growing. Runs in the page. */
const SCROLL_TO_END = `new Promise((resolve) => {
  const list = document.querySelector('[data-testid="mod-logs-messages"]');
  let movedAt = performance.now();
  const step = () => {
    const before = list.scrollTop;
    list.scrollTop += 60;
    if (list.scrollTop !== before) movedAt = performance.now();
    if (performance.now() - movedAt > 3000) resolve();
    else requestAnimationFrame(step);
  };
  step();
})`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/marlow`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  service.control('approve-login', { login: 'me' });
  await page.getByTestId('composer-input').fill('/user mira');
  await page.getByTestId('composer-send').click();

  const cursors: (string | undefined)[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith('/gql')) return;
    for (const { operationName, variables } of [request.postDataJSON()].flat()) {
      if (operationName === 'ViewerCardModLogsMessages') cursors.push(variables.cursor);
    }
  });
  await page.getByTestId('mod-logs-section-messages').click();
  await page.getByTestId('mod-logs-messages').waitFor();
  await page.evaluate(SCROLL_TO_END);
  report('requests while the log scrolls to its end', `${cursors.length} for ${new Set(cursors).size} pages`);
} finally {
  await browser.close();
  await service.close();
}
