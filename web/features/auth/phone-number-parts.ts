import { parsePhoneNumberFromString } from 'libphonenumber-js/min';

export interface PhoneNumberParts {
  countryCallingCode: string;
  /** The number in its national format, such as "06 12345678". */
  digits: string;
  /** The country, such as "NL". Empty for a number that belongs to no single country. */
  countryCode: string;
}

/** Splits a number that starts with "+". Undefined for any text that isn't one. */
export function parsePhoneNumberParts(text: string): PhoneNumberParts | undefined {
  const phone = parsePhoneNumberFromString(text);
  return (
    phone && {
      countryCallingCode: phone.countryCallingCode,
      digits: phone.formatNational(),
      countryCode: phone.country ?? '',
    }
  );
}
