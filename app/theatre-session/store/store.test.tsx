import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { setViewerIdentity } from '#app/platform';
import {
  createTheatreStore,
  TheatreStoreProvider,
  useMaybeTheatreSelector,
  useTheatrePanels,
  useTheatreSelector,
  useTheatreStoreApi,
} from '.';

beforeEach(() => void vi.useFakeTimers());

it('createTheatreStore knows whether any sheet is open, and closes all in one change', () => {
  const store = createTheatreStore();
  const { setSettingsOpen, openSupport, setGateAcknowledged, closeAllPanels } = store.getState();
  setGateAcknowledged(true);
  setSettingsOpen(true);
  openSupport('gift', { source: 'chat_header' });
  setSettingsOpen(false);
  expect(store.getState().anySheetOpen).toBe(true);

  const listener = vi.fn();
  store.subscribe(listener);
  closeAllPanels();
  expect(listener).toHaveBeenCalledTimes(1);
  expect(store.getState()).toMatchObject({ anySheetOpen: false, supportMode: null, gateAcknowledged: true });
});

it('createTheatreStore opens a window for a pill once', () => {
  const { startPillWindow } = createTheatreStore().getState();
  expect(startPillWindow('raid', 3000)).toBe(3000);
  vi.advanceTimersByTime(1000);
  expect(startPillWindow('raid', 3000)).toBe(2000);
  vi.advanceTimersByTime(5000);
  expect(startPillWindow('raid', 3000)).toBe(0);
  // Many others push it out, and it may show again.
  for (let other = 0; other < 100; other++) startPillWindow(`other-${other}`, 1);
  expect(startPillWindow('raid', 3000)).toBe(3000);
});

it('createTheatreStore lets one owner report each kind, and each report go out once', () => {
  const store = createTheatreStore().getState();
  expect(store.claimTelemetryReporter('pipeline', 'a')).toBe(true);
  expect(store.claimTelemetryReporter('pipeline', 'b')).toBe(false);
  store.releaseTelemetryReporter('pipeline', 'b');
  expect(store.claimTelemetryReporter('pipeline', 'b')).toBe(false);
  store.releaseTelemetryReporter('pipeline', 'a');
  expect(store.claimTelemetryReporter('pipeline', 'b')).toBe(true);

  const claims = [
    ['points', '900'],
    ['points', '900'],
    ['points', '901'],
  ] as const;
  expect(claims.map(([name, key]) => store.claimAvailabilityReport(name, key))).toEqual([true, false, true]);
});

it('useTheatreSelector re-renders only for the selected value', () => {
  const onRender = vi.fn();
  const { result } = renderHook(
    () => {
      onRender();
      return { store: useTheatreStoreApi(), muted: useTheatreSelector((state) => state.isMuted) };
    },
    { wrapper: TheatreStoreProvider },
  );
  act(() => result.current.store.getState().setPlaybackProgress({ position: 5, duration: 0 }));
  expect(onRender).toHaveBeenCalledTimes(1);
  act(() => result.current.store.getState().setIsMuted(true));
  expect(result.current.muted).toBe(true);
});

it('TheatreStoreProvider asks the next viewer again about limited content', () => {
  setViewerIdentity({ userId: '1' });
  const { result } = renderHook(useTheatreStoreApi, { wrapper: TheatreStoreProvider });
  result.current.getState().setGateAcknowledged(true);
  setViewerIdentity({ userId: '1', login: 'ada' });
  expect(result.current.getState().gateAcknowledged).toBe(true);
  setViewerIdentity({});
  expect(result.current.getState().gateAcknowledged).toBe(false);
});

it('useMaybeTheatreSelector returns the fallback outside a theatre, where the strict hooks throw', () => {
  const selector = vi.fn();
  expect(renderHook(() => useMaybeTheatreSelector(selector, 'none')).result.current).toBe('none');
  expect(selector).not.toHaveBeenCalled();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useTheatreStoreApi)).toThrow(
    'useTheatreStoreApi must be used within a TheatreStoreProvider',
  );
});

it('useTheatrePanels: follows the panels, and ignores the rest of the store', () => {
  const { result } = renderHook(() => ({ store: useTheatreStoreApi(), panels: useTheatrePanels() }), {
    wrapper: TheatreStoreProvider,
  });
  const before = result.current;
  act(() => before.store.getState().setPlaybackProgress({ position: 5, duration: 10 }));
  expect(result.current).toBe(before);
  act(() => before.panels.setDropsOpen(true));
  expect(result.current.panels).toMatchObject({ dropsOpen: true, anySheetOpen: true });
});
