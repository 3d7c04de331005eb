/*
 * Opens a channel's profile and reports how often its header was requested, how many requests
 * belonged to tabs that were not shown, and whether chat was already connected. The counts come
 * from operation names collected since before the page loaded, and are read once a playlist
 * response has arrived.
 */
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';

const OTHER_TABS = /^ChannelProfile(Clips|Videos|Schedule|Extensions)|^Chat/;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  const operations: string[] = [];
  page.on('request', (request) =>
    operations.push(...(request.postData()?.match(/(?<="operationName":")\w+/g) ?? [])),
  );
  await page.goto(`${service.origin}/channel/orla`);
  await page.getByTestId('channel-profile-home').waitFor();
  await page.waitForResponse((response) => response.url().includes('.m3u8'));

  const count = (pattern: RegExp) => String(operations.filter((name) => pattern.test(name)).length);
  report('requests for the header on opening a profile', count(/^ChannelProfileShell$/));
  report('requests for tabs that were not shown', count(OTHER_TABS));
  report(
    'chat connections before the Chat tab is shown',
    String(service.control('chat-readers', { channel: 'orla' })),
  );
} finally {
  await browser.close();
  await service.close();
}
