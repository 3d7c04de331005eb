import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';

const ROUNDS = 3;
/** A channel far down the feed, so that no card in view requests its playlist too. */
const CHANNEL = 'tamsin';
/** The playlist that every load requests first. A stream that plays on only polls its rendition's playlist. */
const MASTER_PLAYLIST = `/channel/hls/${CHANNEL}.m3u8`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  let requests = 0;
  page.on('request', (request) => {
    if (request.url().includes(MASTER_PLAYLIST)) requests++;
  });
  const setAway = (isAway: boolean) => page.evaluate(`vexoraHost.setDevice({ isAway: ${isAway} })`);
  const video = '[data-testid="theatre-player"] video';
  async function playOneSecond(): Promise<void> {
    const from = await page.locator(video).evaluate((element: HTMLVideoElement) => element.currentTime);
    await page.waitForFunction(`document.querySelector('${video}').currentTime > ${from + 1}`);
  }
  async function visitPictureInPicture(): Promise<void> {
    await playOneSecond();
    await setAway(true);
    await page.locator('.shell-pip').waitFor();
    await playOneSecond();
    await setAway(false);
  }

  await page.goto(`${service.origin}/?channel=${CHANNEL}`);
  await page.waitForFunction("navigator.mediaSession.playbackState === 'playing'");
  report('playlist requests to open the theatre', String(requests));

  requests = 0;
  for (let round = 0; round < ROUNDS; round++) {
    await visitPictureInPicture();
    await page.keyboard.press('Escape');
    await visitPictureInPicture();
    await page.getByTestId('mini-player-expand').click();
  }
  await playOneSecond();
  report('… across dock, picture-in-picture and back (0)', String(requests));
} finally {
  await browser.close();
  await service.close();
}
