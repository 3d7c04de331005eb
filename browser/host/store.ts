import type { StorePricesRequest, StorePurchaseRequest } from '#app/commerce/core';
import { alerts, newGuid } from '#app/platform';
import { TOKEN_KEY } from '../device';
import { playHostModule } from './registry';

const MODULE = 'VexoraRNInAppPurchase';

type Outcome = 'buy' | 'cancel' | 'fail' | 'blocked' | 'pending';

/** The store's settings, as the service's control `store` left them. */
interface Settings {
  availability: string;
  eligibility: string;
  storefront: string;
  prices: string;
  delay: number;
}

interface Quote {
  title: string;
  price: string;
  terms: string;
  next: Outcome | 'ask';
}

const storeError = (message: string, code: string) => Object.assign(new Error(message), { code });

async function post<Result>(operation: string, body: object = {}): Promise<Result> {
  const token = localStorage.getItem(TOKEN_KEY);
  const response = await fetch(`/store/${operation}`, {
    method: 'POST',
    headers: token ? { Authorization: `OAuth ${token}` } : {},
    body: JSON.stringify(body),
  });
  const { result, error } = await response.json();
  if (error) throw storeError(error.message, error.code);
  return result;
}

/** Reads the settings at every call, so that the control applies without a reload. */
async function readSettings(): Promise<Settings> {
  const settings = await post<Settings>('settings');
  playHostModule(MODULE, { isAvailable: settings.availability === 'available' });
  if (settings.delay) await new Promise((resolve) => setTimeout(resolve, settings.delay));
  return settings;
}

async function requireStore(): Promise<Settings> {
  const settings = await readSettings();
  if (settings.availability !== 'available') throw storeError('This device has no store', 'unavailable');
  return settings;
}

const askViewer = ({ title, price, terms }: Quote, mayBePending: boolean) =>
  new Promise<Outcome>((resolve) => {
    const choice = (text: string, outcome: Outcome) => ({ text, onPress: () => resolve(outcome) });
    alerts().show({
      title,
      message: `${price}\n${terms}`,
      buttons: [
        { ...choice('Cancel', 'cancel'), style: 'cancel' },
        { ...choice('Fail', 'fail'), style: 'destructive' },
        { ...choice('Blocked', 'blocked'), style: 'destructive' },
        ...(mayBePending ? [choice('Pending', 'pending')] : []),
        choice('Buy', 'buy'),
      ],
    });
  });

/** Repeats a booking whose response was lost: it may have been charged, and its receipt counts only once. */
async function book(booking: object, triesLeft = 3): Promise<unknown> {
  try {
    return await post('purchase', booking);
  } catch (error) {
    // `fetch` rejects with a TypeError; a refusal is a plain Error.
    if (error instanceof TypeError && triesLeft > 1) return book(booking, triesLeft - 1);
    throw error;
  }
}

async function purchaseProduct(purchase: StorePurchaseRequest) {
  await requireStore();
  const quote = await post<Quote>('quote', purchase);
  const outcome =
    quote.next === 'ask' ? await askViewer(quote, purchase.productType === 'singleGift') : quote.next;
  if (outcome === 'cancel') return { success: false };
  if (outcome === 'fail') throw storeError('The payment was declined', 'declined');
  if (outcome === 'blocked') throw storeError('The store refused this purchase', 'blocked');
  return book({ receipt: newGuid(), purchase, isPending: outcome === 'pending' });
}

/** Plays the platform store. The stand-in sets the prices, and a purchase resolves once it is booked there. */
export function playStore(): void {
  playHostModule(MODULE, {
    async checkEligibility() {
      const { availability, eligibility } = await readSettings();
      if (availability !== 'available') return { eligible: false, reason: 'no_store' };
      if (eligibility === 'error') throw storeError('The store app does not respond', 'unavailable');
      return eligibility === 'eligible' ? { eligible: true } : { eligible: false, reason: eligibility };
    },
    getAppStoreCountryCode: async () => ({ countryCode: (await requireStore()).storefront }),
    getSkuToPricingDetails: async (request: StorePricesRequest) =>
      (await requireStore()).prices === 'silent' ? new Promise(() => {}) : post('prices', request),
    purchaseProduct,
  });
}
