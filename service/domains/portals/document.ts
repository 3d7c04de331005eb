/*
 * Fills the page template for a given origin. fillDocument derives the endpoints from the origin
 * and puts four things in place of markers in the template: the prelude, the resource hints, the
 * experiments and the page config. Each marker is replaced at its first occurrence only, and its
 * text must match the template exactly, or the value is silently left out.
 */
import { endpointsAt, type ServiceEndpoints } from '#app/platform';
import { WEB_VIEW_PRELUDE } from '../web-view';

/** JSON that is safe inside a script element. */
const inScript = (value: unknown) => JSON.stringify(value).replaceAll('<', '\\u003c');

function resourceHints({ identity, staticAssets, graphql, playlists, chat, push }: ServiceEndpoints): string {
  // The chat server comes as a bare host, and the URL parser needs a scheme to read its hostname.
  const prefetched = [identity, staticAssets, graphql, playlists, `wss://${chat.server}`, push];
  // Endpoints may share a host; the set keeps one dns-prefetch for each.
  const hostnames = new Set(prefetched.map((url) => new URL(url).hostname));
  return [
    ...[...hostnames].map((hostname) => `<link rel="dns-prefetch" href="//${hostname}" />`),
    `<link rel="preconnect" href="${new URL(staticAssets).origin}" />`,
    ...[graphql, playlists].map(
      (url) => `<link rel="preconnect" href="${new URL(url).origin}" crossorigin />`,
    ),
  ].join('');
}

interface DocumentValues {
  origin: string;
  settings: Record<string, unknown>;
  experiments: unknown;
}

/** Does the serving layer's work on web/portals.html. */
export function fillDocument(template: string, { origin, settings, experiments }: DocumentValues): string {
  const endpoints = endpointsAt(origin);
  // Given settings are spread last, so they can override help_origin and main_origin.
  const config = {
    endpoints,
    settings: { help_origin: endpoints.help, main_origin: `${origin}/www`, ...settings },
    crashReportDsn: endpoints.crashReports,
  };
  // Replaced by functions: in a replacement text, "$&" of a setting would be a pattern.
  return template
    .replace('<head>', () => `<head>${WEB_VIEW_PRELUDE}`)
    .replace('<!-- resource hints -->', () => resourceHints(endpoints))
    .replace('/* experiments */ null', () => inScript(experiments))
    .replace('/* page config */ {}', () => inScript(config));
}
