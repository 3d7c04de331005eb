/*
 * Measures how much work a highlight card causes on the theatre page, using a build prepared for
 * render probes. One page is left alone for ten seconds while its renders are counted. A second
 * page then receives a fast run of published hits, and the longest queue, the most timers and the
 * renders are reported. The pipeline's record is found through React's fibers, which also tells
 * when the last hit has arrived.
 */
import { zelvane } from '#app/pubsub/topics';
import { requireChannel } from '../service/world';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { COUNT_RENDERS } from './count-renders';
import { report } from './harness';
import { buildForProbe, renderProbe } from './render-probe';

const SETTLE_MS = 8000;
const HITS = 1000;

/** Finds the pipeline's record among the service's hooks. */
const FIND_REFS = `(() => {
  const card = document.querySelector('[data-testid=highlight-trovik]');
  let root = card[Object.keys(card).find((key) => key.startsWith('__reactFiber'))];
  while (root.return) root = root.return;
  const fibers = [root.stateNode.current];
  for (const fiber of fibers) for (let child = fiber.child; child; child = child.sibling) fibers.push(child);
  let hook = fibers.find((fiber) => fiber.type?.name === 'TrovikHighlightService').memoizedState;
  while (!hook.memoizedState?.calloutQueue) hook = hook.next;
  globalThis.refs = hook.memoizedState;
})()`;

/**
 * Needs `refs` from `FIND_REFS`. It samples every 5 ms, so a peak that comes and goes between two
 * samples isn't counted.
 */
const WATCH_PEAKS = `globalThis.peaks = { queued: 0, timers: 0 };
setInterval(() => {
  peaks.queued = Math.max(peaks.queued, refs.calloutQueue.length);
  peaks.timers = Math.max(peaks.timers, chunkTimers.size);
}, 5)`;

const folder = temporaryFolder();
/**
 * The build and the second page's probe both take this name, so they have to agree.
 */
const pipelineCode = { name: 'trovik-pipeline', test: /trovik\/pipeline\// };
await buildForProbe(folder, pipelineCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function openCard(probe: string) {
  const page = await openPage(browser);
  // Init scripts run before the page's own, so the probe is in place when the app loads.
  await page.addInitScript(probe);
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('highlight-trovik').waitFor();
  // Lets the player's controls hide: that renders the theatre.
  await page.waitForTimeout(SETTLE_MS);
  return page;
}

try {
  service.control('set-flags', { 'pemmaro-trovik': true });
  const { id } = (await service.control('trovik-start', { channel: 'orla', seconds: 600 })) as { id: string };

  const swaying = await openCard(COUNT_RENDERS);
  // Emptying the list drops the renders of loading and settling.
  await swaying.evaluate('renders.length = 0');
  await swaying.waitForTimeout(10_000);
  const counts: Record<string, number> = {};
  // Turns the list of names into counts: A, B, A becomes A 2 and B 1.
  for (const name of await swaying.evaluate<string[]>('renders')) counts[name] = (counts[name] ?? 0) + 1;
  report('renders during 10 s of swaying', JSON.stringify(counts));
  await swaying.close();

  const page = await openCard(renderProbe(['TheatreContent', 'TrovikStage'], pipelineCode.name));
  // The order matters: the watcher reads the `refs` that the search sets, and the reset drops
  // earlier renders.
  await page.evaluate(`${FIND_REFS}; ${WATCH_PEAKS}; resetRenders()`);
  const topic = zelvane(requireChannel(service.context.world, 'orla').id);
  for (let hit = 1; hit <= HITS; hit++) {
    const data = { id, sequence_id: hit, trovik_hits: [{ display_name: `Viewer ${hit}` }] };
    service.context.publish(topic, { type: 'zelvane-progression', data });
    // Ten pauses of 90 ms make 900 ms, which with the sending spreads the hits over about a
    // second.
    if (hit % 100 === 0) await page.waitForTimeout(90);
  }
  // Sequence numbers run from 1 to 1000, so the last one marks the end. Reading the peaks sooner
  // could miss hits that are still on their way.
  await page.waitForFunction(`refs.lastSequenceId === ${HITS}`);
  report(`peaks during ${HITS} hits in a second`, await page.evaluate<string>('JSON.stringify(peaks)'));
  report('  renders', await page.evaluate<string>('JSON.stringify(renders)'));
} finally {
  await browser.close();
  await service.close();
}
