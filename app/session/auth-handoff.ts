import { endpoints } from '#app/platform';

// React Native's URLSearchParams cuts values at their second "=" and throws on a stray "%".
const decode = (text: string): string => {
  const spaced = text.replace(/\+/g, ' ');
  try {
    return decodeURIComponent(spaced);
  } catch {
    return spaced;
  }
};

const encode = (text: string): string =>
  encodeURIComponent(text)
    .replace(/[!'()~]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`)
    .replace(/%20/g, '+');

function readQuery(query: string): Map<string, string> {
  const parameters = new Map<string, string>();
  for (const pair of query.split('&')) {
    if (!pair) continue;
    const [name = '', ...value] = pair.split('=');
    parameters.set(decode(name), decode(value.join('=')));
  }
  return parameters;
}

/** The part of an address that stays on our site: no scheme, no host, and no path that a browser reads as a host. */
function localAddress(destination: string): string {
  const address = destination.replace(/[\t\r\n]/g, '').replace(/^(?:[a-z][a-z\d+.-]*:)?\/\/[^/\\?#]*/i, '');
  return `/${address.replace(/^[/\\]+/, '')}`;
}

interface HandoffOptions {
  /** Query parameters to set over those of the destination; absent ones are left out. */
  queryParameters?: Record<string, unknown>;
}

/** An address on the service's site that signs the viewer in there by a one-time code; without one a plain address. */
export function buildAuthHandoffUrl(
  destination: string,
  relayCode?: string | null,
  { queryParameters = {} }: HandoffOptions = {},
): string {
  const [, path = '/', query = '', fragment = ''] =
    /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(localAddress(destination)) ?? [];
  const parameters = readQuery(query);
  for (const [name, value] of Object.entries(queryParameters)) {
    if (value !== undefined) parameters.set(name, String(value));
  }
  const encoded = [...parameters].map(([name, value]) => `${encode(name)}=${encode(value)}`).join('&');
  const local = path + (encoded && `?${encoded}`) + fragment;
  const { site } = endpoints();
  return relayCode
    ? `${site}/auth/handoff?next=${encodeURIComponent(local)}&no-mobile-redirect=true#relayToken=${relayCode}`
    : site + local;
}
