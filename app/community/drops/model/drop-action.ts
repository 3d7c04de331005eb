import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

export type NimboCopyVariant = 'gift' | 'try' | 'purchase';

export type DropAction =
  | { kind: 'login' | 'claim' | 'subscribe' | 'gift' }
  | { kind: 'connect'; url: string }
  | { kind: 'nimbo'; variant: NimboCopyVariant };

const labels = defineMessages({
  login: { id: 'DropAction.login', defaultMessage: 'Log in' },
  claim: { id: 'DropAction.claim', defaultMessage: 'Claim' },
  // Links the account of a game.
  connect: { id: 'DropAction.connect', defaultMessage: 'Connect' },
  subscribe: { id: 'DropAction.subscribe', defaultMessage: 'Subscribe' },
  gift: { id: 'DropAction.gift', defaultMessage: 'Gift a subscription' },
});

const nimboLabels = defineMessages({
  gift: { id: 'DropAction.giftNimbo', defaultMessage: 'Gift Nimbo' },
  try: { id: 'DropAction.tryNimbo', defaultMessage: 'Try Nimbo' },
  purchase: { id: 'DropAction.getNimbo', defaultMessage: 'Get Nimbo' },
});

export function nimboCopyVariant(hasNimbo: boolean, hasFreeTrial: boolean): NimboCopyVariant {
  if (hasNimbo) return 'gift';
  return hasFreeTrial ? 'try' : 'purchase';
}

export interface DropActionFacts {
  isLoggedIn: boolean;
  requirementType: string;
  isClaimable: boolean;
  /** Where to link the reward's game account; set while it isn't linked. */
  accountLinkURL?: string;
  isSubscribed: boolean;
  /** Whether the channel sells subscriptions, and gifts of them. */
  canSubscribe: boolean;
  canGift: boolean;
  hasNimbo: boolean;
  hasFreeTrial: boolean;
}

/** The button of an earned reward. `url` is set while its game account isn't linked. */
export const claimAction = (url: string | undefined): DropAction =>
  url ? { kind: 'connect', url } : { kind: 'claim' };

/** The button of a reward, for the highlight, the sheet and the panel alike. Watching needs none. */
export function chooseDropAction(facts: DropActionFacts): DropAction | null {
  const { requirementType } = facts;
  if (!facts.isLoggedIn) return { kind: 'login' };
  if (facts.isClaimable) return claimAction(facts.accountLinkURL);
  if (requirementType === 'SUB') {
    if (facts.isSubscribed) return facts.canGift ? { kind: 'gift' } : null;
    return facts.canSubscribe ? { kind: 'subscribe' } : null;
  }
  if (requirementType !== 'NIMBO') return null;
  return { kind: 'nimbo', variant: nimboCopyVariant(facts.hasNimbo, facts.hasFreeTrial) };
}

export const dropActionLabel = ({ formatMessage }: IntlShape, action: DropAction): string =>
  formatMessage(action.kind === 'nimbo' ? nimboLabels[action.variant] : labels[action.kind]);
