import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { graphql } from '#app/graphql';
import { clock, isWithin } from '#app/platform';
import {
  createViewerStorageKey,
  removeStorageValue,
  setStorageValue,
  whenStorageSettled,
} from '#app/storage';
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

/**
 * When the viewer was last sent a code. They read it in another app, and the phone can end this one meanwhile. Sending another
 * code would then make theirs worthless.
 */
const emailCodeSentAt = createViewerStorageKey('emailCodeSentAt', 0);

/** How long a viewer who returns to the sheet is asked for the code that they have. */
const CODE_LIFETIME_MS = 10 * 60_000;

export type EmailResult = { kind: 'ok' | 'already-verified' | 'busy' } | { kind: 'failed'; message: string };

/** Sends a code to the viewer's e-mail address, and checks the one that they type. Neither call rejects. */
export function useEmailVerification(userID: string) {
  const client = useApolloClient();
  const intl = useIntl();
  const sending = useStepRequest('email-code/send');
  const submitting = useStepRequest('email-code/submit');
  const sentAt = emailCodeSentAt.of(userID);
  const failure = (code?: string): EmailResult => ({
    kind: 'failed',
    message: describeVerificationError(intl, code),
  });

  /** Whether the viewer has a code that should still be valid. */
  const hasRecentCode = async () => isWithin(CODE_LIFETIME_MS, await whenStorageSettled(sentAt));

  async function sendCode(): Promise<EmailResult> {
    const result = await sending.request(async () => {
      const variables = { input: { userID } };
      const { data } = await client.mutate({ mutation: REGENERATE_VERIFICATION_CODE_MUTATION, variables });
      return data?.regenerateVerificationCode;
    });
    if (result.kind !== 'ok') return result.kind === 'busy' ? result : failure(result.code);
    if (emailAlreadyVerified(result.payload)) return { kind: 'already-verified' };
    if (!verificationCodeResent(result.payload)) return failure();
    setStorageValue(sentAt, clock().now());
    return { kind: 'ok' };
  }

  async function submitCode(code: string): Promise<EmailResult> {
    const result = await submitting.request(async () => {
      const variables = { input: { userID, code } };
      const { data } = await client.mutate({ mutation: VALIDATE_VERIFICATION_CODE_MUTATION, variables });
      return data?.validateVerificationCode;
    });
    // The sheet then sends another code when it opens again.
    if (result.kind === 'failed' && result.code === 'CODE_EXPIRED') removeStorageValue(sentAt);
    if (result.kind !== 'ok') return result.kind === 'busy' ? result : failure(result.code);
    if (!emailCodeVerified(result.payload)) return failure('INCORRECT_CODE');
    removeStorageValue(sentAt);
    return { kind: 'ok' };
  }

  return {
    hasRecentCode,
    sendCode,
    submitCode,
    isSending: sending.isPending,
    isSubmitting: submitting.isPending,
  };
}
