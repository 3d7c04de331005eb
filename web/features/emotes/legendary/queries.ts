import { type DocumentType, graphql } from '#app/graphql';

export const LEGENDARY_EMOTE_SEASON_QUERY = graphql(`
  query LegendaryEmoteSeason($channelID: ID) {
    legendaryEmoteSeason(channelID: $channelID) {
      id
      campaign {
        id
        name
        imageURL
      }
      emotePool {
        tier
        isOwned
        emote {
          id
          token
        }
      }
      userProgress {
        chestInventory {
          chestType
          unopenedCount
        }
      }
    }
  }
`);

export type LegendarySeason = NonNullable<
  DocumentType<typeof LEGENDARY_EMOTE_SEASON_QUERY>['legendaryEmoteSeason']
>;
