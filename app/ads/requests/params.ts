import { getGeoCountry, getUniqueID } from '#app/platform';
import { getAdGdprlStatus } from '#app/player';

let pageLoadId: string | undefined;

/** One id for every ad request of this run of the app. */
export function adPageLoadIdParam(): string {
  pageLoadId ??= getUniqueID();
  return pageLoadId;
}

export const adGeoCountryParam = (countryCode: string | undefined): string | undefined =>
  (getGeoCountry() || countryCode)?.toUpperCase() || undefined;

export function adGdprlParam(): string | undefined {
  const status = getAdGdprlStatus() ?? 'cmp';
  return status === 'disabled' ? undefined : JSON.stringify({ status });
}

/** The app-install attribution keys, appended to a request's URL. This platform's store has none. */
export const adSkanParams = (_skanEnabled: boolean): string => '';

type Pair = readonly [key: string, value: string | undefined];

const SURROGATES = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;

// A tag that was cut inside an emoji has half a surrogate pair, on which `encodeURIComponent` throws.
const encode = (value: string): string =>
  encodeURIComponent(value.replace(SURROGATES, (match) => (match.length === 2 ? match : '\ufffd')));

/** Joins the pairs in order. A pair without a value is left out; an empty string is sent. */
export const joinAdParams = (pairs: readonly Pair[]): string =>
  pairs.flatMap(([key, value]) => (value === undefined ? [] : `${key}=${encode(value)}`)).join('&');
