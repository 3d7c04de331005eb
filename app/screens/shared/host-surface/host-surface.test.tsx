import { expect, it, vi } from 'vitest';
import type { HostSurfaceState } from '#app/host';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { type PageViews, usePageViews } from './page-views';
import { createHostSurfaceStore } from './store';

function connect(answers: boolean) {
  const remove = vi.fn();
  const subscribe = vi.fn((_listener: (state: HostSurfaceState) => void) => ({ remove }));
  const store = createHostSurfaceStore({ subscribe, requestState: () => answers });
  const report = (state: HostSurfaceState) => subscribe.mock.lastCall?.[0](state);
  return { store, report, subscribe, remove };
}

it('createHostSurfaceStore notifies of changes only, and asks the host again after the last listener has left', () => {
  const { store, report, subscribe, remove } = connect(true);
  const listener = vi.fn();
  const subscription = store.subscribe(listener);
  report({ visible: false, fromDeeplink: false });
  report({ visible: true, fromDeeplink: false });
  report({ visible: true, fromDeeplink: false, medium: 'push' });
  expect(listener).toHaveBeenCalledTimes(2);

  subscription.remove();
  expect(remove).toHaveBeenCalledOnce();
  expect(store.getSnapshot()).toEqual({ visible: false, fromDeeplink: false });
  store.subscribe(listener);
  subscription.remove();
  expect(subscribe).toHaveBeenCalledTimes(2);
  expect(remove).toHaveBeenCalledOnce();
});

it("createHostSurfaceStore counts as shown, without a notification, when the host can't report", () => {
  const { store } = connect(false);
  const listener = vi.fn();
  store.subscribe(listener);
  expect(store.getSnapshot().visible).toBe(true);
  expect(listener).not.toHaveBeenCalled();
});

it.each([
  [true, ['view s#a', 'end s#a', 'view s#b', 'end s#b', 'view s#b']],
  [false, ['view s#a', 'end s#a', 'view s#b', 'view s#b']],
])('usePageViews orders page views and their ends with endsWhenHidden %s', (endsWhenHidden, expected) => {
  const { platform } = createTestPlatform();
  const sent: string[] = [];
  vi.spyOn(platform.analytics, 'track').mockImplementation(
    (_event, properties) => void sent.push(`end ${properties?.location}`),
  );
  vi.spyOn(platform.analytics, 'trackPageViewWithNewPageSession').mockImplementation(
    (_name, location) => void sent.push(`view ${location}`),
  );
  function Tracker(props: Partial<PageViews>) {
    usePageViews({
      pageName: 'Page',
      screenName: 's',
      subScreen: 'b',
      visible: true,
      endsWhenHidden,
      ...props,
    });
    return null;
  }
  const { rerender } = renderWithProviders(<Tracker subScreen="a" />, { platform });
  rerender(<Tracker subScreen="a" medium="push" />);
  rerender(<Tracker />);
  rerender(<Tracker visible={false} />);
  rerender(<Tracker />);
  expect(sent).toEqual(expected);
});
