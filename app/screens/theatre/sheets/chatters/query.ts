/*
 * Requests the logins of a channel's chatters by role and their total count, plus facts about the
 * channel and its stream.
 */
import { type DocumentType, graphql } from '#app/graphql';

export const COMMUNITY_CHATTERS_QUERY = graphql(`
  query CommunityTab($login: String!) {
    user(login: $login) {
      id
      channel {
        id
        name
        chatters {
          broadcasters { login }
          chatbots { login }
          moderators { login }
          vips { login }
          staff { login }
          viewers { login }
          count
        }
      }
      subscriptionProducts { id self { canGiftInChannel } }
      isPartner
      stream { id title game { id name } }
    }
  }
`);

/**
 * Derived from the query, so code that reads the answer is checked against the fields requested
 * above.
 */
export type ChattersAnswer = DocumentType<typeof COMMUNITY_CHATTERS_QUERY>;
