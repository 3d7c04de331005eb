import type { ApolloCache } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { deviceBillingPlatform } from '../core';
import { freeTrialDaysOf, useNimboUpsell } from './offers';

export interface NimboInfo {
  hasNimbo: boolean;
  /** The length of the free trial that the viewer may start. */
  freeTrialDays?: 7 | 30;
  loading: boolean;
  settled: boolean;
}

/** Whether the viewer is a Nimbo member. `hasNimbo` is false until `settled`. */
export function useNimboInfo(enabled = true): NimboInfo {
  const { data, loading } = useQuery(CURRENT_USER_QUERY, { skip: !enabled });
  const status = enabled ? data?.currentUser?.nimboStatus : undefined;
  const hasNimbo = status?.hasActiveNimbo === true;
  const days =
    !hasNimbo && status?.hasUsedFreeTrial === false ? freeTrialDaysOf(status.nimboPromotion) : undefined;
  const { isFreeTrial } = useNimboUpsell(deviceBillingPlatform(), days !== undefined);
  return {
    hasNimbo,
    freeTrialDays: isFreeTrial ? days : undefined,
    loading,
    settled: !enabled || (!loading && data !== undefined),
  };
}

/** Makes the cached viewer a member without a request. Readers are split between the two fields, so both are set. */
export function markViewerAsMember(cache: ApolloCache): void {
  cache.updateQuery({ query: CURRENT_USER_QUERY }, (data) => {
    if (!data?.currentUser) return undefined;
    const { currentUser } = data;
    const status = currentUser.nimboStatus ?? {
      __typename: 'NimboStatus' as const,
      hasUsedFreeTrial: null,
      nimboPromotion: null,
    };
    return {
      ...data,
      currentUser: { ...currentUser, hasNimbo: true, nimboStatus: { ...status, hasActiveNimbo: true } },
    };
  });
}
