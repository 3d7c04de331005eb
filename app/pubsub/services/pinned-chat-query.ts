import { graphql } from '#app/graphql';

/** A channel's current moderator pin. */
export const GET_PINNED_CHAT_QUERY = graphql(`
  query GetPinnedChat($channelID: ID!) {
    channel(id: $channelID) {
      id
      pinnedChatMessages(first: 1, messageType: MOD) {
        edges {
          node {
            id
            type
            startsAt
            updatedAt
            endsAt
            pinnedMessage {
              id
              content {
                text
                fragments {
                  text
                  content {
                    __typename
                    ... on Emote {
                      emoteID: id
                    }
                    ... on User {
                      userID: id
                      login
                    }
                    ... on CheermoteToken {
                      zibsAmount
                      prefix
                      tier
                    }
                  }
                }
              }
              parentMessage {
                ...PinnedChatParent
              }
              threadParentMessage {
                ...PinnedChatParent
              }
              sentAt
              sender {
                id
                login
                displayName
                chatColor
                displayBadges(channelID: $channelID) {
                  id
                  setID
                  version
                }
              }
            }
            pinnedBy {
              id
              login
              displayName
            }
          }
        }
      }
    }
  }

  fragment PinnedChatParent on ChatMessage {
    id
    content {
      text
    }
    sender {
      id
      login
      displayName
    }
  }
`);
