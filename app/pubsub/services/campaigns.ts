import { clock, endpoints, type PlatformFlags } from '#app/platform';

type Flags = Pick<PlatformFlags, 'getString' | 'getJSON'>;

// Discounts of limited time

export const EXPIRING_GIFT_FLAG = 'expiring_gift_promotion_dates';
export const PROMTIDE_GIFTS_FLAG = 'project_pindle_bonus_gifts_callout_dates_Q3_2025';
export const PROMTIDE_SUBS_FLAG = 'project_pindle_subs_callout_dates_Q3_2025';

const legal = (path: string) => endpoints().site + path;
export const PROMTIDE_TERMS_URL = legal('/legal/promtide/');
export const DEFAULT_LEGAL_URL = {
  expiring_gift: legal('/en/legal/gift-discount1/'),
  promtide_gifts: legal('/en/legal/promtide/'),
  promtide_subs: legal('/en/legal/promtide/'),
} as const;

export type CampaignType = keyof typeof DEFAULT_LEGAL_URL;

const CAMPAIGN_FLAGS: [CampaignType, string][] = [
  ['expiring_gift', EXPIRING_GIFT_FLAG],
  ['promtide_gifts', PROMTIDE_GIFTS_FLAG],
  ['promtide_subs', PROMTIDE_SUBS_FLAG],
];

export interface Campaign {
  campaignType: CampaignType;
  discountPercent: number;
  startDate: string;
  endDate: string;
}

/** Returns the campaign that runs now, from flags that hold {startDate, endDate, discountPercent}. */
export function getActiveCampaign(
  flags: Flags,
  includeUpcoming: boolean,
  now = clock().now(),
): Campaign | null {
  for (const [campaignType, flag] of CAMPAIGN_FLAGS) {
    const dates = flags.getJSON<Partial<Campaign>>(flag, {});
    const { startDate = '', endDate = '', discountPercent } = dates;
    const hasBegun = includeUpcoming || Date.parse(startDate) <= now;
    if (hasBegun && Date.parse(endDate) > now) {
      return { campaignType, discountPercent: Number(discountPercent) || 0, startDate, endDate };
    }
  }
  return null;
}

const LAST_CALL_MS = 48 * 3_600_000;

export function isLastCall(endDate: unknown, now = clock().now()): boolean {
  const leftMs = typeof endDate === 'string' ? Date.parse(endDate) - now : 0;
  return leftMs > 0 && leftMs <= LAST_CALL_MS;
}

// The yearly subscription campaign and its sponsors

export const PROMTIDE_SPONSOR_BANNER_FLAG = 'Promtide-2026-Sponsor-Banner';
export const PROMTIDE_DATES_FLAG = 'Promtide-2026-Dates';

const SPONSOR_VARIANTS = ['sponsor1', 'sponsor2', 'sponsor3'] as const;
export type SponsorVariant = (typeof SPONSOR_VARIANTS)[number] | 'control';

export const parseSponsorVariant = (value: string): SponsorVariant =>
  SPONSOR_VARIANTS.find((variant) => variant === value) ?? 'control';

export const isGiftMatchingWindow = (variant: SponsorVariant): boolean => variant === 'sponsor3';

export function getPromtideCampaignState(flags: Flags, now = clock().now()) {
  const sponsorVariant = parseSponsorVariant(flags.getString(PROMTIDE_SPONSOR_BANNER_FLAG, 'control'));
  const endDate = flags.getString(PROMTIDE_DATES_FLAG, '');
  if (sponsorVariant === 'control' || endDate === '') return null;
  return {
    highlightType: isGiftMatchingWindow(sponsorVariant) ? 'gift_matching' : 'sub_discount',
    sponsorVariant,
    endDate,
    isActive: now < Date.parse(endDate),
  } as const;
}
