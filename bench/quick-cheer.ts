import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe } from './render-probe';

const COMPONENTS = ['TheatreContent', 'QuickCheeringSurface', 'PendingCheerBar', 'DrainFill'];

const folder = temporaryFolder();
const sheetCode = { name: 'quick-cheer-code', test: /chat\/quick-cheering/ };
await buildForProbe(folder, sheetCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser, 'landscape');
  await page.addInitScript(renderProbe(COMPONENTS, sheetCode.name));
  await page.addInitScript(`localStorage.setItem('${TOKEN_KEY}', 'me-token')`);
  service.control('set-flags', { 'Pemmaro-Quick-Cheering': 'treatment' });
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('chat-panel').waitFor();
  await page.getByTestId('player-controls-minimize').waitFor({ state: 'attached' });
  await page.mouse.dblclick(280, 110);
  await page.getByTestId('one-chat-zibs').tap();
  // Lets the player's controls hide: that renders the theatre.
  await page.waitForTimeout(6000);

  await page.evaluate('resetRenders()');
  await page.getByTestId('quick-cheer-tier-500').tap();
  await page.getByTestId('quick-cheer-pending').waitFor();
  report('renders for the tap that starts a stack', await page.evaluate<string>('JSON.stringify(renders)'));
  await page.evaluate('resetRenders()');
  await page.waitForTimeout(3000);
  report('renders in 3 s of its countdown', await page.evaluate<string>('JSON.stringify(renders)'));
} finally {
  await browser.close();
  await service.close();
}
