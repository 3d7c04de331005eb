/*
 * Runs the whole extensions sheet against a fake web view and a mocked GraphQL query, from loading
 * the installed extensions to the prompts that their pages raise. Each test starts with
 * `openSheet`, which returns once two pages exist and have finished loading. Tests then play the
 * part of a page by posting messages or raising web view events, and read the app's answers by
 * running the scripts injected into that page.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, endpoints, lifecycle, links } from '#app/platform';
import { ChannelProvider, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import {
  CHANNEL,
  createTestPlatform,
  type FakePage,
  installFakeWebView,
  renderWithProviders,
  testChannel,
} from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { ExtensionsService, InstalledExtensionsProvider } from './installed';
import { ExtensionsSheet } from './surfaces';

/**
 * `token` names the field that carries the JWT. The computed key stands after the two nulls and so
 * replaces one of them. A null `slot` makes an activated extension that gets no page.
 */
const entryOf = (name: string, { slot = 'panel-1' as string | null, token = 'token' } = {}) => ({
  __typename: 'InstalledExtension',
  id: name,
  token: null,
  tovanToken: null,
  [token]: { __typename: 'ExtensionToken', jwt: `jwt-${name}` },
  installation: {
    __typename: 'ExtensionInstallation',
    id: name,
    activationConfig: { __typename: 'ExtensionActivationConfig', state: 'ACTIVE', anchor: 'PANEL', slot },
    extension: {
      __typename: 'Extension',
      id: `${name}:1`,
      clientID: name,
      version: '1',
      name,
      state: 'RELEASED',
      iconURLs: null,
      views: null,
    },
  },
});

/**
 * `isBusy` makes the first request fail as a whole, and `hasFailedEntry` makes each answer carry
 * an error for one entry's token.
 */
async function openSheet({ isBusy = false, hasFailedEntry = false } = {}) {
  const { pages } = installFakeWebView();
  const kit = createTestPlatform();
  const selfInstalledExtensions = [
    entryOf('first'),
    entryOf('unplaced', { slot: null }),
    entryOf('second', { token: 'tovanToken' }),
  ];
  const MobileExtensionsForChannel = vi.fn(() => ({
    user: {
      __typename: 'User',
      id: CHANNEL.id,
      channel: { __typename: 'Channel', id: CHANNEL.id, selfInstalledExtensions },
    },
  }));
  // The fake clock must be in place before the first render, so that the wait before a repeated
  // request can be skipped below.
  if (isBusy || hasFailedEntry) vi.useFakeTimers();
  // Only the first call gets this answer. Later calls fall back to the full list.
  if (isBusy) MobileExtensionsForChannel.mockReturnValueOnce({ errors: [{ message: 'busy' }] } as never);
  if (hasFailedEntry) {
    // Index 1 is the entry without a slot, so the two extensions that have pages are untouched by
    // the error.
    const path = ['user', 'channel', 'selfInstalledExtensions', 1, 'token'];
    const data = MobileExtensionsForChannel();
    MobileExtensionsForChannel.mockReturnValue({ data, errors: [{ message: 'busy', path }] } as never);
    // Calling the mock to obtain its data was counted as a request. Clearing removes that count
    // but keeps the new return value.
    MobileExtensionsForChannel.mockClear();
  }
  const onClose = vi.fn();
  const onBuyZibs = vi.fn();
  function FirstFrame() {
    const store = useTheatreStoreApi();
    useEffect(() => store.getState().setVideoFirstFrame(true), [store]);
    return null;
  }
  const theatre = sampleTheatre();
  // The same tree with another viewer or visibility, so that a rerender changes props and keeps
  // the mounted state.
  const theatreOf = (id: string, isOpen = true) => (
    <TheatreStoreProvider>
      <LiveTheatreContexts theatre={theatre}>
        <ChannelProvider value={testChannel({ viewer: { id, login: `viewer-${id}` } })}>
          <InstalledExtensionsProvider>
            <FirstFrame />
            <ExtensionsService />
            <ExtensionsSheet visible={isOpen} onClose={onClose} onBuyZibs={onBuyZibs} />
          </InstalledExtensionsProvider>
        </ChannelProvider>
      </LiveTheatreContexts>
    </TheatreStoreProvider>
  );
  const { rerender } = renderWithProviders(theatreOf('1'), {
    platform: kit.platform,
    graphql: { MobileExtensionsForChannel },
  });
  if (isBusy || hasFailedEntry) await act(() => vi.advanceTimersByTimeAsync(10_000));
  // `waitFor` polls with timers, and would hang on a clock that nobody advances.
  vi.useRealTimers();
  await waitFor(() => expect(pages).toHaveLength(2));
  for (const page of pages) act(() => page.props.onLoadEnd?.());
  // These two stay the initial pages. `pages` itself grows as the sheet opens more, so
  // replacements are found at its end.
  const [first, second] = pages as [FakePage, FakePage];
  const signInAs = (id: string) => rerender(theatreOf(id));
  const close = () => rerender(theatreOf('1', false));
  return {
    ...kit,
    pages,
    first,
    second,
    onClose,
    onBuyZibs,
    signInAs,
    close,
    query: MobileExtensionsForChannel,
  };
}

