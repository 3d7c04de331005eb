import * as v from 'valibot';
import { clock, isRecord } from '#app/platform';
import type { ValueOf } from '#web/core-ui/theme';
import { pageStorage } from '#web/platform';

const STATUS_KEY = 'money-banners-status';
const EXTENDED_DISMISSAL_KEY = 'money-banners-extended-dismissal';
const STATUS_LIFETIME_MS = 86_400_000;

export const MoneyBannerEnrollmentStatus = {
  ENROLLED: 'enrolled',
  UNENROLLED: 'unenrolled',
  UNKNOWN: 'unknown',
} as const;
export type MoneyBannerEnrollmentStatus = ValueOf<typeof MoneyBannerEnrollmentStatus>;

const CAMPAIGN_STATUS = v.object({
  status: v.enum(MoneyBannerEnrollmentStatus),
  page: v.optional(v.array(v.string())),
  position: v.optional(v.string()),
  priority: v.nullish(v.number()),
  /** When a dismissal ends, in epoch milliseconds. Despite its name, this is no duration. */
  dismissOverrideDuration: v.optional(v.number()),
});

export type CampaignStatus = v.InferOutput<typeof CAMPAIGN_STATUS>;

/** Statuses by campaign id. */
export type CampaignStatuses = Readonly<Record<string, CampaignStatus>>;

export const UNENROLLED: CampaignStatus = { status: MoneyBannerEnrollmentStatus.UNENROLLED };

/** Checks entry by entry: `v.record` would drop a campaign named "constructor". */
function readEntries(key: string): [id: string, status: CampaignStatus][] {
  const stored = pageStorage.get<unknown>(key, null);
  return Object.entries(isRecord(stored) ? stored : {}).filter((entry): entry is [string, CampaignStatus] =>
    v.is(CAMPAIGN_STATUS, entry[1]),
  );
}

export function saveMoneyBannerStatuses(statuses: CampaignStatuses): void {
  pageStorage.set(STATUS_KEY, statuses, { expireInMS: STATUS_LIFETIME_MS });
}

export function readMoneyBannerStatuses(): CampaignStatuses | null {
  const entries = readEntries(STATUS_KEY);
  return entries.length > 0 ? Object.fromEntries(entries) : null;
}

/** The dismissals whose deadline lies ahead. Removes the others from storage. */
export function readExtendedDismissals(): CampaignStatuses | null {
  const now = clock().now();
  const live = readEntries(EXTENDED_DISMISSAL_KEY).filter(
    ([, status]) => (status.dismissOverrideDuration ?? 0) > now,
  );
  if (live.length === 0) {
    pageStorage.remove(EXTENDED_DISMISSAL_KEY);
    return null;
  }
  const dismissals = Object.fromEntries(live);
  pageStorage.set(EXTENDED_DISMISSAL_KEY, dismissals);
  return dismissals;
}

/** Hides a campaign for as long as the statuses are cached, and at least for `overrideMs`. */
export function dismissMoneyBannerLocally(campaignID: string, overrideMs?: number): void {
  const extended = overrideMs
    ? { [campaignID]: { ...UNENROLLED, dismissOverrideDuration: clock().now() + overrideMs } }
    : {};
  const statuses = { ...readMoneyBannerStatuses(), [campaignID]: UNENROLLED, ...extended };
  saveMoneyBannerStatuses(statuses);
  // Statuses that were rebuilt from a response lack the deadlines of earlier dismissals.
  pageStorage.set(EXTENDED_DISMISSAL_KEY, { ...statuses, ...readExtendedDismissals(), ...extended });
}

/** The stored statuses, pruned to these campaigns. Null if one of them is missing, so that the service is asked. */
export function reconcileMoneyBannerStatuses(campaignIDs: readonly string[]): CampaignStatuses | null {
  const stored = readMoneyBannerStatuses();
  if (!stored || !campaignIDs.every((id) => Object.hasOwn(stored, id))) return null;
  const wanted = Object.entries(stored).filter(([id]) => campaignIDs.includes(id));
  const statuses = Object.fromEntries(wanted);
  if (wanted.length < Object.keys(stored).length) saveMoneyBannerStatuses(statuses);
  return statuses;
}
