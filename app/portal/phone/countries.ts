import {
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/min';

export interface CountryCodeEntry {
  regionCode: CountryCode;
  /** The country's calling code: digits, without "+". */
  dialCode: string;
  flag: string;
}

/** A flag emoji is its region code in regional indicator symbols, which lie this far above A to Z. */
const REGIONAL_INDICATOR_OFFSET = 0x1f1a5;

const toEntry = (regionCode: CountryCode): CountryCodeEntry => ({
  regionCode,
  dialCode: getCountryCallingCode(regionCode),
  flag: String.fromCodePoint(
    ...[...regionCode].map((letter) => letter.charCodeAt(0) + REGIONAL_INDICATOR_OFFSET),
  ),
});

export const COUNTRY_CODES: readonly CountryCodeEntry[] = getCountries().map(toEntry);

export const DEFAULT_COUNTRY = toEntry('US');

export const defaultCountry = (regionCode: string | undefined): CountryCodeEntry =>
  COUNTRY_CODES.find((entry) => entry.regionCode === regionCode?.toUpperCase()) ?? DEFAULT_COUNTRY;

/** Parses a typed number. One that begins with "+" names its own country, whichever one is selected. */
const parse = (country: CountryCodeEntry, text: string) =>
  parsePhoneNumberFromString(text, country.regionCode);

export const isPlausiblePhoneNumber = (country: CountryCodeEntry, text: string): boolean =>
  parse(country, text)?.isPossible() ?? false;

/** The number without separators, calling code and trunk prefix. */
export const nationalDigits = (country: CountryCodeEntry, text: string): string =>
  parse(country, text)?.nationalNumber ?? text.replace(/\D/g, '');

export const toE164 = (country: CountryCodeEntry, text: string): string =>
  `+${parse(country, text)?.countryCallingCode ?? country.dialCode}${nationalDigits(country, text)}`;

/** The number as people write it internationally: "+31 6 12345678". */
export const formatPhoneNumber = (country: CountryCodeEntry, text: string): string =>
  parse(country, text)?.formatInternational() ?? text;
