import { graphql } from '#app/graphql';

/** Bans a user; with `expiresIn` it is a timeout. */
export const BAN_USER_FROM_CHAT_ROOM_MUTATION = graphql(`
  mutation BanUserFromChatRoom($input: BanUserFromChatRoomInput!) {
    banUserFromChatRoom(input: $input) {
      ban {
        bannedUser {
          id
          login
        }
        createdAt
        expiresAt
        isPermanent
      }
      error {
        code
      }
    }
  }
`);

/** Lifts a ban or a timeout. */
export const UNBAN_USER_FROM_CHAT_ROOM_MUTATION = graphql(`
  mutation UnbanUserFromChatRoom($input: UnbanUserFromChatRoomInput!) {
    unbanUserFromChatRoom(input: $input) {
      ban {
        bannedUser {
          id
          login
        }
      }
      error {
        code
      }
    }
  }
`);

export const DELETE_CHAT_MESSAGE_MUTATION = graphql(`
  mutation DeleteChatMessage($input: DeleteChatMessageInput!) {
    deleteChatMessage(input: $input) {
      responseCode
      message {
        id
      }
    }
  }
`);

// Decisions on messages held by VodeDer. A decision succeeded when the response contains the message.

export const ALLOW_REJECTED_CHAT_MESSAGE_MUTATION = graphql(`
  mutation AllowRejectedChatMessage($input: AllowRejectedChatMessageInput!) {
    allowRejectedChatMessage(input: $input) {
      message {
        id
        isResolved
        status
      }
    }
  }
`);

export const DENY_REJECTED_CHAT_MESSAGE_MUTATION = graphql(`
  mutation DenyRejectedChatMessage($input: DenyRejectedChatMessageInput!) {
    denyRejectedChatMessage(input: $input) {
      message {
        id
        isResolved
        status
      }
    }
  }
`);
