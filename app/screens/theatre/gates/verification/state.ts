import { CombinedGraphQLErrors } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useRef, useState } from 'react';
import { graphql } from '#app/graphql';
import type { AgeAssuranceTracking, AgeVerificationStep } from './heartbeat';

export const START_AGE_VERIFICATION_MUTATION = graphql(`
  mutation StartAgeVerification($input: StartAgeVerificationInput!) {
    startAgeVerification(input: $input) {
      error {
        code
      }
      vendorWorkflow {
        vendor
        vendorWorkflowID
        vendorProvidedIFrameURL
      }
    }
  }
`);

export const COMPLETE_AGE_VERIFICATION_MUTATION = graphql(`
  mutation completeAgeVerification($input: CompleteAgeVerificationInput!) {
    completeAgeVerification(input: $input) {
      error {
        code
      }
    }
  }
`);

export interface VendorWorkflow {
  vendor: string;
  vendorWorkflowID?: string | null;
  vendorProvidedIFrameURL?: string | null;
}

interface AgeVerificationInput {
  userIdentifier: { identifierType: string; value: string };
  onVerificationPassed(): void;
  tracking: AgeAssuranceTracking;
}

export type AgeVerificationState =
  | { step: 'error' }
  | { step: 'fail' }
  /** No response came, or an empty one, so nothing has been counted as an attempt. */
  | { step: 'lost'; retry(): void }
  | { step: 'workflow' | 'pass'; workflow: VendorWorkflow | null; requestStart(): void; onComplete(): void };

/** The step that follows a response. One without a payload proves nothing, so it is an error. */
function stepAfter(
  payload: { error?: { code?: string | null } | null } | null | undefined,
): AgeVerificationStep {
  if (!payload) return 'error';
  if (!payload.error) return 'pass';
  return payload.error.code === 'AGE_VERIFICATION_FAILED' ? 'fail' : 'error';
}

/** The steps of one verification. Nothing leads back to "workflow". */
export function useAgeVerificationState(input: AgeVerificationInput): AgeVerificationState {
  const { userIdentifier, tracking, onVerificationPassed } = input;
  const client = useApolloClient();
  const [step, setStep] = useState<AgeVerificationStep>('workflow');
  const [workflow, setWorkflow] = useState<VendorWorkflow | null>(null);
  const [isLost, setLost] = useState(false);
  // The vendor's page may report "done" more than once.
  const isCompleting = useRef(false);

  function updateStep(next: AgeVerificationStep): void {
    setStep(next);
    tracking.heartbeat(next);
    if (next === 'pass') onVerificationPassed();
  }

  function handleStart(): void {
    const { identifierType, value: identifierValue } = userIdentifier;
    const trackingContext = { trackingSessionID: tracking.trackingSessionID };
    const variables = { input: { userIdentifier: { identifierType, identifierValue }, trackingContext } };
    client.mutate({ mutation: START_AGE_VERIFICATION_MUTATION, variables, errorPolicy: 'none' }).then(
      ({ data }) => {
        const { error, vendorWorkflow } = data?.startAgeVerification ?? {};
        if (error?.code) return updateStep('error');
        if (!vendorWorkflow) return setLost(true);
        setWorkflow(vendorWorkflow);
        updateStep('workflow');
      },
      (error) => (CombinedGraphQLErrors.is(error) ? updateStep('error') : setLost(true)),
    );
  }

  function handleComplete(): void {
    if (!workflow?.vendorWorkflowID || isCompleting.current) return;
    isCompleting.current = true;
    const { vendor, vendorWorkflowID } = workflow;
    const variables = { input: { vendorWorkflow: { vendor, vendorWorkflowID } } };
    client.mutate({ mutation: COMPLETE_AGE_VERIFICATION_MUTATION, variables, errorPolicy: 'none' }).then(
      ({ data }) => updateStep(stepAfter(data?.completeAgeVerification)),
      (error) => {
        if (CombinedGraphQLErrors.is(error)) updateStep('error');
        // Without a response the vendor's page stays, and can report again.
        else isCompleting.current = false;
      },
    );
  }

  if (isLost) return { step: 'lost', retry: () => setLost(false) };
  if (step === 'error' || step === 'fail') return { step };
  return { step, workflow, requestStart: handleStart, onComplete: handleComplete };
}
