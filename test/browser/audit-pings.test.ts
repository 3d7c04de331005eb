/*
 * Plays and pauses a stream as a viewer from the United States and reads the audit pings that the
 * service recorded.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';
import { pressControl } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();

const pings = () =>
  (app.service.control('records', { kind: 'audit-ping' }) as { name: string }[]).map(({ name }) => name);

it('sends one audit ping at play and one at pause from the United States', async () => {
  app.service.control('set-country', { country: 'US' });
  const page = await app.open('/theatre/orla');
  const video = page.getByTestId('theatre-player').locator('video');
  await expectPlaying(video);
  // Compares the whole list, so a second `start` would fail here or below.
  await expect.poll(pings).toEqual(['start']);
  await pressControl(page, 'player-controls-play-pause');
  await expect.poll(pings).toEqual(['start', 'end']);
});
