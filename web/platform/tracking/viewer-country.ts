/*
 * Gives the viewer's country in upper case and tells whether a country code is on a fixed list of
 * EU members.
 */
import { useCountryCodeFromIP } from './country-code';

const EU_COUNTRY_CODES: ReadonlySet<string> = new Set(
  'AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IT LT LU LV MT NL PL PT RO SE SI SK'.split(' '),
);

/**
 * Accepts either case, so "nl" matches "NL"; a missing code gives false.
 */
export const isEUCountry = (code: string | null | undefined): boolean =>
  EU_COUNTRY_CODES.has(code?.toUpperCase() ?? '');

/** Where the viewer is. `isFromEU` is false while the country is unknown. */
export function useViewerCountry() {
  const { countryCodeFromIP, isCountryCodeLoading } = useCountryCodeFromIP();
  const country = countryCodeFromIP?.toUpperCase();
  return { country, isFromEU: isEUCountry(country), isLoading: isCountryCodeLoading };
}
