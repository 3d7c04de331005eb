import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import { useChannel } from '#app/theatre-session';
import { channelPointsVariables } from '../model';

const CHAT_EMOTE_UNLOCK_QUERY = graphql(`
  query ChatEmoteUnlock($channelName: String!) {
    channel(name: $channelName) {
      id
      communityPointsSettings {
        emoteVariants {
          id
          isUnlockable
          emote { id token }
          modifications {
            id
            title
            emote { id token }
            modifier { id title iconDark { url url2x url4x } iconLight { url url2x url4x } }
          }
        }
      }
    }
    currentUser { id emoteSets { id emotes { id modifiers { code } } } }
  }
`);

export type EmoteUnlockAnswer = DocumentType<typeof CHAT_EMOTE_UNLOCK_QUERY>;

/** The channel's unlockable emotes and the viewer's own. Not cached: each unlock changes the response. */
export function useEmoteUnlockQuery(skip = false) {
  const variables = channelPointsVariables(useChannel().login);
  return useQuery(CHAT_EMOTE_UNLOCK_QUERY, { variables, fetchPolicy: 'no-cache', skip });
}
