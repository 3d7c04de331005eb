import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { noop, type SpendOnceOptions, useSpendOnce } from '#app/platform';
import { CHANNEL_POINTS_MUTATION_OPTIONS } from '../model';

export type Spend = ReturnType<typeof useSpendOnce>['spend'];

/**
 * `useSpendOnce` for channel points. After a lost response it refetches balance, rewards and goals, because the
 * service may have booked the spend. To refetch after a response too, send with `CHANNEL_POINTS_MUTATION_OPTIONS`.
 */
export function usePointsSpend(options?: SpendOnceOptions) {
  const client = useApolloClient();
  const { spend: spendOnce, isSpending } = useSpendOnce(options);
  const spend = useCallback<Spend>(
    async (request) => {
      const outcome = await spendOnce(request);
      if (outcome.status === 'unknown') {
        client.refetchQueries({ include: CHANNEL_POINTS_MUTATION_OPTIONS.refetchQueries }).catch(noop);
      }
      return outcome;
    },
    [client, spendOnce],
  );
  return { spend, isSpending };
}
