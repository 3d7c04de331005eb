import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectPlaying } from './playing';

const app = withApp();

const pings = () =>
  (app.service.control('records', { kind: 'audit-ping' }) as { name: string }[]).map(({ name }) => name);

it('sends one audit ping at play and one at pause from the United States', async () => {
  app.service.control('set-country', { country: 'US' });
  const page = await app.open('/theatre/orla');
  const video = page.getByTestId('theatre-player').locator('video');
  await expectPlaying(video);
  await expect.poll(pings).toEqual(['start']);
  const pause = page.getByRole('button', { name: 'Pause' });
  if (!(await pause.isVisible())) await page.mouse.click(60, 120);
  await pause.click();
  await expect.poll(pings).toEqual(['start', 'end']);
});
