import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it('brings a closed chest prompt back from chat, opens the chest and shares its emote', async () => {
  app.service.control('set-flags', { pemmaro_emote_leveling: true });
  const page = await app.openAs('me', '/?channel=orla');
  await expect
    .poll(() => JSON.stringify(app.service.control('push-listeners')))
    .toContain('user-emote-chest');
  app.service.control('chests', {});
  const dot = page.getByTestId('emote-picker-chest-badge');
  await dot.waitFor();
  await page.getByTestId('chest-art-video').waitFor();
  await page.getByTestId('chest-art-still').waitFor({ state: 'detached' });

  await page.getByTestId('chat-prompt-close').click();
  await page.getByTestId('chat-callout-line-action').click();
  const prompt = page.getByTestId('chat-prompt');
  await prompt.getByText('Open', { exact: true }).click();
  await dot.waitFor({ state: 'detached' });
  await prompt.getByText('Share').click();
  await page.getByText('opened an emote chest and found an emote!').waitFor();
});
