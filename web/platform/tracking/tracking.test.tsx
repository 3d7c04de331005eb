/*
 * Tests the tracking helpers through rendered components and hooks. Page views and availability
 * are read from spies on `pageTracking`. Impressions are driven by a hand-made scroll area or a
 * stubbed observer, so each test decides what is visible. Page settings and the known country are
 * written to `window.__pageConfig` before the render that reads them.
 */
import { act, render, renderHook, waitFor } from '@testing-library/react';
import { useContext } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { ScrollableContext, type VisibilityReceiver } from '../context';
import { pageTracking } from '../core';
import { PageProviders, setUpPage } from '../testing';
import {
  createAvailabilityComponents,
  type PageProps,
  useCountryCodeFromIP,
  useImpression,
  withPageTracking,
} from '.';

const { records } = setUpPage();

function renderPage(address: string, options: { skipPageviewTracking?(props: PageProps): boolean } = {}) {
  // Each render copies its props into this one object, so `page.location` and `page.navigate` are
  // current after a navigation.
  const page = {} as PageProps;
  const Page = withPageTracking('Test', {
    location: ({ location }) => location.pathname,
    pageviewProperties: { content: 'own' },
    ...options,
  })((props) => {
    Object.assign(page, props);
    return null;
  });
  // The spy must exist before the render, whose effects send the first page view. It still calls
  // the real method, so the events also reach `records`.
  const views = vi.spyOn(pageTracking, 'trackPageview');
  render(
    <MemoryRouter initialEntries={[address]}>
      <Page />
    </MemoryRouter>,
  );
  return { page, views: () => views.mock.calls.flat() };
}

test('withPageTracking strips tt_ parameters and sends a page view per push, none per replace', async () => {
  const { page, views } = renderPage('/a?tt_medium=x&q=a%20b&tt_content=ref#theme=dark');
  // The stripped address arrives through a second navigation, which may be put off to a timer,
  // hence the wait. The encoded "%20" and the hash must survive it.
  await waitFor(() => expect(page.location).toMatchObject({ search: '?q=a%20b', hash: '#theme=dark' }));
  act(() => page.navigate('/b', { state: { content: null } }));
  act(() => page.navigate('/c', { replace: true }));
  act(() => page.navigate('/d', { state: {} }));
  // The page's own "content" wins over "ref" from the address, and a null in the location's state
  // wins over both. Each push drops "medium". The replace to "/c" adds no entry, and the location
  // stays "/a" because its function runs once.
  expect(views()).toEqual([
    { location: '/a', medium: 'x', content: 'own', is_external_reference: true },
    { location: '/a', content: null },
    { location: '/a', content: 'own' },
  ]);
  await waitFor(() => expect(records('analytics', 'pageview')).toHaveLength(3));
});

test('withPageTracking: a skipped page view is sent by the first render that allows it', () => {
  const { page, views } = renderPage('/wait', {
    skipPageviewTracking: ({ location }) => location.pathname === '/wait',
  });
  expect(views()).toEqual([]);
  // A replace doesn't ask for a new page view; this one has been waiting since the first render.
  act(() => page.navigate('/ready', { replace: true }));
  expect(views()).toHaveLength(1);
});

test('Available and Unavailable report once per change; a child that throws counts as unavailable', () => {
  const reports = vi.spyOn(pageTracking, 'trackAvailability');
  const { Available, Unavailable } = createAvailabilityComponents({
    name: 'N',
    feature: 'f',
    category: 'test',
  });
  const Broken = () => {
    throw new Error('broken');
  };
  const { rerender } = render(<Available>a</Available>);
  // Only the children change here, so no report is expected.
  rerender(<Available>b</Available>);
  rerender(<Unavailable reason="offline" />);
  // The child fails in the boundary's first render, before the effect that would report true can
  // run, so only the false report follows.
  rerender(
    <Available>
      <Broken />
    </Available>,
  );
  expect(reports.mock.calls.flat()).toMatchObject([
    { is_available: true, category: 'TEST CATEGORY' },
    { is_available: false, reason: 'offline' },
    { is_available: false, reason: 'uncaught render lifecycle error' },
  ]);
});

/**
 * Gives the hook a real element to measure or observe.
 */
function Watched(options: Parameters<typeof useImpression>[0]) {
  return <div ref={useImpression(options).elementRef} />;
}

// Every element of the test DOM is 780 px high, at the top of the window.
test.each([
  [50, new DOMRect(0, 0, 390, 390), 2],
  [60, new DOMRect(0, 0, 390, 390), 0],
  [undefined, new DOMRect(0, -400, 390, 400), 0],
  [undefined, new DOMRect(390, 0, 390, 390), 0],
])('useImpression at %s percent fires once per key, if at all (%#)', (percentage, rect, count) => {
  // An area 390 px high shows half of the element: enough for 50 percent, too little for 60. The
  // third area ends at the window's top edge. The fourth overlaps in height, so only the
  // horizontal test can reject it.
  const check = (receiver: VisibilityReceiver) => void receiver.checkVisible(rect);
  const area = {
    ...renderHook(() => useContext(ScrollableContext)).result.current,
    requestVisibilityCheck: check,
    // Two checks on registration would expose a second callback for the same key. The count of 2
    // comes from the keys "a" and "b".
    registerReceiver(receiver: VisibilityReceiver) {
      check(receiver);
      check(receiver);
      return () => {};
    },
  };
  const onFirstImpression = vi.fn();
  const tree = (impressionKey: string) => (
    <ScrollableContext value={area}>
      <Watched {...{ percentage, impressionKey, onFirstImpression }} />
    </ScrollableContext>
  );
  render(tree('a')).rerender(tree('b'));
  expect(onFirstImpression).toHaveBeenCalledTimes(count);
});

test('useImpression with an intersection observer needs a ratio above the percentage', () => {
  // Each observer that is created puts its own callback here, so the test can report a ratio by
  // hand.
  let see = (_ratio: number) => {};
  window.__pageConfig = { settings: { use_intersection: true } };
  // The setting alone isn't enough: the hook also looks for `intersectionRatio` on this prototype.
  // Both must be in place before the first render, which fixes the mode.
  vi.stubGlobal('IntersectionObserverEntry', { prototype: { intersectionRatio: 0 } });
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: (entries: object[]) => void) {
        see = (intersectionRatio) => act(() => callback([{ intersectionRatio }]));
      }
      observe() {}
      disconnect() {}
    },
  );
  const options = { percentage: 50, onFirstImpression: vi.fn() };
  const { rerender } = render(<Watched {...options} impressionKey="a" />);
  see(0.5);
  expect(options.onFirstImpression).not.toHaveBeenCalled();
  // 0.6 fires for key "a"; hiding and showing the element again adds nothing.
  for (const ratio of [0.6, 0, 1]) see(ratio);
  // The last ratio was 1, so the new key fires without another report from the observer.
  rerender(<Watched {...options} impressionKey="b" />);
  expect(options.onFirstImpression).toHaveBeenCalledTimes(2);
});

test('useCountryCodeFromIP asks the service only when the document named no country', async () => {
  const asked = renderHook(useCountryCodeFromIP, { wrapper: PageProviders }).result;
  await waitFor(() =>
    expect(asked.current).toEqual({ countryCodeFromIP: 'NL', isCountryCodeLoading: false }),
  );
  window.__pageConfig = { countryCode: 'JP' };
  const known = renderHook(useCountryCodeFromIP, { wrapper: PageProviders }).result;
  // The query is skipped, so the result is complete in the first render and needs no wait.
  expect(known.current).toEqual({ countryCodeFromIP: 'JP', isCountryCodeLoading: false });
});
