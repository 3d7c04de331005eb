import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useShown } from '#app/components';
import { noop } from '#app/platform';
import { installFakeWebView, renderWithProviders } from '#test/kit';
import type { DisplayAdBid } from '../model';
import { DisplayAd } from './display-ad';

function Sheet({ isOpen }: { isOpen: boolean }): null {
  useShown('layer', isOpen);
  return null;
}

it('DisplayAd counts only while no sheet covers the feed, such as the menu of the card above', async () => {
  vi.useFakeTimers();
  const { pages } = installFakeWebView();
  const onImpression = vi.fn();
  const bid = { adId: 'ad', width: 300, height: 250, creativeHtml: '<p>' } as DisplayAdBid;
  const feed = (isMenuOpen: boolean) => (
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
      <Sheet isOpen={isMenuOpen} />
    </>
  );
  const { rerender } = renderWithProviders(feed(true));
  act(() => pages[0]?.props.onLoadEnd?.());
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onImpression).not.toHaveBeenCalled();
  rerender(feed(false));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onImpression).toHaveBeenCalledOnce();
});
