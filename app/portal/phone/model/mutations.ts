import { type DocumentType, graphql } from '#app/graphql';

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

type Sent = DocumentType<typeof UPDATE_PHONE_NUMBER_MUTATION>;
type Confirmed = DocumentType<typeof UPDATE_PHONE_NUMBER_CONFIRMATION_MUTATION>;

export type PhoneNumberErrorCode = NonNullable<NonNullable<Sent['updatePhoneNumber']>['error']>['code'];

const succeeded = (payload: { error?: unknown } | null | undefined) => Boolean(payload && !payload.error);

export const phoneNumberOtpSent = (data: Sent | null | undefined): boolean =>
  succeeded(data?.updatePhoneNumber);

export const phoneNumberConfirmed = (data: Confirmed | null | undefined): boolean =>
  succeeded(data?.updatePhoneNumberConfirmation);
