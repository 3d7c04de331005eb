/*
 * Opens the app and expects its discovery feed and its title.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it('the app renders its first screen', async () => {
  const page = await app.open();
  await page.getByTestId('discovery-feed-screen').waitFor();
  expect(await page.title()).toBe('Vexora');
});
