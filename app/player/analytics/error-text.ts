import { withoutAddresses } from '../view/player-error';

const CODE_NAMES: Record<string, string> = {
  '-999': 'NSURLErrorCancelled',
  '-1001': 'NSURLErrorTimedOut',
  '-1003': 'NSURLErrorCannotFindHost',
  '-1004': 'NSURLErrorCannotConnectToHost',
  '-1005': 'NSURLErrorNetworkConnectionLost',
  '-1009': 'NSURLErrorNotConnectedToInternet',
  '-1200': 'NSURLErrorSecureConnectionFailed',
};

/** Strips the engine's renderer index, so that the same fault groups together. */
export const normalizePlayerErrorSource = (source: string): string =>
  source.replace(/\bVideo:-?\d+:/g, 'Video:<n>:');

/** The message of a player error as reports group it: without addresses, pages, host names and counters. */
export function normalizePlayerErrorMessage(message: string, code?: number | string | null): string {
  const text = withoutAddresses(message.replace(/<!DOCTYPE[\s\S]*/i, '<html body redacted>'));
  const name = Object.hasOwn(CODE_NAMES, String(code)) ? CODE_NAMES[String(code)] : undefined;
  if (name && !text.includes('ERROR_') && !text.includes(' : ')) return name;
  return normalizePlayerErrorSource(text.replace(/"[^\s"/.]+(?:\.[^\s"/.]+)+\.[a-z]{2,}"/gi, '"<host>"'));
}
