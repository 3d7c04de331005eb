import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { graphql } from '#app/graphql';
import { pageLogger, usePendingAction } from '#web/platform';

const ACKNOWLEDGE_CHALLENGE_MUTATION = graphql(`
  mutation AcknowledgeChallenge($input: AcknowledgeChallengeInput!) {
    acknowledgeChallenge(input: $input) {
      isPassed
    }
  }
`);

/** Tells the service that the viewer has read a nudge and wants to go on. */
export function useNudge(challengeID: string, onPassed: () => void) {
  const client = useApolloClient();
  const [hasFailed, setHasFailed] = useState(false);
  const [run, isPending] = usePendingAction();

  async function acknowledge(): Promise<void> {
    setHasFailed(false);
    try {
      const variables = { input: { challengeID } };
      const { data } = await client.mutate({ mutation: ACKNOWLEDGE_CHALLENGE_MUTATION, variables });
      if (data?.acknowledgeChallenge?.isPassed) return onPassed();
    } catch (error) {
      pageLogger.errorAndReport(error, 'Failed to acknowledge a nudge');
    }
    setHasFailed(true);
  }

  return { acknowledge: () => run(acknowledge), isPending, hasFailed };
}
