import type { ControlInput } from '../../part';
import { perWorld, type World } from '../../world';

/** Currencies of the store. Prices are listed in US cents; `convert` gives the storefront's minor units. */
export const STOREFRONTS = {
  US: { currency: 'USD', exponent: 2, convert: (cents: number) => cents },
  DE: { currency: 'EUR', exponent: 2, convert: (cents: number) => cents },
  JP: { currency: 'JPY', exponent: 0, convert: (cents: number) => Math.round((cents * 70) / 649) * 10 },
};

const CHOICES = {
  /** The store account of this phone. */
  account: ['first', 'second'],
  availability: ['available', 'none'],
  eligibility: ['eligible', 'billing_unavailable', 'restricted', 'error'],
  storefront: ['US', 'DE', 'JP'],
  prices: ['ok', 'fail', 'silent', 'malformed'],
  /** Whether this store account gets the discounts and trials that the service offers the viewer. */
  promotions: ['granted', 'refused'],
  /** The outcome of a purchase. "ask" shows the dialog; any other applies to the next purchase only. */
  next: ['ask', 'buy', 'cancel', 'fail', 'blocked', 'pending', 'checking'],
} as const;

const NUMBERS = {
  /** Milliseconds before each response. */
  delay: 0,
  /** How many of the next bookings get no response, although the service carries them out. */
  lostAnswers: 0,
  /** How many of the next bookings are turned away with "too many requests". */
  busyAnswers: 0,
};

export type StoreSettings = {
  -readonly [Name in keyof typeof CHOICES]: (typeof CHOICES)[Name][number];
} & typeof NUMBERS;

export const settingsOf = perWorld(
  (): StoreSettings => ({
    account: 'first',
    availability: 'available',
    eligibility: 'eligible',
    storefront: 'US',
    prices: 'ok',
    promotions: 'granted',
    next: 'ask',
    ...NUMBERS,
  }),
);

const CHOICES_HELP = Object.entries(CHOICES).map(([name, values]) => `${name} (${values.join(', ')})`);

export const SETTINGS_HELP = `${CHOICES_HELP.join('; ')}; delay (milliseconds); lostAnswers, busyAnswers (how many bookings)`;

/** Changes the named settings, or none if one is invalid. */
export function changeSettings(world: World, change: ControlInput): StoreSettings {
  for (const [name, value] of Object.entries(change)) {
    const choices = Object.entries<readonly unknown[]>(CHOICES).find(([known]) => known === name)?.[1];
    const isValid = name in NUMBERS ? typeof value === 'number' : choices?.includes(value);
    if (!isValid) throw new Error(`The settings are: ${SETTINGS_HELP}.`);
  }
  return Object.assign(settingsOf(world), change);
}
