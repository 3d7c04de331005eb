import { createPort } from './port';

/** Where the service is. Every address the app builds begins with one of these. */
export interface ServiceEndpoints {
  /** The mobile site: portal pages are under its /wv/. */
  site: string;
  /** The main web site. */
  mainSite: string;
  /** The domain attribute of the pages' identity cookies, with its leading dot. Loopback has none. */
  cookieDomain?: string;
  /** The hosts under the site's domain that sell Zibs and subscriptions. */
  purchaseHosts: { zibs: string; subscriptions: string };
  /** Where a restricted viewer reads and appeals the violation. */
  appeals: string;
  /** The help site. */
  help: string;
  graphql: string;
  /** The identity host; device-code login is under its /oauth2/. */
  identity: string;
  /** Serves the playlists of live streams and past broadcasts. */
  playlists: string;
  /** A live playlist that plays without a token, for the player demo. */
  demoPlaylist: string;
  staticAssets: string;
  ads: string;
  /** The origin that ad creatives load under. It serves nothing, and shares no storage with the site. */
  adCreatives: string;
  /** The address that takes the audience measurement's audit pings. */
  audit: string;
  /** The origin of the page that holds a channel's extension. */
  extensionContainer: string;
  /** The GIF provider's API. */
  gifProvider: string;
  /**
   * The domain of the GIF provider's pictures, subdomains included. Chat then shows none from elsewhere, whose server would
   * learn who watches. Leave it out if the service refuses such pictures.
   */
  gifPictures?: string;
  /** The catalogue of preview bundles for staff. */
  previewBundles: string;
  push: string;
  /** The crash-report service's address, in place of the one that the build has for its platform. */
  crashReports?: string;
  chat: { server: string; port: number; secure: boolean };
}

const domainOf = (site: string) => /^\w+:\/\/(?:m\.|www\.)?([^/:?#]+)/.exec(site.toLowerCase())?.[1] ?? '';

/** One origin that serves everything, as the local stand-in does. */
export function endpointsAt(origin: string): ServiceEndpoints {
  const { protocol, hostname, port, host } = new URL(origin);
  const secure = protocol === 'https:';
  return {
    site: origin,
    mainSite: origin,
    purchaseHosts: { zibs: `zibs.${domainOf(origin)}`, subscriptions: `subs.${domainOf(origin)}` },
    appeals: `${origin}/appeals`,
    help: `${origin}/help`,
    graphql: `${origin}/gql`,
    identity: origin,
    playlists: origin,
    demoPlaylist: `${origin}/media/demo.m3u8`,
    staticAssets: origin,
    ads: origin,
    adCreatives: 'https://creatives.localhost',
    audit: `${origin}/cgi-bin/gn`,
    extensionContainer: origin,
    gifProvider: origin,
    previewBundles: `${origin}/previews`,
    push: `${secure ? 'wss' : 'ws'}://${host}/push`,
    crashReports: `${origin.replace('//', '//0@')}/1`,
    chat: { server: hostname, port: Number(port) || (secure ? 443 : 80), secure },
  };
}

export const endpoints = createPort<ServiceEndpoints>(endpointsAt('http://127.0.0.1:5173'));

/** The service's domain, which the mobile site stands under. */
export const serviceDomain = (): string => domainOf(endpoints().site);
