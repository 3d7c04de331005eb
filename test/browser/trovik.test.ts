import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

const channel = 'orla';
const contribute = (who: string, amount: number) =>
  app.service.control('zelvane-contribute', { channel, who, kind: 'cheer', amount });

/** The alpha at the clip's corner and at its centre. */
const readAlphas = (canvas: HTMLCanvasElement) =>
  [2, canvas.width / 2].map((at) => canvas.getContext('2d')?.getImageData(at, at, 1, 1).data[3] ?? 0);

it('a Trovik takes hits, bursts in a transparent clip, names its breaker and rewards the viewer once', async () => {
  app.service.control('set-flags', { 'pemmaro-trovik': true });
  app.service.control('trovik-start', { channel });
  const page = await app.openAs('me', `/theatre/${channel}`);
  const card = page.getByTestId('highlight-trovik');
  await card.getByRole('img', { name: /^Trovik, \d minutes remaining$/ }).waitFor();
  await app.waitForListener('zelvane-v1');

  contribute('ada', 11_000);
  await card.getByText('Ada SMASHED it!').waitFor();
  const clip = card.getByTestId('highlight-trovik-break').locator('canvas');
  await expect
    .poll(async () => (await clip.evaluate(readAlphas)).map((alpha) => Math.round(alpha / 255)))
    .toEqual([0, 1]);

  contribute('ada', 4000);
  await card.getByRole('img', { name: 'Trovik, Ada landed the final swing' }).waitFor();
  await page.getByTestId('trovik-rewards-callout').getByText('TrovBurst for 24 hours').waitFor();
  await page.getByTestId('trovik-rewards-callout-close').click();
  await card.waitFor({ state: 'detached' });
  expect(await page.getByTestId(/-rewards-callout$/).count()).toBe(0);
});
