import settings from '../../../settings.json';
import { pageSettings } from '../core';

const { mainSite: main, help } = settings.endpoints;
const SITES = { ...settings.sites, main, help };

type Site = keyof typeof SITES;

interface SiteUrlOptions {
  query?: Record<string, string>;
  hash?: string;
}

/** An address on another site of the service. The setting "<site>_origin" overrides the deployment's origin. */
export function siteUrl(site: Site, path: string, { query, hash }: SiteUrlOptions = {}): string {
  const origin = pageSettings.get(`${site}_origin`, SITES[site]);
  // Without the slash, a path could extend the host name.
  const slash = path === '' || path.startsWith('/') ? '' : '/';
  const search = new URLSearchParams(query).toString();
  return `${origin}${slash}${path}${search && `?${search}`}${hash ? `#${hash}` : ''}`;
}

/** The portal pages are never part of the creator dashboard. */
export const isDashboardSite = (): boolean => false;

export const dashboardUrl = (path = '', options?: SiteUrlOptions): string =>
  siteUrl('dashboard', path, options);

export const channelDashboardUrl = (login: string | null | undefined, path = ''): string =>
  dashboardUrl(login ? `/u/${encodeURIComponent(login)}${path}` : path);

export const channelPointsDashboardUrl = (login: string | null | undefined, path = ''): string =>
  channelDashboardUrl(login, `/community/channel-points${path}`);
