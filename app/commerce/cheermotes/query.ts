import { type DocumentType, graphql } from '#app/graphql';

graphql(`
  fragment CheermoteGroup on CheermoteGroup {
    templateURL
    nodes {
      id
      prefix
      type
      tiers {
        id
        zibs
        color
        canShowInZibsCard
        images {
          id
          url
        }
      }
    }
  }
`);

/** The cheermotes of a channel and of everybody, and what the viewer can cheer with. */
export const CHAT_CHEERMOTES_QUERY = graphql(`
  query ChatCheermotes($channelLogin: String!) {
    cheerConfig {
      groups {
        ...CheermoteGroup
      }
      displayConfig {
        types {
          animation
          extension
        }
        order
        colors {
          zibs
          color
        }
      }
    }
    channel(name: $channelLogin) {
      id
      cheer {
        id
        settings {
          id
          cheerMinimumZibs
          emoteMinimumZibs
        }
        cheerGroups {
          ...CheermoteGroup
        }
      }
    }
    currentUser {
      id
      zibsBalance
    }
  }
`);

type Answer = DocumentType<typeof CHAT_CHEERMOTES_QUERY>;
export type CheerConfig = NonNullable<Answer['cheerConfig']>;
export type ChannelCheer = Pick<NonNullable<NonNullable<Answer['channel']>['cheer']>, 'cheerGroups'>;
type CheermoteNode = NonNullable<NonNullable<CheerConfig['groups']>[number]['nodes']>[number];
export type CheermoteTierNode = NonNullable<CheermoteNode['tiers']>[number];
