import { serviceDomain } from '#app/platform';
import { findLinks } from './segments';

/** What a link of the service leads to, where a card can show it. */
export type ChatCardLink =
  | { kind: 'clip'; slug: string }
  /** `startSeconds`: the moment that the link leads to. */
  | { kind: 'video'; videoID: string; startSeconds?: number };

/** First path segments that the site serves or the app opens. No channel has such a name. */
const RESERVED = new Set([
  // The app's routes in a browser.
  ...['activity', 'category', 'channel', 'login', 'mod', 'recaps', 'stories', 'theatre', 'videos'],
  // Pages that the app opens.
  ...['activate', 'aurix', 'auth', 'en', 'legal', 'nimbo', 'resolution', 's', 'settings', 'wv'],
  // The service's endpoints.
  ...['ads', 'api', 'appeals', 'eppo', 'gql', 'help', 'images', 'media', 'oauth2', 'push', 'vod'],
]);

const ADDRESS = /^[a-z][a-z0-9+.-]*:\/\/([^/?#\\]+)(\/[^?#]*)?/i;

function splitAddress(url: string): { host: string; path: string } | null {
  const [, authority, path = ''] = ADDRESS.exec(url.trim()) ?? [];
  if (!authority) return null;
  const host = authority.slice(authority.indexOf('@') + 1).replace(/:\d*$/, '');
  return { host: host.toLowerCase(), path };
}

/** Reads the moment in a link to a past broadcast: "?t=1h2m3s", or seconds alone. */
function readStartSeconds(url: string): number | undefined {
  const time = /[?&]t=(?=\d)(?:(\d+)h)?(?:(\d+)m)?(?:(\d+)s?)?(?:[&#]|$)/.exec(url.trim());
  if (!time) return undefined;
  const [, hours = 0, minutes = 0, seconds = 0] = time;
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
}

/** Routes a link by its host only: anybody can put our domain into a path or a query. */
export function routeChatLink(url: string): ChatCardLink | null {
  const address = splitAddress(url);
  const domain = serviceDomain();
  if (!address || !(address.host === domain || address.host.endsWith(`.${domain}`))) return null;
  const { host, path } = address;
  const slug = (host === `clips.${domain}` ? /^\/([\w-]+)/ : /^\/[^/]+\/clip\/([\w-]+)/).exec(path)?.[1];
  if (slug) return { kind: 'clip', slug };
  const videoID = /^\/videos\/(\d+)/.exec(path)?.[1];
  return videoID ? { kind: 'video', videoID, startSeconds: readStartSeconds(url) } : null;
}

export function findChatCardLink(text: string): ChatCardLink | null {
  for (const { url } of findLinks(text)) {
    const link = routeChatLink(url);
    if (link) return link;
  }
  return null;
}

/** The channel, in lower case, that a link of the service leads to. */
export function parseChannelLinkLogin(url: string): string | null {
  const address = splitAddress(url);
  const domain = serviceDomain();
  if (!address || ![domain, `www.${domain}`, `m.${domain}`].includes(address.host)) return null;
  // The link may have been written in brackets.
  const login = /^\/([A-Za-z0-9_]{1,25})\/?[)\]}]?$/.exec(address.path)?.[1]?.toLowerCase();
  return login && !RESERVED.has(login) ? login : null;
}

/** Whether a link leads to the service itself, and so opens without confirmation. */
export function isVexoraHostUrl(url: string): boolean {
  const host = /^\s*https?:/i.test(url) ? splitAddress(url)?.host : undefined;
  const domain = serviceDomain();
  return host !== undefined && (host === domain || host.endsWith(`.${domain}`));
}
