import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

export type LoadErrorType =
  'GENERIC' | 'SUBSCRIPTION_NOT_AVAILABLE' | 'BILLING_UNAVAILABLE' | 'NOT_SOLD_HERE';
export type PurchaseErrorType =
  | LoadErrorType
  | 'PURCHASE_FAILED'
  | 'GIFT_INELIGIBLE'
  | 'IOS_ZEVRA_UNSUPPORTED'
  | 'ALREADY_OWNED'
  | 'OTHER_STORE_ACCOUNT'
  | 'NOT_BOOKED';

/** Why a commerce screen has no offers to show. */
export interface DataFetchError {
  type: LoadErrorType;
  /** Whether Refresh is offered. */
  retryable: boolean;
  /** Details for diagnostics; never shown to viewers. */
  detail: string;
}

export interface ErrorContent {
  title?: string;
  message: string;
}

const messages = defineMessages({
  failedTitle: { id: 'h35ok/', defaultMessage: 'Purchase failed' },
  failed: { id: '0qZu2h', defaultMessage: 'There was an error processing your purchase. Please try again.' },
  giftTitle: { id: '478kuY', defaultMessage: 'Gift Unavailable' },
  gift: {
    id: '6Z8B95',
    defaultMessage: 'This gift subscription is not available right now. Please try again later.',
  },
  zevraTitle: { id: '9JoKcF', defaultMessage: 'Purchases unavailable in this build' },
  zevra: { id: 'BhbNr1', defaultMessage: "Purchases aren't supported in Zevra builds." },
  ownedTitle: { id: 'Purchase.ownedTitle', defaultMessage: 'Already purchased' },
  owned: {
    id: 'Purchase.owned',
    defaultMessage:
      "This phone's store account already owns this, perhaps for another viewer. You weren't charged.",
  },
  otherAccountTitle: { id: 'Purchase.otherAccountTitle', defaultMessage: 'Bought with another account' },
  otherAccount: {
    id: 'Purchase.otherAccount',
    defaultMessage:
      "Your current subscription belongs to another store account. Use that account to upgrade. You weren't charged.",
  },
  // The store may have taken the money already, and the service won't give anything for it.
  notBooked: {
    id: 'Purchase.notBooked',
    defaultMessage: "We couldn't complete your purchase. If the store has charged you, ask it for a refund.",
  },
  oops: { id: 'XGvYs7', defaultMessage: 'Oops! Something went wrong.' },
  refresh: { id: 'KQRDgh', defaultMessage: 'Refresh or try again later.' },
  later: { id: 'fxli28', defaultMessage: 'Please try again later.' },
  billingTitle: { id: '4y7zpC', defaultMessage: 'Google Play Error' },
  billing: {
    id: '8guljW',
    defaultMessage:
      'There was an issue with your Google Play app. You will not be able to make any purchases until you resolve this issue.',
  },
  notSoldHereTitle: { id: 'Purchase.notSoldHereTitle', defaultMessage: 'Not available in the app' },
  notSoldHere: {
    id: 'Purchase.notSoldHere',
    defaultMessage:
      "Your store account can't buy this. Check its settings in the store's app, then come back.",
  },
  unexpected: { id: 'xAtr/o', defaultMessage: 'An unexpected error occurred. Please try again.' },
});

const LOAD_TEXTS = {
  GENERIC: [messages.oops, messages.refresh],
  SUBSCRIPTION_NOT_AVAILABLE: [messages.oops, messages.later],
  BILLING_UNAVAILABLE: [messages.billingTitle, messages.billing],
  NOT_SOLD_HERE: [messages.notSoldHereTitle, messages.notSoldHere],
} as const;

const PURCHASE_TEXTS = {
  ...LOAD_TEXTS,
  PURCHASE_FAILED: [messages.failedTitle, messages.failed],
  GIFT_INELIGIBLE: [messages.giftTitle, messages.gift],
  IOS_ZEVRA_UNSUPPORTED: [messages.zevraTitle, messages.zevra],
  ALREADY_OWNED: [messages.ownedTitle, messages.owned],
  OTHER_STORE_ACCOUNT: [messages.otherAccountTitle, messages.otherAccount],
  NOT_BOOKED: [messages.failedTitle, messages.notBooked],
} as const;

export function getPurchaseErrorContent(
  intl: IntlShape,
  type: PurchaseErrorType = 'PURCHASE_FAILED',
): Required<ErrorContent> {
  const [title, message] = PURCHASE_TEXTS[type] ?? PURCHASE_TEXTS.PURCHASE_FAILED;
  return { title: intl.formatMessage(title), message: intl.formatMessage(message) };
}

export const getLoadErrorContent = (intl: IntlShape, type: LoadErrorType): ErrorContent =>
  type in LOAD_TEXTS
    ? getPurchaseErrorContent(intl, type)
    : { message: intl.formatMessage(messages.unexpected) };

/** What a screen reader announces for an error. */
export const announcementOf = ({ title, message }: ErrorContent): string =>
  title ? `${title}. ${message}` : message;
