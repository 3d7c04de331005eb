/*
 * Holds the mutations that pin a message, take a pin down and change a pin's duration, and maps
 * the code of a refusal to the error key that the card's actions return. The payloads select ids
 * and an error code only, so other fields of a pin, such as its end, have to come from a query.
 */
import { graphql } from '#app/graphql';

/**
 * The outer `id` is the pin's, which the other two mutations take; the inner one is the message's.
 */
export const PIN_CHAT_MESSAGE_MUTATION = graphql(`
  mutation PinChatMessage($input: PinChatMessageInput!) {
    pinChatMessage(input: $input) {
      pinnedChatMessage {
        id
        pinnedMessage {
          id
        }
      }
      error {
        code
      }
    }
  }
`);

export const UNPIN_CHAT_MESSAGE_MUTATION = graphql(`
  mutation UnpinChatMessage($input: UnpinChatMessageInput!) {
    unpinChatMessage(input: $input) {
      unpinnedChatMessage {
        id
        pinnedMessage {
          id
        }
      }
      error {
        code
      }
    }
  }
`);

export const UPDATE_PINNED_CHAT_MESSAGE_MUTATION = graphql(`
  mutation UpdatePinnedChatMessage($input: UpdatePinnedChatMessageInput!) {
    updatePinnedChatMessage(input: $input) {
      updatedChatMessage {
        id
        pinnedMessage {
          id
        }
      }
      error {
        code
      }
    }
  }
`);

/** Why an action on a pin failed; empty for success. */
export type PinnedChatError = '' | 'forbidden' | 'rate_limited' | 'internal';

/** The error key of a refusal. An unknown code is a failure too. */
export function pinnedChatErrorFromCode(code: string | null | undefined): Exclude<PinnedChatError, ''> {
  // A missing code, as after a failed request, also becomes 'internal'.
  if (code === 'FORBIDDEN') return 'forbidden';
  return code === 'RATE_LIMITED' ? 'rate_limited' : 'internal';
}
