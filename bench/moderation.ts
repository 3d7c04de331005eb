/** What moderating costs the transcript: rows re-rendered by a treatment, and a busy chat against a viewer's. */

import type { Page } from 'playwright-core';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { countCpuTime } from './cpu-time';
import { report } from './harness';
import { COUNT_RENDERED_ROWS } from './rendered-rows';

const SECONDS = Number(process.env.CHAT_SECONDS ?? 60);
const SETTLE_MS = 2000;
const channel = 'marlow';

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function openChat(login: string): Promise<Page> {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/${channel}`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  service.control('approve-login', { login });
  await page.getByTestId(/^composer-(closed|input)$/).waitFor();
  await page.waitForTimeout(SETTLE_MS);
  return page;
}

/** Seconds of processor time in scripts, which a busy machine doesn't inflate. */
async function scriptTime(page: Page): Promise<number> {
  const cpuSeconds = await countCpuTime(page);
  await page.waitForTimeout(SECONDS * 1000);
  return cpuSeconds();
}

try {
  const moderator = await openChat('me');
  const viewer = await openChat('ada');
  for (const login of ['ada', 'mira', 'marlow', 'ada', 'mira', 'marlow', 'ada', 'marlow']) {
    service.control('chat-say', { channel, login, text: 'hello' });
  }
  await moderator.waitForTimeout(SETTLE_MS);
  await moderator.evaluate(COUNT_RENDERED_ROWS);
  for (const treatment of ['ACTIVE_MONITORING', 'NONE']) {
    service.control('low-trust', { channel, login: 'mira', treatment });
    await moderator.waitForTimeout(SETTLE_MS);
    report(
      `rows re-rendered when the author of 2 is ${treatment}`,
      await moderator.evaluate<string>(COUNT_RENDERED_ROWS),
    );
  }

  service.control('chat-flood', { channel, rate: 40, seconds: SECONDS });
  const [asModerator, asViewer] = await Promise.all([scriptTime(moderator), scriptTime(viewer)]);
  report('script time in a busy chat, moderator against viewer', `${(asModerator / asViewer).toFixed(2)} x`);
} finally {
  await browser.close();
  await service.close();
}
