/** One thing for sale on one platform. Prices are US cents. */
export interface Listing {
  /** The offer's id. */
  id: string;
  platform: string;
  /** The SKU, for what the platform store sells. */
  sku?: string;
  /** What the store or the website charges for `quantity.min` of it. */
  cents: number;
  /** Months between renewals. */
  months?: number;
  /** How many days are free before the first renewal. */
  trialDays?: number;
  quantity?: { min: number; max: number };
  promotion?: Promotion;
  isEligible?: boolean;
  tags?: Record<string, string>;
}

export interface Promotion {
  /** An id that distinguishes an offer's successive promotions. */
  id?: string;
  percent: number;
  endAt?: string;
  /** The eligibility filter of a banner's promotion, such as "CHAMBER_FPSO". */
  filter?: string;
  /** The range of a ranged offer for which the promotion holds. */
  quantity?: { min: number; max: number };
}

export const discounted = (cents: number, percent = 0): number => Math.round(cents * (1 - percent / 100));

/** What `count` of a listing cost, given the price of its smallest quantity. */
export function totalOf(listing: Listing, count = 1, price = listing.cents): number {
  const { promotion, quantity } = listing;
  const range = promotion?.quantity;
  const percent = !range || (range.min <= count && count <= range.max) ? promotion?.percent : 0;
  return (discounted(price, percent) * count) / (quantity?.min ?? count);
}

/** The store's prices are a little above the service's previews, so that a price from the wrong source shows. */
const previewCentsOf = ({ platform, cents }: Listing) =>
  platform === 'ANDROID' ? Math.round((cents * 599) / 649) : cents;

/** A `PreviewPrice` of the schema. */
export function previewPriceOf(cents: number, percent?: number) {
  const amounts = (total: number) => ({ price: total, tax: 0, total });
  const pricing = { ...amounts(cents), discount: percent ? amounts(discounted(cents, percent)) : null };
  return {
    ...pricing,
    currency: 'USD',
    exponent: 2,
    isTaxInclusive: true,
    productPricing: { __typename: 'FixedPricing', ...pricing },
  };
}

/** An `Offer` of the schema. */
export function toOffer(listing: Listing) {
  const { id, platform, sku, months, trialDays, quantity, promotion, isEligible = true, tags = {} } = listing;
  const record = promotion && {
    id: promotion.id ?? `${id}-promotion`,
    endAt: promotion.endAt,
    quantity: promotion.quantity,
    promoDisplay: { discountPercent: promotion.percent, discountPrices: [] },
    eligibilityFilters: promotion.filter ? [{ value: promotion.filter }] : [],
    googlePromotionReference: sku && `${sku}.${promotion.id ?? 'reference'}`,
    promotionalSKU: sku && (!months || trialDays) ? `${sku}.promo` : null,
  };
  const isRanged = promotion?.quantity !== undefined;
  return {
    id,
    platform,
    quantity,
    listing: {
      chargeModel: {
        internal: {
          previewPrice: previewPriceOf(previewCentsOf(listing), isRanged ? 0 : promotion?.percent),
          plan: months ? { interval: { duration: months, unit: 'MONTHS' } } : null,
        },
        external: sku ? { provider: 'google', previewSKU: sku, self: { checkoutSKU: sku } } : null,
      },
    },
    promotion: isRanged ? null : record,
    promotions: isRanged ? [record] : [],
    eligibility: { isEligible, promotionInstance: promotion?.filter ? { id: `${id}-instance` } : null },
    tagBindings: Object.entries(tags).map(([key, value]) => ({ key, value })),
  };
}
