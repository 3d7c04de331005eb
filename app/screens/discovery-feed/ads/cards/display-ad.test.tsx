import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useShown } from '#app/components';
import { createManualLifecycle, lifecycle, noop } from '#app/platform';
import { installFakeWebView, renderWithProviders } from '#test/kit';
import type { DisplayAdBid } from '../model';
import { DisplayAd } from './display-ad';

function Sheet({ isOpen }: { isOpen: boolean }): null {
  useShown('layer', isOpen);
  return null;
}

it.each([
  ["a sheet, such as another card's menu", true, 'active'],
  ['a dialog of the system', false, 'inactive'],
] as const)('DisplayAd counts only once it isn’t covered by %s', async (_what, hasSheet, state) => {
  vi.useFakeTimers();
  const app = createManualLifecycle(state);
  lifecycle.install(app);
  const { pages } = installFakeWebView();
  const onImpression = vi.fn();
  const bid = { adId: 'ad', width: 300, height: 250, creativeHtml: '<p>' } as DisplayAdBid;
  const feed = (isSheetOpen: boolean) => (
    <>
      <DisplayAd
        bid={bid}
        isOnScreen
        isCounted={false}
        isFullPage={false}
        onImpression={onImpression}
        onClick={noop}
        onCreativeError={noop}
        onTransparencyPress={noop}
      />
      <Sheet isOpen={isSheetOpen} />
    </>
  );
  const { rerender } = renderWithProviders(feed(hasSheet));
  act(() => pages[0]?.props.onLoadEnd?.());
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onImpression).not.toHaveBeenCalled();
  rerender(feed(false));
  act(() => app.moveTo('active'));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onImpression).toHaveBeenCalledOnce();
});
