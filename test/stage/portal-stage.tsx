// biome-ignore-all lint/correctness/noReactNativeRawText: the controls are the browser's own

import { ApolloProvider } from '@apollo/client/react';
import { type FormEvent, useMemo, useRef, useState } from 'react';
import { IntlProvider } from 'react-intl';
import { darkTheme, lightTheme, ThemeProvider } from '#app/components';
import { createGraphQLClient } from '#app/graphql';
import { WebView } from '#app/host/web-view';
import { endpoints, isRecord, noop, PlatformProvider, parseJson } from '#app/platform';
import {
  buildAuthCookieJS,
  buildPortalBridgeJS,
  type PortalConfig,
  PortalWebView,
  type PortalWebViewHandle,
  portalStyles,
} from '#app/portal/kit';
import { AuthProvider, AuthSession } from '#app/session';
import { createTestPlatform } from '../kit/platform';
import { buildStorePluginJS } from './portal-store';

/** Events that pages listen for, with data to start from. */
const ANSWERS = {
  'user-confirm-action': '{"confirmed": true}',
  'close-report': '{"success": true}',
  'social-auth-success': '{"authProvider": "Orvane", "code": "me-code"}',
  'social-auth-error': '{"authProvider": "Orvane", "code": 0}',
};

type Log = (line: string) => void;

/**
 * Shows the HTML from the address without the portal's bridge, and logs what the web view itself
 * reports. `onShouldStartLoad` returns false, so each navigation that it is asked about is logged
 * and refused.
 */
function BareWebView({ html, log }: { html: string; log: Log }) {
  return (
    <WebView
      trust="outside"
      source={{ html, baseUrl: 'https://creative.example/' }}
      injectedJavaScriptBeforeContentLoaded="window.injected = true;"
      onMessage={({ data, url }) => log(`message from ${url}: ${data}`)}
      onShouldStartLoad={({ url, navigationType }) => {
        log(`refused ${navigationType}: ${url}`);
        return false;
      }}
      onOpenWindow={(url) => log(`new window: ${url}`)}
      onError={({ kind }) => log(`${kind} error`)}
      style={portalStyles.webview}
    />
  );
}

interface PortalStageProps {
  path: string;
  /**
   * When given, `BareWebView` shows it, and `path` and `store` don't affect what loads. Null or
   * empty opens `path` as a portal page.
   */
  html: string | null;
  /** "android" or "ios" gives the page that platform's store plugin. */
  store: string | null;
}

function PortalStage({ path, html, store }: PortalStageProps) {
  const page = useRef<PortalWebViewHandle>(null);
  const [lines, setLines] = useState<string[]>([]);
  // Appends through the updater, so a callback kept from an earlier render loses no lines.
  const log: Log = (line) => setLines((before) => [...before, line]);
  // Any other value, such as the empty one of "No store", adds no plugin script.
  const pluginJS = store === 'android' || store === 'ios' ? buildStorePluginJS(store) : '';
  // Each log line re-renders the stage. Both dependencies are strings and compare by value, so the
  // config stays the same object until the path or the store changes. Slashes at the start of
  // `path` are cut: `/wv/a` and `wv/a` give the same address.
  const config = useMemo<PortalConfig<string>>(
    () => ({
      uri: `${endpoints().site}/${path.replace(/^\/+/, '')}`,
      buildInjectedJS: (identity) => buildPortalBridgeJS(buildAuthCookieJS(identity), pluginJS),
      // Turns each message into an outcome without interpreting it, so `onOutcome` writes the
      // page's raw text to the log. The calls that the store plugin posts show up this way, too.
      parseMessage: (text) => ({ kind: 'outcome', outcome: `← ${text}` }),
      identityMode: 'required',
      navPolicy: 'portal-default',
      loading: 'document-loaded',
      onDocumentFailureOutcome: () => 'The page failed to load.',
      accessibilityMode: 'web-content',
      webviewTestID: 'stage-webview',
      loadingTestID: 'stage-loading',
    }),
    [path, pluginJS],
  );

  function send(event: FormEvent<HTMLFormElement>): void {
    // Otherwise the browser would submit the form itself, which reloads the page and loses the
    // log.
    event.preventDefault();
    const form = new FormData(event.currentTarget);
    const data = parseJson(String(form.get('data')));
    // JSON that holds no object, such as `5`, is sent as {}.
    const message = { eventName: String(form.get('eventName')), data: isRecord(data) ? data : {} };
    // The ref is null while `BareWebView` is shown. Then the line below still logs the message,
    // but no page gets it.
    page.current?.sendEvent(message);
    log(`→ ${JSON.stringify(message)}`);
  }

  // The form with the path has no `onSubmit`. The browser submits it as a GET, which reloads the
  // page with `path` and `store` in its query, the names that `createPortalStage` reads.
  return (
    <main>
      <div className="phone">
        {html ? (
          <BareWebView html={html} log={log} />
        ) : (
          <PortalWebView ref={page} config={config} onOutcome={log} />
        )}
      </div>
      <div className="tools">
        <form>
          <input name="path" aria-label="Address" defaultValue={path} />
          <select name="store" aria-label="Store" defaultValue={store ?? ''}>
            <option value="">No store</option>
            <option>android</option>
            <option>ios</option>
          </select>
          <button type="submit">Open</button>
        </form>
        {Object.entries(ANSWERS).map(([eventName, data]) => (
          <form key={eventName} aria-label={eventName} onSubmit={send}>
            <input name="eventName" aria-label="Event" defaultValue={eventName} />
            <input name="data" aria-label="Data" defaultValue={data} />
            <button type="submit">Send</button>
          </form>
        ))}
        <pre data-testid="messages">{lines.join('\n')}</pre>
      </div>
    </main>
  );
}

/**
 * A plain request, since this runs before the GraphQL client is made. An answer without a user
 * gives undefined instead of throwing.
 */
async function fetchUserId(login: string): Promise<string | undefined> {
  const body = JSON.stringify({
    query: 'query ($login: String) { user(login: $login) { id } }',
    variables: { login },
  });
  const response = await fetch(endpoints().graphql, { method: 'POST', body });
  return (await response.json()).data?.user?.id;
}

/** Signs in as the stand-in's user `as`; an empty `as` is nobody. */
export async function createPortalStage(query: URLSearchParams) {
  // Only a missing `as` falls back to `me`. An empty one stays empty and skips the lookup below.
  const login = query.get('as') ?? 'me';
  const userId = login ? await fetchUserId(login) : undefined;
  const session = new AuthSession();
  // Must come before `isLoggedIn` is read for the platform below. A login for which no user was
  // found gets no token.
  if (userId) session.setToken(`${login}-token`);
  const { platform } = createTestPlatform({
    session: { userId, login, isLoggedIn: session.isLoggedIn(), delegatorClientId: 'stage' },
  });
  const client = createGraphQLClient({ credentials: { getToken: session.getToken }, onTiming: noop });
  return (
    <PlatformProvider services={platform}>
      <AuthProvider session={session} clientId="stage">
        <ApolloProvider client={client}>
          <IntlProvider locale="en">
            <ThemeProvider theme={query.get('theme') === 'light' ? lightTheme : darkTheme}>
              <PortalStage
                path={query.get('path') ?? '/wv/dev-only-page'}
                html={query.get('html')}
                store={query.get('store')}
              />
            </ThemeProvider>
          </IntlProvider>
        </ApolloProvider>
      </AuthProvider>
    </PlatformProvider>
  );
}
