import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { graphql } from '#app/graphql';
import { describeVerificationError } from './errors';
import { useStepRequest } from './use-step-request';

export const REGENERATE_VERIFICATION_CODE_MUTATION = graphql(`
  mutation RegenerateVerificationCode($input: RegenerateVerificationCodeInput!) {
    regenerateVerificationCode(input: $input) {
      error {
        code
      }
      request {
        status
      }
    }
  }
`);

export const VALIDATE_VERIFICATION_CODE_MUTATION = graphql(`
  mutation ValidateVerificationCode($input: ValidateVerificationCodeInput!) {
    validateVerificationCode(input: $input) {
      error {
        code
      }
      request {
        status
      }
    }
  }
`);

interface CodePayload {
  error?: { code?: string | null } | null;
  request?: { status?: string | null } | null;
}

const emailCodeVerified = ({ error, request }: CodePayload): boolean =>
  !error?.code && request?.status === 'VERIFIED';

const emailAlreadyVerified = emailCodeVerified;

const verificationCodeResent = ({ error, request }: CodePayload): boolean =>
  !error?.code && (request?.status ?? 'PENDING') === 'PENDING';

export type EmailResult = { kind: 'ok' | 'already-verified' | 'busy' } | { kind: 'failed'; message: string };

/** Sends a code to the viewer's e-mail address, and checks the one that they type. Neither call rejects. */
export function useEmailVerification(userID: string) {
  const client = useApolloClient();
  const intl = useIntl();
  const sending = useStepRequest('email-code/send');
  const submitting = useStepRequest('email-code/submit');
  const failure = (code?: string): EmailResult => ({
    kind: 'failed',
    message: describeVerificationError(intl, code),
  });

  async function sendCode(): Promise<EmailResult> {
    const result = await sending.request(async () => {
      const variables = { input: { userID } };
      const { data } = await client.mutate({ mutation: REGENERATE_VERIFICATION_CODE_MUTATION, variables });
      return data?.regenerateVerificationCode;
    });
    if (result.kind !== 'ok') return result.kind === 'busy' ? result : failure(result.code);
    if (emailAlreadyVerified(result.payload)) return { kind: 'already-verified' };
    return verificationCodeResent(result.payload) ? { kind: 'ok' } : failure();
  }

  async function submitCode(code: string): Promise<EmailResult> {
    const result = await submitting.request(async () => {
      const variables = { input: { userID, code } };
      const { data } = await client.mutate({ mutation: VALIDATE_VERIFICATION_CODE_MUTATION, variables });
      return data?.validateVerificationCode;
    });
    if (result.kind !== 'ok') return result.kind === 'busy' ? result : failure(result.code);
    return emailCodeVerified(result.payload) ? { kind: 'ok' } : failure('INCORRECT_CODE');
  }

  return { sendCode, submitCode, isSending: sending.isPending, isSubmitting: submitting.isPending };
}
