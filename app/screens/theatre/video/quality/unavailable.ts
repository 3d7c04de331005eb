/*
 * Decides which unavailable qualities can be listed and which single notice explains them. Both
 * decisions rest on one table that maps reason codes to texts, so a code added there also makes
 * qualities with that code eligible for listing. The caller passes the listed qualities on to get
 * the notice. A separate check looks for the login reason, and a developer switch can append fake
 * entries to try all this out.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { endpoints } from '#app/platform';
import type { PlayerQualities, UnavailableQuality } from '#app/player';

/** Explains why some qualities are unavailable. */
export interface UnavailableQualityNotice {
  id: string;
  title: string;
  message: string;
  linkText?: string;
  linkTo?: string;
}

/**
 * In ICU message syntax an apostrophe can begin quoted text, so the doubled one in `loggedOut`
 * prints as one.
 */
const messages = defineMessages({
  location: { id: 're9V1b', defaultMessage: 'Location restriction' },
  locationWhy: {
    id: 'um6YNs',
    defaultMessage: 'The disabled quality settings are not currently supported in your location.',
  },
  device: { id: '2YBEQr', defaultMessage: 'Device not supported' },
  deviceWhy: {
    id: 'f2k5/k',
    defaultMessage: 'The device you are using is not compatible with some stream qualities.',
  },
  loggedOut: { id: 'jU7zJV', defaultMessage: "You''re logged out!" },
  loggedOutWhy: {
    id: 'rxfB/W',
    defaultMessage: 'Sign up or log in to view higher resolutions.',
  },
  settings: { id: 'Awh2rG', defaultMessage: 'Device or settings issue' },
  settingsWhy: {
    id: 'HFQkb5',
    defaultMessage: 'Your device or settings do not support some stream qualities.',
  },
  learnMore: { id: 'VmEKtr', defaultMessage: 'Learn more' },
  troubleshooting: { id: 'J+puhc', defaultMessage: 'Troubleshooting' },
});

const NOT_LOGGED_IN = 'AUTHZ_NOT_LOGGED_IN';

/** The notices for unavailable qualities, the most important first. */
const NOTICES = [
  {
    id: 'LOCATION_RESTRICTION',
    reasons: ['AUTHZ_GEO'],
    title: messages.location,
    message: messages.locationWhy,
    link: { text: messages.learnMore, to: '#how-to-watch' },
  },
  {
    id: 'NOT_SUPPORTED',
    reasons: ['FR_CODEC_DEVICE_BLOCKLISTED'],
    title: messages.device,
    message: messages.deviceWhy,
    link: { text: messages.learnMore, to: '#how-to-watch' },
  },
  {
    id: 'LOGGED_OUT',
    reasons: [NOT_LOGGED_IN],
    title: messages.loggedOut,
    message: messages.loggedOutWhy,
  },
  {
    id: 'DEVICE_OR_SETTINGS_ISSUE',
    reasons: ['FR_CODEC_NOT_REQUESTED', 'FR_CODEC_DEVICE_INCOMPATIBLE'],
    title: messages.settings,
    message: messages.settingsWhy,
    link: { text: messages.troubleshooting, to: '#troubleshooting' },
  },
];

/**
 * Filter and authorization reasons are treated alike from here on, so the table needn't say which
 * list a code comes from.
 */
const reasonsOf = ({ filterReasons, authReasons }: UnavailableQuality) => [...filterReasons, ...authReasons];

/** Whether the service keeps some of the stream's qualities for viewers who are logged in. */
export const asksForLogin = (qualities: PlayerQualities | null): boolean =>
  qualities?.unavailableQualities?.some((quality) => reasonsOf(quality).includes(NOT_LOGGED_IN)) ?? false;

const isKnownReason = (reason: string) => NOTICES.some(({ reasons }) => reasons.includes(reason));

/** Whether to list an unavailable quality: only if the notice can explain all of its reasons. */
export function isUiVisibleUnavailable(quality: UnavailableQuality): boolean {
  // The length check matters because `every` is true for an empty list: a quality without reasons
  // would otherwise be listed with nothing to explain it.
  const reasons = reasonsOf(quality);
  return reasons.length > 0 && reasons.every(isKnownReason);
}

/**
 * Returns one notice at most, and undefined if no reason matches, as with an empty list.
 */
export function buildUnavailableNotice(
  shown: readonly UnavailableQuality[],
  { formatMessage }: IntlShape,
): UnavailableQualityNotice | undefined {
  const given = new Set(shown.flatMap(reasonsOf));
  // Searches in table order, not in the order of the qualities. Given AUTHZ_GEO on one quality and
  // FR_CODEC_DEVICE_BLOCKLISTED on another, the location notice wins, whichever quality comes
  // first.
  const notice = NOTICES.find(({ reasons }) => reasons.some((reason) => given.has(reason)));
  if (!notice) return undefined;
  const { id, title, message, link } = notice;
  return {
    id,
    title: formatMessage(title),
    message: formatMessage(message),
    ...(link && { linkText: formatMessage(link.text), linkTo: `${endpoints().site}/resolution${link.to}` }),
  };
}

/**
 * The two entries carry different reasons, so together they also exercise the priority between
 * notices.
 */
const SPOOFED: readonly UnavailableQuality[] = [
  { name: '2160p60', height: 2160, filterReasons: [], authReasons: ['AUTHZ_GEO'] },
  { name: '1440p60', height: 1440, filterReasons: ['FR_CODEC_DEVICE_BLOCKLISTED'], authReasons: [] },
];

/** Adds fake unavailable qualities, for developers. */
export function withSpoofedUnavailableQualities<Q extends PlayerQualities | null>(
  qualities: Q,
  isEnabled: boolean,
): Q {
  // Returns the same object when there is nothing to add. Otherwise it copies, so the caller's
  // qualities stay unchanged.
  if (!isEnabled || !qualities) return qualities;
  return { ...qualities, unavailableQualities: [...(qualities.unavailableQualities ?? []), ...SPOOFED] };
}
