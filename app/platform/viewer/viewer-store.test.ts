/*
 * Checks that a viewer store keeps its state when a viewer is first named or named again with the
 * same id, and empties when another id follows.
 */
import { expect, it } from 'vitest';
import { setViewerIdentity } from './identity';
import { createViewerStore } from './viewer-store';

it('createViewerStore: keeps its state while the viewer loads, and drops all of it when they leave', () => {
  const store = createViewerStore<Record<string, boolean>>(() => ({}));
  store.setState({ orla: true });
  setViewerIdentity({ userId: '1' });
  setViewerIdentity({ userId: '1', login: 'ada' });
  expect(store.getState()).toEqual({ orla: true });
  setViewerIdentity({ userId: '2' });
  expect(store.getState()).toEqual({});
});
