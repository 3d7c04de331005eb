/*
 * Follows one train through the three ways its progress reaches the page: on load, by push, and
 * after the push connection was dropped.
 */
import { it } from 'vitest';
import { withApp } from './app';

const app = withApp();

const control = (name: string, input = {}) => app.service.control(name, { channel: 'orla', ...input });

it('shows a running train on arrival, follows its contributions, and catches up after a lost connection', async () => {
  control('zelvane-start', { variant: 'golden' });
  control('zelvane-contribute', { kind: 'cheer', amount: 400 });
  const page = await app.openAs('me', '/theatre/orla');
  const stack = page.getByTestId('community-highlight');
  await stack.getByText('25%').first().waitFor();
  await app.waitForListener('zelvane-v1');

  control('zelvane-contribute', { kind: 'cheer', amount: 400 });
  await stack.getByText('50%').first().waitFor();

  app.service.control('push-drop');
  // Sent right after the drop, so 75% shows that the page caught up. Each 400 adds 25%.
  control('zelvane-contribute', { kind: 'cheer', amount: 400 });
  await stack.getByText('75%').first().waitFor();
});
