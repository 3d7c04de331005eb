import type { IncomingMessage } from 'node:http';

const LOOPBACK = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/i;

/**
 * Why a request must be refused, or null. Listening on loopback is not enough: any web page in the same browser can
 * send requests there, and can read the responses through a name of its own that resolves to loopback.
 */
export function foreignReason({ method, headers }: IncomingMessage): string | null {
  const { host = '', origin, upgrade } = headers;
  if (!LOOPBACK.test(host)) return 'The stand-in answers only to 127.0.0.1 and localhost';
  if (origin === undefined || origin === `http://${host}`) return null;
  // Sandboxed frames (ads, extensions) have the origin "null". Any page can make one, so they may only load.
  const isLoad = (method === 'GET' || method === 'HEAD') && upgrade === undefined;
  return origin === 'null' && isLoad ? null : 'The stand-in answers only to its own pages';
}
