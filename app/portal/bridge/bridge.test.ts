import { describe, expect, it, vi } from 'vitest';
import { endpoints } from '#app/platform';
import type { PortalIdentity } from '../identity';
import {
  buildAuthCookieJS,
  buildBridgeMethodsJS,
  buildDelegatorClientIdJS,
  buildPortalBridgeJS,
  makeMessageParser,
} from '.';

const IDENTITY: PortalIdentity = {
  userId: '7',
  login: 'me',
  displayName: `"Me's" </script>\u2028\\; path=/x`,
  authToken: 'secret',
  isStaff: false,
  deviceId: 'device',
  language: 'de',
};

/** Runs a script as a page would, and returns the cookie assignments that it made. */
function run(script: string, window: object = {}): string[] {
  const cookies: string[] = [];
  const document = Object.defineProperty({}, 'cookie', { set: (text) => cookies.push(text) });
  new Function('window', 'document', script)(window, document);
  return cookies;
}

describe('buildAuthCookieJS', () => {
  it('hands a hostile display name to the page unchanged', () => {
    const script = buildAuthCookieJS(IDENTITY);
    expect(script).not.toMatch(/<|\u2028/);
    const [user = '', ...rest] = run(script);
    const [, value = ''] = /^dravenne-user=([^;]*); path=\/; secure; samesite=strict$/.exec(user) ?? [];
    expect(decodeURIComponent(value)).toBe(
      JSON.stringify({
        id: '7',
        login: 'me',
        displayName: IDENTITY.displayName,
        authToken: 'secret',
        roles: { isStaff: false },
        version: 2,
      }),
    );
    expect(rest.map((cookie) => cookie.split(';')[0])).toEqual(['unique_id=device', 'language=de']);
  });

  it("shares the cookies with every host of the service's domain", () => {
    endpoints.install({ ...endpoints(), cookieDomain: '.vexora.example' });
    expect(run(buildAuthCookieJS(IDENTITY))[1]).toContain('; domain=.vexora.example; path=/');
  });

  it.each([null, { ...IDENTITY, authToken: '' }, { ...IDENTITY, userId: '' }])(
    'is empty for %#',
    (identity) => {
      expect(buildAuthCookieJS(identity)).toBe('');
    },
  );
});

describe('buildDelegatorClientIdJS', () => {
  const api = endpoints().graphql;
  it.each<[string, unknown, RequestInit | undefined, Record<string, string>]>([
    ['an address', api, undefined, { 'delegator-client-id': 'app' }],
    ['a URL', new URL(api), { headers: { a: '1' } }, { a: '1', 'delegator-client-id': 'app' }],
    ['a request', { url: api, headers: { a: '1' } }, {}, { a: '1', 'delegator-client-id': 'app' }],
    ['its own header', api, { headers: { 'DELEGATOR-client-id': 'own' } }, { 'delegator-client-id': 'own' }],
    ['another host', `${endpoints().site}.elsewhere.example/gql`, undefined, {}],
    ['no target', null, undefined, {}],
  ])('fetch with %s', (_name, target, options, headers) => {
    const fetch = vi.fn((_target: unknown, _options?: RequestInit) => 'response');
    const window = { fetch };
    run(buildDelegatorClientIdJS('app'), window);
    expect(window.fetch(target, options)).toBe('response');
    expect(fetch.mock.calls[0]?.[0]).toBe(target);
    expect(Object.fromEntries(new Headers(fetch.mock.calls[0]?.[1]?.headers))).toEqual(headers);
  });
});

it('buildBridgeMethodsJS posts arguments by name, and is harmless without a message channel', () => {
  const postMessage = vi.fn();
  const window = {} as { Host: { close(status: string): void }; ReactNativeWebView?: object };
  run(buildPortalBridgeJS('', buildBridgeMethodsJS({ Host: { close: ['closed', 'status'] } })), window);
  window.Host.close('lost');
  window.ReactNativeWebView = { postMessage };
  window.Host.close('Error');
  expect(postMessage.mock.calls).toEqual([['{"eventName":"closed","data":{"status":"Error"}}']]);
});

it('makeMessageParser ignores junk and unknown events', () => {
  const parse = makeMessageParser({ known: (outcome) => ({ kind: 'outcome', outcome }) });
  for (const text of ['', '{', 'null', '[]', '"known"', '{"eventName":1}', '{"eventName":"constructor"}']) {
    expect(parse(text), text).toBeNull();
  }
  expect(parse('{"eventName":"known","data":null}')).toEqual({ kind: 'outcome', outcome: {} });
});