/**
 * Passing another `url` makes the message appear to come from a different site.
 */
const post = (page: FakePage, message: object, url = page.url) =>
  act(() => page.props.onMessage?.({ data: JSON.stringify(message), url }));

/**
 * The SKU varies with `cbId` because requests without a transaction ID are told apart by SKU. With
 * equal SKUs they would merge into one prompt.
 */
const zibsRequest = (cbId: number) => ({
  action: 'onUseZibsRequestModal',
  cbId,
  data: { options: { payload: { sku: `item-${cbId}`, zibsRequired: 5 } } },
});

/** The calls that reach a page's `Bridge` when the injected scripts run on an origin. */
function callsOf(page: FakePage, origin = endpoints().extensionContainer) {
  // The scripts run from the start at each call, so the list holds the page's whole history, with
  // its loading call first.
  const calls: unknown[][] = [];
  const record =
    (_bridge: object, name: string | symbol) =>
    (...args: unknown[]) =>
      calls.push([name, ...args]);
  // The parameters shadow the globals `location` and `Bridge`, so the scripts see the chosen
  // origin, and the proxy records a call of whatever name.
  new Function('location', 'Bridge', page.injected.join('\n'))({ origin }, new Proxy({}, { get: record }));
  return calls;
}

it('ExtensionsSheet shows the other extensions while a part of one fails to load, and asks for that again', async () => {
  const { pages, query } = await openSheet({ hasFailedEntry: true });
  expect(pages).toHaveLength(2);
  // One request is for the list, and one for the pages.
  expect(query.mock.calls.length).toBeGreaterThan(2);
});

it('ExtensionsSheet gives each page its own token, and talks only to the container', async () => {
  const { first, second, onClose } = await openSheet();
  // Index 0 of a recorded call is the function's name, so index 4 is its fourth argument, the JWT.
  expect([first, second].map((page) => callsOf(page)[0]?.[4])).toEqual(['jwt-first', 'jwt-second']);
  expect(callsOf(first, 'https://else.example')).toEqual([]);
  post(first, { action: 'onMinimize' }, 'https://else.example/');
  // The second page is on the right origin but hidden, so its request to minimize must not close
  // the sheet either.
  post(second, { action: 'onMinimize' });
  expect(onClose).not.toHaveBeenCalled();
  post(first, { action: 'onMinimize' });
  expect(onClose).toHaveBeenCalledOnce();
});

it('ExtensionsSheet has its pages also when the first request fails', async () => {
  // The three requests are the failed one, its repetition and the one for the pages.
  const { query } = await openSheet({ isBusy: true });
  // The pages ask for themselves, too.
  expect(query).toHaveBeenCalledTimes(3);
});

it('ExtensionsSheet gives a page that loads later a new token', async () => {
  const { first, pages, query } = await openSheet();
  // The renewed token is put into the answer only after the first pages have loaded, so it can
  // reach the third page only through a new request.
  query.mockReturnValue(JSON.parse(JSON.stringify(query()).replace('jwt-first', 'renewed')));
  post(first, { action: 'onExtensionLoadFailed', message: 'expired' });
  fireEvent.click(within(screen.getByTestId('extensions-pager-view-failed')).getByRole('button'));
  await waitFor(() => expect(pages).toHaveLength(3));
  const next = pages[2] as FakePage;
  act(() => next.props.onLoadEnd?.());
  expect(callsOf(next)[0]?.[4]).toBe('renewed');
});

it('ExtensionsSheet opens a page again that the phone has ended, unless it crashes each time', async () => {
  const { pages } = await openSheet();
  // Four ends without a crash each bring a replacement, taking the count from two pages to six.
  // The crash afterwards shows the failure view instead.
  for (let ends = 1; ends < 5; ends++) {
    act(() => pages.at(-1)?.props.onError?.({ kind: 'render-process-gone', didCrash: false }));
    await waitFor(() => expect(pages).toHaveLength(2 + ends));
  }
  act(() => pages.at(-1)?.props.onError?.({ kind: 'render-process-gone', didCrash: true }));
  screen.getByTestId('extensions-pager-view-1-failed');
});

