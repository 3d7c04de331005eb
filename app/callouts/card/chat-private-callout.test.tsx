import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  accessibility,
  createManualAccessibility,
  createManualLifecycle,
  lifecycle,
  noop,
} from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { ChatPrivateCallout } from '.';

beforeEach(() => void vi.useFakeTimers());
const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

it('ChatPrivateCallout names its button, and waits for the keyboard’s focus, a screen reader and the viewer’s return', async () => {
  const port = createManualAccessibility();
  accessibility.install(port);
  const app = createManualLifecycle();
  lifecycle.install(app);
  const onTimeout = vi.fn();
  renderWithProviders(
    <ChatPrivateCallout
      title="Three months!"
      primaryAction={{ label: 'Share', onPress: noop }}
      onClose={noop}
      progressBar={{ durationSeconds: 30, onTimeout }}
      testID="callout"
    />,
  );
  expect(port.announced).toEqual(['Three months!\nShare, button']);
  await wait(20);
  const button = screen.getByTestId('callout-action');
  fireEvent.keyDown(document.body, { key: 'Tab' });
  act(() => button.focus());
  await wait(60);
  act(() => button.blur());
  await wait(5);
  act(() => port.set({ isScreenReaderOn: true }));
  await wait(60);
  act(() => app.moveTo('background'));
  act(() => port.set({ isScreenReaderOn: false }));
  await wait(60);
  expect(onTimeout).not.toHaveBeenCalled();
  act(() => app.moveTo('active'));
  await wait(5);
  expect(onTimeout).toHaveBeenCalledOnce();
});
