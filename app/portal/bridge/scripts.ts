import { IDENTITY_COOKIES, originOf } from '#app/host/web-view';
import { endpoints } from '#app/platform';
import type { PortalIdentity } from '../identity';

/** A value as script source. Also escapes "<" and the two line separators, which JSON leaves as they are. */
export const toScriptLiteral = (value: unknown): string =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/** Sets members of the pages' global `__vexoraPortals`. */
export const buildPortalGlobalJS = (members: Record<string, unknown>): string =>
  `window.__vexoraPortals = Object.assign(window.__vexoraPortals || {}, ${toScriptLiteral(members)});`;

/** Signs a page in by setting the identity cookies. Empty without an identity. */
export function buildAuthCookieJS(identity: PortalIdentity | null): string {
  if (!identity?.authToken || !identity.userId) return '';
  const { userId: id, login, displayName, authToken, isStaff } = identity;
  const { cookieDomain } = endpoints();
  const attributes = `${cookieDomain ? `; domain=${cookieDomain}` : ''}; path=/; secure; samesite=strict`;
  const set = (name: string, value: string) =>
    `document.cookie = "${name}=" + encodeURIComponent(${toScriptLiteral(value)}) + ${toScriptLiteral(attributes)};`;
  const user = { id, login, displayName, authToken, roles: { isStaff }, version: 2 };
  return [
    set(IDENTITY_COOKIES.user, JSON.stringify(user)),
    set(IDENTITY_COOKIES.deviceId, identity.deviceId),
    set(IDENTITY_COOKIES.language, identity.language),
  ].join('\n');
}

/** Wraps the page's `fetch` so that its GraphQL requests name the app that shows the page. */
export function buildDelegatorClientIdJS(clientId: string | undefined): string {
  if (!clientId) return '';
  return `(function () {
  var pageFetch = window.fetch;
  if (typeof pageFetch !== 'function') return;
  window.fetch = function (target, options) {
    try {
      var url = typeof target === 'string' ? target : target.url || String(target);
      if (url.indexOf(${toScriptLiteral(`${originOf(endpoints().graphql)}/`)}) === 0) {
        var headers = new Headers((options && options.headers) || target.headers || {});
        if (!headers.has('Delegator-Client-ID')) headers.set('Delegator-Client-ID', ${toScriptLiteral(clientId)});
        options = Object.assign({}, options, { headers: headers });
      }
    } catch (error) {}
    return pageFetch.call(window, target, options);
  };
})();`;
}

/** A flow's whole script: its cookies, `post(eventName, data)`, and the method objects that call `post`. */
export const buildPortalBridgeJS = (cookieJS: string, methodsJS: string): string => `(function () {
${cookieJS}
function post(eventName, data) {
  try {
    window.ReactNativeWebView.postMessage(JSON.stringify({ eventName: eventName, data: data || {} }));
  } catch (error) {}
}
${methodsJS}
true;
})();`;

/** The event that a method posts, then its parameters' names, which become the keys of the event's data. */
type BridgeMethod = readonly [eventName: string, ...parameters: string[]];

/** Defines page-global objects whose methods each post one event. For `buildPortalBridgeJS`. */
export function buildBridgeMethodsJS(objects: Record<string, Record<string, BridgeMethod>>): string {
  const method = ([name, [eventName, ...parameters]]: [string, BridgeMethod]) => {
    const data = parameters.map((parameter) => `${parameter}: ${parameter}`).join(', ');
    return `  ${name}: function (${parameters.join(', ')}) { post(${toScriptLiteral(eventName)}, {${data}}); },`;
  };
  return Object.entries(objects)
    .map(([name, methods]) => `window.${name} = {\n${Object.entries(methods).map(method).join('\n')}\n};`)
    .join('\n');
}

/** Gives the page a style sheet. Running the script again replaces the sheet. */
export const buildStyleSheetJS = (css: string): string => `(function apply() {
  var parent = document.head || document.documentElement;
  if (!parent) return document.addEventListener('DOMContentLoaded', apply);
  var sheet = document.getElementById('app-injected-style') || document.createElement('style');
  sheet.id = 'app-injected-style';
  sheet.textContent = ${toScriptLiteral(css)};
  parent.appendChild(sheet);
})();`;
