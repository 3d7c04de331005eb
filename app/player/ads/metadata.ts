/*
 * Decodes two base64 JSON records that accompany an ad into typed objects. Both parsers return
 * undefined when the text can't be decoded to a JSON record. Otherwise they replace a missing or
 * mistyped field with an empty string, zero or an empty list, so a caller that needs a field must
 * check for these blanks itself.
 */
import { asNumber, asRecords, asText, parseBase64Record } from './records';

/** The app that an ad promotes. */
export interface AppAdMetadata {
  brandLogoURL: string;
  description: string;
  title: string;
  rating: number;
}

/** What the store needs to know which ad led to an installation. */
export interface SkanMetadata {
  version: string;
  network: string;
  sourceIdentifier: string;
  iTunesItem: string;
  sourceApp: string;
  /**
   * An entry that isn't an object stays in the list with blank fields, so the length matches the
   * input's.
   */
  fidelities: { fidelity: number; nonce: string; timestamp: string; signature: string }[];
}

export function parseAppAdMetadata(base64: string): AppAdMetadata | undefined {
  const record = parseBase64Record(base64);
  return (
    record && {
      brandLogoURL: asText(record.brandLogoURL),
      description: asText(record.description),
      title: asText(record.title),
      rating: asNumber(record.rating) ?? 0,
    }
  );
}

export function parseSkanMetadata(base64: string): SkanMetadata | undefined {
  const record = parseBase64Record(base64);
  if (!record) return undefined;
  return {
    version: asText(record.version),
    network: asText(record.network),
    sourceIdentifier: asText(record.sourceIdentifier),
    iTunesItem: asText(record.iTunesItem),
    sourceApp: asText(record.sourceApp),
    fidelities: asRecords(record.fidelities).map((entry) => ({
      fidelity: asNumber(entry.fidelity) ?? 0,
      nonce: asText(entry.nonce),
      timestamp: asText(entry.timestamp),
      signature: asText(entry.signature),
    })),
  };
}
