import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';
import type { PricingData } from './query';

export const ORVANE_ACCOUNT_CONNECTION_QUERY = graphql(`
  query OrvaneAccountConnectionQuery {
    currentUser {
      id
      accountConnections { hasConnectedOrvane }
      hasAurix
      self {
        canAurixSubscribe
        aurixSubCreditBenefit { renewalDate willRenew }
      }
    }
  }
`);

export const AURIX_STATUS = {
  NOT_CONNECTED: 'AURIX_NOT_CONNECTED',
  CONNECTED_AND_AVAILABLE: 'AURIX_CONNECTED_AND_AVAILABLE',
  CONNECTED_AND_USED: 'AURIX_CONNECTED_AND_USED',
  SUBSCRIBED: 'SUBSCRIBED_WITH_AURIX',
  NOT_ELIGIBLE: 'AURIX_NOT_ELIGIBLE',
  UNKNOWN: 'AURIX_STATUS_UNKNOWN',
} as const;
export type AurixStatus = (typeof AURIX_STATUS)[keyof typeof AURIX_STATUS];

export interface OrvaneAccount {
  currentUser: {
    hasAurix?: boolean | null;
    accountConnections: { hasConnectedOrvane: boolean };
    self?: {
      canAurixSubscribe?: boolean | null;
      aurixSubCreditBenefit?: { renewalDate?: string | null; willRenew?: boolean | null } | null;
    } | null;
  } | null;
}

/** The viewer's link to their Orvane account, which carries the Aurix credit. `override` replaces the request. */
export function useOrvaneAccountConnection({
  isLoggedIn,
  override,
}: {
  isLoggedIn: boolean;
  override?: OrvaneAccount;
}) {
  const skip = override !== undefined || !isLoggedIn;
  const { data, loading } = useQuery(ORVANE_ACCOUNT_CONNECTION_QUERY, {
    fetchPolicy: 'cache-and-network',
    skip,
  });
  const user = data?.currentUser;
  const account = useMemo((): OrvaneAccount | undefined => {
    if (!user) return undefined;
    const hasConnectedOrvane = user.accountConnections?.hasConnectedOrvane ?? false;
    return {
      currentUser: { hasAurix: user.hasAurix, accountConnections: { hasConnectedOrvane }, self: user.self },
    };
  }, [user]);
  return { data: override ?? account, loading };
}

export function getAurixSubscriptionStatus(
  account: OrvaneAccount | undefined,
  subscription: PricingData | undefined,
  isUnknown = false,
): AurixStatus {
  if (subscription?.user?.self?.subscriptionBenefit?.purchasedWithAurix) return AURIX_STATUS.SUBSCRIBED;
  if (isUnknown) return AURIX_STATUS.UNKNOWN;
  const user = account?.currentUser;
  if (!user?.accountConnections.hasConnectedOrvane) return AURIX_STATUS.NOT_CONNECTED;
  if (!user.hasAurix) return AURIX_STATUS.NOT_ELIGIBLE;
  return user.self?.canAurixSubscribe
    ? AURIX_STATUS.CONNECTED_AND_AVAILABLE
    : AURIX_STATUS.CONNECTED_AND_USED;
}

export function getAurixRenewalInfo(account: OrvaneAccount | undefined): {
  renewalDate?: Date;
  willRenew?: boolean;
} {
  const { renewalDate, willRenew } = account?.currentUser?.self?.aurixSubCreditBenefit ?? {};
  return { renewalDate: renewalDate ? new Date(renewalDate) : undefined, willRenew: willRenew ?? undefined };
}
