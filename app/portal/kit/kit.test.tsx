import { act, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { darkTheme, lightTheme, type Theme, ThemeProvider } from '#app/components';
import { endpoints, links } from '#app/platform';
import { AuthSession } from '#app/session';
import { createTestPlatform, installFakeWebView, renderWithProviders } from '#test/kit';
import { CURRENT_USER } from '../testing';
import { classifyPortalNavigation, makeMessageParser, type PortalConfig, PortalWebView } from '.';

const { site } = endpoints();
const PAGE = `${site}/wv/page`;

const CONFIG: PortalConfig<string> = {
  uri: `${PAGE}?a=1#b`,
  buildInjectedJS: (identity) =>
    `/* ${identity ? `${identity.userId}:${identity.displayName}` : 'nobody'} */`,
  parseMessage: makeMessageParser<string>({
    ready: () => ({ kind: 'ready' }),
    done: () => ({ kind: 'outcome', outcome: 'done' }),
  }),
  identityMode: 'required',
  navPolicy: 'portal-default',
  loading: 'bridge-ready',
  onDocumentFailureOutcome: () => 'failed',
  accessibilityMode: 'web-content',
  webviewTestID: 'view',
  loadingTestID: 'cover',
};

function open({ token, userId }: { token?: string; userId?: string } = {}, config = CONFIG) {
  const { pages } = installFakeWebView();
  const session = new AuthSession();
  session.setToken(token ?? null);
  let answer = () => {};
  const CurrentUser = () =>
    new Promise<Record<string, unknown>>((resolve) => {
      answer = () => resolve(CURRENT_USER);
    });
  const onOutcome = vi.fn();
  const { platform } = createTestPlatform({ session: { userId } });
  const view = renderWithProviders(<PortalWebView config={config} onOutcome={onOutcome} />, {
    platform,
    session,
    graphql: { CurrentUser },
  });
  const scripts = () =>
    pages.map(({ props }) => /\/\* (.*) \*\//.exec(props.injectedJavaScriptBeforeContentLoaded ?? '')?.[1]);
  return { ...view, pages, scripts, onOutcome, answerCurrentUser: () => answer() };
}

describe('PortalWebView: identity', () => {
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

  it('opens at once for an anonymous viewer, and when no identity is required', () => {
    expect(open().scripts()).toEqual(['nobody']);
    expect(open({ token: 't', userId: '7' }, { ...CONFIG, identityMode: 'none' }).scripts()).toEqual([
      'nobody',
    ]);
  });

  it('keeps the open page when CurrentUser completes the identity', async () => {
    vi.useFakeTimers();
    const { scripts, answerCurrentUser } = open({ token: 't', userId: '7' });
    await pass(10);
    expect(scripts()).toEqual(['7:']);
    answerCurrentUser();
    await pass(10);
    expect(scripts()).toEqual(['7:Me']);
  });

  it('opens without identity after 5 s, and loads again when the identity arrives', async () => {
    vi.useFakeTimers();
    const { scripts, answerCurrentUser } = open({ token: 't' });
    await pass(4999);
    expect(scripts()).toEqual([]);
    await pass(1);
    expect(scripts()).toEqual(['nobody']);
    answerCurrentUser();
    await pass(10);
    expect(scripts()).toEqual(['nobody', '7:Me']);
  });
});

describe('PortalWebView: the page', () => {
  it("believes only messages from the page's origin, and delivers every outcome", () => {
    const {
      pages: [page],
      onOutcome,
    } = open();
    for (const from of ['https://elsewhere.example/wv/page', 'data:text/html,', `${site}@x.example/`]) {
      page?.post('ready', {}, from);
      page?.post('done', {}, from);
    }
    act(() => page?.props.onLoadEnd?.());
    expect(screen.queryByTestId('cover')).not.toBeNull();
    expect(onOutcome).not.toHaveBeenCalled();

    page?.post('ready', {}, site);
    page?.post('done');
    page?.post('done');
    expect(screen.queryByTestId('cover')).toBeNull();
    expect(onOutcome.mock.calls).toEqual([['done'], ['done']]);
  });

  it('fails for the page itself, not for its resources', () => {
    const {
      pages: [page],
      onOutcome,
    } = open();
    page?.props.onError?.({ kind: 'http', url: `${PAGE}/logo.png`, statusCode: 404 });
    expect(onOutcome).not.toHaveBeenCalled();
    page?.props.onError?.({ kind: 'http', url: PAGE, statusCode: 503 });
    expect(onOutcome.mock.calls).toEqual([['failed']]);
  });

  it('opens links outside once loaded, and never an address of another scheme', () => {
    const openURL = vi.fn(async (_url: string) => {});
    links.install({ openURL });
    const [page] = open().pages;
    expect(page?.props.onShouldStartLoad?.({ url: 'https://redirect.example/' })).toBe(true);
    act(() => page?.props.onLoadEnd?.());
    expect(page?.props.onShouldStartLoad?.({ url: 'https://help.example/' })).toBe(false);
    expect(page?.props.onShouldStartLoad?.({ url: 'intent://scan' })).toBe(false);
    page?.props.onOpenWindow?.('intent://scan');
    page?.props.onOpenWindow?.('mailto:a@b.example');
    expect(openURL.mock.calls).toEqual([['https://help.example/'], ['mailto:a@b.example']]);
  });

  it('applies a changed style sheet to the open document', () => {
    const { pages, rerender } = open({}, { ...CONFIG, injectedCSS: 'a{}' });
    act(() => pages[0]?.props.onLoadEnd?.());
    rerender(<PortalWebView config={{ ...CONFIG, injectedCSS: 'b{}' }} onOutcome={vi.fn()} />);
    expect(pages.map(({ injected }) => injected)).toEqual([[expect.stringContaining('b{}')]]);
  });

  it('leaves an open page in its theme when the phone changes between light and dark', () => {
    const { pages } = installFakeWebView();
    const portal = (theme: Theme) => (
      <ThemeProvider theme={theme}>
        <PortalWebView config={{ ...CONFIG, identityMode: 'none' }} onOutcome={vi.fn()} />
      </ThemeProvider>
    );
    const { rerender } = renderWithProviders(portal(darkTheme));
    act(() => pages[0]?.props.onLoadEnd?.());
    const script = pages[0]?.props.injectedJavaScriptBeforeContentLoaded;
    rerender(portal(lightTheme));
    expect(
      pages.map(({ injected, props }) => [injected, props.injectedJavaScriptBeforeContentLoaded]),
    ).toEqual([[[], script]]);
  });
});

it.each([
  [`${PAGE}?x=1#y`, 'allow'],
  [`${PAGE}/`, 'allow'],
  ['', 'allow'],
  ['about:blank', 'allow'],
  [`${PAGE}//`, 'external'],
  ['HTTPS://help.example', 'external'],
  ['tel:123', 'external'],
  ['ABOUT:blank', 'blocked'],
  ['javascript:alert(1)', 'blocked'],
])('classifyPortalNavigation(%j) is %s', (url, expected) => {
  expect(classifyPortalNavigation(url, true, true, CONFIG.uri)).toBe(expected);
  expect(classifyPortalNavigation(url, false, true, CONFIG.uri)).toBe('allow');
});
