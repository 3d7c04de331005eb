/*
 * Renders WebView on a fake host view and checks what passes between a page and the app. One part
 * runs the wrapped scripts under different origins and posts messages from them. Another counts
 * how many messages get through from an outside page. The last follows the count of open signed-in
 * pages, which is module state that these tests share, so the cookie test must first unmount what
 * the earlier ones left open.
 */
import { cleanup, render } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { endpoints, webCookies } from '#app/platform';
import { type FakePage, installFakeWebView } from '#test/kit';
import {
  clearUnusedIdentityCookies,
  type HostWebViewProps,
  type PageTrust,
  WebView,
  type WebViewHandle,
} from '.';

const { site } = endpoints();
const VENDOR = 'https://vendor.example';

function open(page: HostWebViewProps) {
  const { pages } = installFakeWebView();
  const ref = createRef<WebViewHandle>();
  const onMessage = vi.fn();
  const view = render(
    <WebView
      {...page}
      ref={ref}
      injectedJavaScriptBeforeContentLoaded="seen.push(1)"
      onMessage={onMessage}
    />,
  );
  // This runs after the first render, when the ref is already filled. The marks 1 and 2 tell the
  // two ways of injecting a script apart.
  ref.current?.injectJavaScript('seen.push(2)');
  return { ...view, onMessage, page: pages[0] as FakePage };
}

it.each<[PageTrust, string, string]>([
  ['signed-in', `${site}/wv/report`, site],
  // Whatever address a page of ours is given, only the site gets the viewer's identity.
  ['signed-in', `${VENDOR}/wv/report`, site],
  ['own', `${site}/wv/auth/login`, site],
  ['outside', `${VENDOR}/check`, VENDOR],
])('WebView: a page that is %s, at %s, talks to the app on %s only', (trust, uri, home) => {
  const { page, onMessage } = open({ trust, source: { uri } });
  const talks = (origin: string) => {
    const seen: number[] = [];
    // The scripts run here with a made-up `location`, so the origin check inside each one decides
    // whether its mark reaches `seen`.
    for (const script of [page.props.injectedJavaScriptBeforeContentLoaded ?? '', ...page.injected])
      new Function('location', 'seen', script)({ origin }, seen);
    onMessage.mockClear();
    page.props.onMessage?.({ data: '', url: `${origin}/any` });
    return [seen, onMessage.mock.calls.length];
  };
  expect(talks(home)).toEqual([[1, 2], 1]);
  // These are near misses of home: one has an extra character at its end, one puts home before an
  // @ so the host is else.example, and 'null' has no scheme.
  for (const origin of [site, VENDOR, `${home}0`, `${home}@else.example`, 'null'])
    if (origin !== home) expect(talks(origin), origin).toEqual([[], 0]);
});

it('WebView: drops the messages of an outside page that are too long or too many', () => {
  vi.useFakeTimers();
  const post = ({ page }: ReturnType<typeof open>, data: string, times = 1) => {
    for (let time = 0; time < times; time++) page.props.onMessage?.({ data, url: page.url });
  };
  const outside = open({ trust: 'outside', source: { uri: VENDOR } });
  post(outside, 'x'.repeat(100_001));
  expect(outside.onMessage).not.toHaveBeenCalled();
  post(outside, '', 300);
  // The view counts a message before it measures it, so the long one has used a place: of a limit
  // of 200, 199 are left for these 300.
  expect(outside.onMessage).toHaveBeenCalledTimes(199);
  vi.advanceTimersByTime(10_000);
  post(outside, '');
  expect(outside.onMessage).toHaveBeenCalledTimes(200);
  const own = open({ trust: 'own', source: { uri: site } });
  post(own, 'x'.repeat(100_001), 300);
  expect(own.onMessage).toHaveBeenCalledTimes(300);
});

it('the identity cookies last until the last signed-in page closes with no other in its place', async () => {
  // Closing the earlier views queues their cookie check; the await lets it run before `remove` is
  // installed, so it isn't counted below.
  cleanup();
  await Promise.resolve();
  const remove = vi.fn(async () => {});
  webCookies.install({ remove });
  const source = { uri: site };
  const [first, second] = [open({ trust: 'signed-in', source }), open({ trust: 'signed-in', source })];
  open({ trust: 'own', source }).unmount();
  first.unmount();
  clearUnusedIdentityCookies();
  // The new key makes React replace the page. The count goes from 1 to 0 and back to 1 within one
  // commit, before the queued check reads it.
  second.rerender(<WebView key="next" trust="signed-in" source={source} />);
  await Promise.resolve();
  expect(remove).not.toHaveBeenCalled();
  second.unmount();
  await Promise.resolve();
  expect(remove.mock.calls).toEqual([[['dravenne-user', 'unique_id', 'language'], expect.anything()]]);
});
