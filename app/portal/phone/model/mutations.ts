/*
 * Holds the GraphQL operations of phone verification and the reading of their results. Both
 * mutations pass through one test of success, and the confirmation can follow a failure with a
 * query for the state of the number.
 */
import type { ApolloClient } from '@apollo/client';
import { type DocumentType, graphql } from '#app/graphql';
import { noop } from '#app/platform';

/** Submits a number and has a code sent to it. */
export const UPDATE_PHONE_NUMBER_MUTATION = graphql(`
  mutation UpdatePhoneNumber($input: UpdatePhoneNumberInput!) {
    updatePhoneNumber(input: $input) {
      error {
        code
        externalCode
        message
      }
    }
  }
`);

export const UPDATE_PHONE_NUMBER_CONFIRMATION_MUTATION = graphql(`
  mutation UpdatePhoneNumberConfirmation($input: UpdatePhoneNumberConfirmationInput!) {
    updatePhoneNumberConfirmation(input: $input) {
      error {
        code
        externalCode
        message
      }
    }
  }
`);

const PHONE_VERIFIED_QUERY = graphql(`
  query IsPhoneNumberVerified {
    currentUser {
      id
      isPhoneNumberVerified
    }
  }
`);

type Sent = DocumentType<typeof UPDATE_PHONE_NUMBER_MUTATION>;
type Confirmed = DocumentType<typeof UPDATE_PHONE_NUMBER_CONFIRMATION_MUTATION>;

/**
 * Derived from the mutation's result, with null removed from the payload and from its error, so it
 * follows the schema.
 */
export type PhoneNumberErrorCode = NonNullable<NonNullable<Sent['updatePhoneNumber']>['error']>['code'];

/**
 * A missing payload is a failure too: `{ error: null }` succeeds, but null and undefined don't.
 */
const succeeded = (payload: { error?: unknown } | null | undefined) => Boolean(payload && !payload.error);

export const phoneNumberOtpSent = (data: Sent | null | undefined): boolean =>
  succeeded(data?.updatePhoneNumber);

const phoneNumberConfirmed = (data: Confirmed | null | undefined): boolean =>
  succeeded(data?.updatePhoneNumberConfirmation);

/**
 * Submits a code. The service takes it once, and its response may get lost. So after a failure, a verified number counts
 * as confirmed, unless the viewer had one before (`wasVerified`).
 */
export async function confirmPhoneNumber(client: ApolloClient, code: string, wasVerified = false) {
  const mutation = UPDATE_PHONE_NUMBER_CONFIRMATION_MUTATION;
  // This promise is awaited twice: first with its rejection swallowed, so the query can still run,
  // and at the end without that, so the caller gets the rejection.
  const response = client.mutate({ mutation, variables: { input: { code } } });
  const isConfirmed = phoneNumberConfirmed((await response.catch(noop))?.data);
  if (!isConfirmed && !wasVerified) {
    // Skips the cache, which could hold an answer from before the confirmation. A failed read
    // counts as not verified.
    const read = await client.query({ query: PHONE_VERIFIED_QUERY, fetchPolicy: 'no-cache' }).catch(noop);
    if (read?.data?.currentUser?.isPhoneNumberVerified) return { error: null };
  }
  return (await response).data?.updatePhoneNumberConfirmation;
}
