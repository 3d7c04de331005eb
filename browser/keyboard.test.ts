import { expect, it, vi } from 'vitest';
import { createBrowserKeyboard } from './keyboard';

it('the simulated keyboard opens for a text field, not for a switch', async () => {
  history.replaceState(null, '', '?keyboard');
  const keyboard = createBrowserKeyboard();
  const [field, toggle] = ['text', 'checkbox'].map((type) =>
    document.body.appendChild(Object.assign(document.createElement('input'), { type })),
  );
  field?.focus();
  await vi.waitFor(() => expect(keyboard.isVisible()).toBe(true));
  toggle?.focus();
  await vi.waitFor(() => expect(keyboard.isVisible()).toBe(false));
});
