/*
 * Defines what a subscribe button can ask for and what follows from it. `intentOf` reduces the
 * viewer's state to one intent, which then selects the icon, label and tracking event in
 * `INTENTS`, and finally shapes the checkout address.
 */
import { endpoints } from '#app/platform';
import { SourceIconGift, SourceIconStar, SourceIconStarHollow } from '#web/core-ui/icons';
import { formatMessage } from '#web/platform';

const OWNER = { _: 'SubscribeButtonMweb' };

/** What a press on a subscribe button asks for. */
export type SubscribeIntent = 'gift' | 'manage' | 'subscribe';

export const SubscribeTrackingEvent = {
  ClickSubscribe: 'click_subscribe',
  ClickManage: 'click_manage',
  GiftASub: 'gift_a_sub',
} as const;

/**
 * Labels are functions, so each text is formatted when a button renders rather than once when the
 * module loads.
 */
export const INTENTS = {
  gift: {
    icon: SourceIconGift,
    label: () => formatMessage('Gift a Sub', OWNER),
    trackingEvent: SubscribeTrackingEvent.GiftASub,
  },
  manage: {
    icon: SourceIconStar,
    label: () => formatMessage('Subscribed', OWNER),
    trackingEvent: SubscribeTrackingEvent.ClickManage,
  },
  subscribe: {
    icon: SourceIconStarHollow,
    label: () => formatMessage('Subscribe', OWNER),
    trackingEvent: SubscribeTrackingEvent.ClickSubscribe,
  },
};

export function intentOf({
  isGifting,
  isSubscribed,
}: {
  isGifting?: boolean;
  isSubscribed?: boolean;
}): SubscribeIntent {
  // Gifting is tested first, so a subscriber who is gifting gets 'gift' and not 'manage'.
  if (isGifting) return 'gift';
  return isSubscribed ? 'manage' : 'subscribe';
}

/** Leaves for the website's checkout of a channel, or of one product. */
export function showSubscriptionCheckout(
  target: { login: string } | { productName: string },
  intent: SubscribeIntent,
): void {
  // Encoding keeps a slash or question mark in a name from changing the path.
  const path =
    'login' in target
      ? `subs/${encodeURIComponent(target.login)}`
      : `products/${encodeURIComponent(target.productName)}`;
  // For login 'orla', a gift leads to `/subs/orla?gift=true`, while 'manage' and 'subscribe' both
  // lead to `/subs/orla`.
  location.assign(`${endpoints().site}/${path}${intent === 'gift' ? '?gift=true' : ''}`);
}