it('ExtensionsSheet gives a page that the phone has ended meanwhile the token of the viewer’s return', async () => {
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  const { pages, query } = await openSheet();
  const asked = query.mock.calls.length;
  act(() => phone.moveTo('background'));
  act(() => pages[0]?.props.onError?.({ kind: 'render-process-gone', didCrash: false }));
  // Gives a request that was started too early the chance to be counted before the next line
  // checks for none.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  expect(query).toHaveBeenCalledTimes(asked);
  act(() => phone.moveTo('active'));
  await waitFor(() => expect(pages).toHaveLength(3));
  // Exactly one more request: the return to the app and the reopened page share it.
  expect(query).toHaveBeenCalledTimes(asked + 1);
});

it('ExtensionsSheet asks for new tokens when the viewer changes, and sends "extension_active" once', async () => {
  const { signInAs, query, pages, events } = await openSheet();
  signInAs('2');
  // The new viewer gets new pages, and those of the former viewer are closed.
  await waitFor(() => expect(pages.map(({ isOpen }) => isOpen)).toEqual([false, false, true, true]));
  expect(query).toHaveBeenCalledTimes(3);
  // `toMatchObject` also compares the array's length, so a second event after the change of viewer
  // would fail here.
  expect(events.filter(({ event }) => event === 'extension_active')).toMatchObject([
    { properties: { channel_id: CHANNEL.id, extension_list: '["first:1","second:1"]', play_session_id: '' } },
  ]);
});

it('ExtensionsSheet asks for one Zibs request after the other, and hides prompts of hidden pages', async () => {
  const { first, second } = await openSheet();
  post(second, zibsRequest(3));
  // The second page is hidden, so its prompt waits until its tab is chosen at the end of the test.
  expect(screen.queryByText('item-3')).toBeNull();
  post(first, zibsRequest(1));
  post(first, zibsRequest(2));
  const confirm = () => screen.getByTestId('extensions-prompts-zibs-confirm');
  fireEvent.click(confirm());
  // The loading call is skipped. Only the confirmed request has been answered, as the other one is
  // still waiting.
  expect(callsOf(first).slice(1)).toEqual([
    ['InvokeUseZibsRequestCallback', 1, '{"didConfirm":true,"didUseZibs":true}'],
  ]);
  await screen.findByText('item-2');
  fireEvent.click(screen.getByTestId('extensions-prompts-zibs-cancel'));
  fireEvent.click(screen.getByText('second'));
  expect(screen.getByText('item-3')).toBeDefined();
});

it('ExtensionsSheet closes before the Zibs store opens: iOS opens no window beside another', async () => {
  const { first, onClose, onBuyZibs, close } = await openSheet();
  const payload = { sku: 'horn', zibsRequired: 5, zibsBalance: 0 };
  post(first, { action: 'onUseZibsRequestModal', cbId: 1, data: { options: { payload } } });
  fireEvent.click(screen.getByTestId('extensions-prompts-zibs-confirm'));
  // `onClose` is a mock that hides nothing, so the sheet is still visible here and the store must
  // wait for `close()`.
  expect([onClose.mock.calls.length, onBuyZibs.mock.calls.length]).toEqual([1, 0]);
  close();
  await waitFor(() => expect(onBuyZibs).toHaveBeenCalledOnce());
});

it('ExtensionsSheet reports a refused link, and a failed load without its secrets', async () => {
  const { first, errors } = await openSheet();
  links.install({ openURL: () => Promise.reject(new Error('No app')) });
  // The upper-case scheme still counts as an app link, and false keeps the web view from loading
  // it. The rejected `openURL` is then reported with the scheme in lower case.
  expect(first.props.onShouldStartLoad?.({ url: 'VEXORA://open', navigationType: 'click' })).toBe(false);
  await waitFor(() => expect(JSON.stringify(errors)).toContain('"urlScheme":"vexora"'));

  // The link's error must have arrived before this, because the load failure is read as the second
  // entry of `errors`. The overlong text checks that the report is cut to 200 characters.
  post(first, { action: 'onExtensionLoadFailed', message: `/x?token=hunter2 ${'y'.repeat(9000)}` });
  expect(screen.getByTestId('extensions-pager-view-failed')).toBeDefined();
  const message = String(errors[1]?.error);
  expect(message).toMatch(/^Error: Extension failed to load: .{200}$/);
  expect(message).not.toContain('hunter2');
});
