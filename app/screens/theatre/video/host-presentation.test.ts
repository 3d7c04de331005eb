import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTheatrePresentationStore, HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { installFakeHost } from '#test/kit';
import { useHostTheatrePresentation, useHostTheatrePresentationReader } from './host-presentation';

function setUp() {
  const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: {} });
  const present = (presentation: string) =>
    act(() => host.emit(HOST_EVENTS.theatrePresentation, { presentation }));
  return { store: createTheatrePresentationStore(), present };
}

it('useHostTheatrePresentation follows the host while mounted', () => {
  const { store, present } = setUp();
  const { result, unmount } = renderHook(() => useHostTheatrePresentation(store));
  expect(result.current).toBeUndefined();
  present('miniPlayer');
  expect(result.current).toBe('miniPlayer');
  unmount();
  present('fullScreen');
  expect(store.getSnapshot()).toBe('miniPlayer');
});

it('useHostTheatrePresentationReader listens to the host only while it retains the store', () => {
  const { store, present } = setUp();
  const { result, rerender } = renderHook((retain) => useHostTheatrePresentationReader(store, retain), {
    initialProps: true,
  });
  present('miniPlayer');
  expect(result.current()).toBe('miniPlayer');
  rerender(false);
  present('fullScreen');
  expect(result.current()).toBe('miniPlayer');
});
