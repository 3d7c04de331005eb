import { endpoints } from '#app/platform';
import type { HostWebViewProps } from './types';

/** An address's scheme and authority in lower case; empty when it has none (about:, data:, mailto:). */
export const originOf = (url: string): string =>
  /^[a-z][a-z\d+.-]*:\/\/[^/?#]*/i.exec(url)?.[0].toLowerCase() ?? '';

/** Whether a page comes over https or from our own site, which the stand-in serves without. The blank page counts. */
export function isSecurePage(url: string): boolean {
  const origin = originOf(url);
  return url === 'about:blank' || origin.startsWith('https://') || origin === originOf(endpoints().site);
}

/**
 * The one origin that the app runs scripts on and takes messages from, for redirects and links bring other documents
 * into a view. Undefined for inline HTML: its origin is borrowed, and its view refuses to navigate.
 */
export function homeOf({ trust, source }: HostWebViewProps): string | undefined {
  if ('html' in source) return undefined;
  return originOf(trust === 'outside' ? source.uri : endpoints().site);
}

/** Makes a script do nothing on any other origin. */
export const onlyOn = (origin: string | undefined, script: string): string =>
  origin === undefined ? script : `if (location.origin === ${JSON.stringify(origin)}) {\n${script}\n}\ntrue;`;
