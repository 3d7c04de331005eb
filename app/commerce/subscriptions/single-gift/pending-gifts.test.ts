import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { endUnnamedViewer, keyValueStore, setViewerIdentity, type ViewerId } from '#app/platform';
import { PENDING_GIFT_HOLD_MS, usePendingGift } from './pending-gifts';

const open = (buyer: ViewerId, recipient: string) =>
  renderHook(() => usePendingGift(buyer, 'orla', recipient));

it("usePendingGift holds one buyer's gift to one recipient past its sheet, until the hold lapses", async () => {
  vi.useFakeTimers();
  const first = open('me', 'agnes');
  await act(() => vi.advanceTimersByTimeAsync(0));
  first.unmount();
  first.result.current.markPending();

  const sheets = [open('me', 'agnes'), open('me', 'noor'), open('ada', 'agnes')];
  const pending = () => sheets.map(({ result }) => result.current.isPending);
  expect(pending()).toEqual([true, false, false]);
  await act(() => vi.advanceTimersByTimeAsync(PENDING_GIFT_HOLD_MS));
  expect(pending()).toEqual([false, false, false]);
});

it('usePendingGift holds the gift of a buyer whom the service names only later, and nobody else’s', async () => {
  const buyWithoutName = async () => {
    const { result, unmount } = open(undefined, 'agnes');
    await act(async () => {});
    result.current.markPending();
    unmount();
  };
  await buyWithoutName();
  await act(async () => setViewerIdentity({ userId: 'me' }));
  await act(async () => setViewerIdentity({}));
  await buyWithoutName();
  await act(async () => endUnnamedViewer());
  await act(async () => setViewerIdentity({ userId: 'ada' }));
  const sheets = [open('me', 'agnes'), open('ada', 'agnes')];
  expect(sheets.map(({ result }) => result.current.isPending)).toEqual([true, false]);
});

it('usePendingGift drops a hold that was made while the clock was a year ahead', async () => {
  vi.useFakeTimers({ now: 365 * 86_400_000 });
  const { result } = open('me', 'agnes');
  await act(async () => result.current.markPending());
  expect(result.current.isPending).toBe(true);
  vi.setSystemTime(0);
  const later = open('me', 'agnes');
  await act(async () => {});
  expect(later.result.current.isPending).toBe(false);
});

it('usePendingGift lets a gift be sold, and holds it, when storage can’t be read', async () => {
  vi.useFakeTimers();
  const setItem = vi.fn(async () => {});
  const getItem = () => Promise.reject(new Error('damaged'));
  keyValueStore.install({ getItem, setItem, removeItem: async () => {} });
  const { result } = open('me', 'agnes');
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(result.current).toMatchObject({ isKnown: true, isPending: false });
  act(() => result.current.markPending());
  expect(result.current.isPending).toBe(true);
  expect(setItem).not.toHaveBeenCalled();
});
