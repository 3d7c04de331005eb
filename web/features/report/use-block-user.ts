import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { BLOCK_USER_MUTATION } from '#app/graphql/viewer';
import { pageLogger, usePendingAction } from '#web/platform';

/** Blocks a user. If the user was blocked already, that counts as a success. */
export function useBlockUser(targetUserID: string, onBlocked: () => void) {
  const client = useApolloClient();
  const [hasFailed, setHasFailed] = useState(false);
  const [run, isBlocking] = usePendingAction();

  async function block(): Promise<void> {
    setHasFailed(false);
    try {
      const variables = { input: { targetUserID } };
      const payload = (await client.mutate({ mutation: BLOCK_USER_MUTATION, variables })).data?.blockUser;
      if (payload && (!payload.error || payload.error.code === 'TARGET_ALREADY_BLOCKED')) return onBlocked();
    } catch (error) {
      pageLogger.errorAndReport(error, 'Failed to block a user');
    }
    setHasFailed(true);
  }

  return { block: () => run(block), isBlocking, hasFailed };
}
