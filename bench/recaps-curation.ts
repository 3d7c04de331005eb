import { build } from 'vite';
import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe } from './render-probe';

const CLIPS = 30;

/** Counts the strip items whose props changed in a commit, and the most videos that were mounted at once. */
const PROBE = `(() => {
  const probe = (globalThis.probe = { items: 0, videos: 0 });
  const propsBySlug = new Map();
  const visit = (fiber) => {
    for (; fiber; fiber = fiber.sibling) {
      if (fiber.type?.name?.startsWith('ClipThumbnailStripItem')) {
        const props = fiber.memoizedProps;
        if (propsBySlug.get(props.clip.slug) !== props) probe.items++;
        propsBySlug.set(props.clip.slug, props);
      }
      visit(fiber.child);
    }
  };
  const onCommitFiberRoot = (_, root) => {
    visit(root.current);
    probe.videos = Math.max(probe.videos, document.querySelectorAll('[data-testid=recaps-curation-video]').length);
  };
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = { supportsFiber: true, inject: () => 1, onCommitFiberRoot };
})()`;

const folder = temporaryFolder();
await buildForProbe(folder, { name: 'recaps-curation', test: /screens\/recaps-curation/ });
await build({ logLevel: 'error', configFile: 'vite.portals.config.ts' });
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  service.control('recaps', {});
  service.control('recap-clips', { channel: 'orla', count: CLIPS });
  service.control('set-flags', { 'pemmaro-recaps-clip-edit': true });
  service.control('clip-rendering', { outcome: 'never' });
  const page = await openPage(browser);
  const part = (name: string) => page.getByTestId(`recaps-curation-${name}`);
  await page.addInitScript(PROBE);
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'orla-token'), TOKEN_KEY);
  await page.goto(`${service.origin}/recaps/900`);
  await page.getByLabel('Dismiss introduction').click();

  await page.evaluate('probe.items = 0');
  for (let index = 1; index < CLIPS; index++) {
    await part('carousel').evaluate((pager) => pager.scrollBy(pager.clientWidth, 0));
    await page
      .getByRole('tab')
      .nth(index)
      .and(page.getByRole('tab', { selected: true }))
      .waitFor();
  }
  const { items, videos } = await page.evaluate<{ items: number; videos: number }>('probe');
  report(`players mounted at once while swiping through ${CLIPS} clips`, String(videos));
  report('renders of strip items for one change of focus', (items / (CLIPS - 1)).toFixed(1));

  let statusRequests = 0;
  page.on('request', (request) => {
    if (request.postData()?.includes('query ClipRenderStatus')) statusRequests++;
  });
  await part('edit-clip').click();
  await page.frameLocator('[data-testid=clip-editor] iframe').getByRole('button', { name: 'Save' }).click();
  await page.waitForTimeout(4500);
  await part('dismiss').click();
  await part('save').click();
  await part('layout').waitFor({ state: 'detached' });
  const whileOpen = statusRequests;
  await page.waitForTimeout(4500);
  report('status requests after the screen closes', `${statusRequests - whileOpen} (${whileOpen} before)`);
} finally {
  await browser.close();
  await service.close();
}
