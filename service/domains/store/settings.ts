import type { ControlInput } from '../../part';
import { perWorld, type World } from '../../world';

/** Currencies of the store. Prices are listed in US cents; `convert` gives the storefront's minor units. */
export const STOREFRONTS = {
  US: { currency: 'USD', exponent: 2, convert: (cents: number) => cents },
  DE: { currency: 'EUR', exponent: 2, convert: (cents: number) => cents },
  JP: { currency: 'JPY', exponent: 0, convert: (cents: number) => Math.round((cents * 70) / 649) * 10 },
};

const CHOICES = {
  availability: ['available', 'none'],
  eligibility: ['eligible', 'billing_unavailable', 'restricted', 'error'],
  storefront: ['US', 'DE', 'JP'],
  prices: ['ok', 'fail', 'silent', 'malformed'],
  /** Whether this store account gets the discounts and trials that the service offers the viewer. */
  promotions: ['granted', 'refused'],
  /** The outcome of a purchase. "ask" shows the dialog; any other applies to the next purchase only. */
  next: ['ask', 'buy', 'cancel', 'fail', 'blocked', 'pending'],
} as const;

export type StoreSettings = { -readonly [Name in keyof typeof CHOICES]: (typeof CHOICES)[Name][number] } & {
  /** Milliseconds before each response. */
  delay: number;
};

export const settingsOf = perWorld(
  (): StoreSettings => ({
    availability: 'available',
    eligibility: 'eligible',
    storefront: 'US',
    prices: 'ok',
    promotions: 'granted',
    next: 'ask',
    delay: 0,
  }),
);

export const SETTINGS_HELP = Object.entries(CHOICES)
  .map(([name, values]) => `${name} (${values.join(', ')})`)
  .join('; ');

/** Changes the named settings, or none if one is invalid. */
export function changeSettings(world: World, change: ControlInput): StoreSettings {
  for (const [name, value] of Object.entries(change)) {
    const choices = Object.entries<readonly unknown[]>(CHOICES).find(([known]) => known === name)?.[1];
    const isValid = name === 'delay' ? typeof value === 'number' : choices?.includes(value);
    if (!isValid) throw new Error(`The settings are: ${SETTINGS_HELP}; delay (milliseconds).`);
  }
  return Object.assign(settingsOf(world), change);
}
