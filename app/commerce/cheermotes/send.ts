import { graphql } from '#app/graphql';

/** Selects the viewer's balance, so that the cache follows the charge. */
export const SEND_CHEER_MUTATION = graphql(`
  mutation ChatInput_SendCheer($input: SendCheerInput!) {
    sendCheer(input: $input) {
      id
      currentUser { id zibsBalance }
      validationError {
        code
        message
        messageContent {
          text
          fragments {
            text
            content {
              ... on VodeDer { topics { type weight } }
              ... on CheermoteToken { zibsAmount prefix tier }
              ... on Emote { emoteID: id setID token }
              ... on User { id login displayName }
            }
          }
        }
      }
    }
  }
`);

/** What a cheering surface hands to `sendCheer`. */
export interface CheerRequest {
  /** The chat message, with its cheermotes. */
  content: string;
  zibs: number;
  /** For analytics: the typed message, or the prefix of a quick cheer. */
  cheermote: string;
  quickCheer?: { type: 'single' | 'multi' | 'quick_with_message'; tapAmounts: readonly number[] };
  subsOnlyMode?: boolean;
  onCheerSuccess?(): void;
}

interface SendCheerFields {
  /** The transaction id. */
  id: string;
  targetID: string;
  zibs: number;
  content: string;
  roomID?: string;
  pinCheer?: boolean;
}

export const buildSendCheerInput = ({ roomID, pinCheer, ...cheer }: SendCheerFields) => ({
  ...cheer,
  isVodeDerEnabled: true,
  shouldCheerAnyway: true,
  ...(roomID && { roomID }),
  ...(pinCheer && { pinCheer }),
});
