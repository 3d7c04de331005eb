import { type DocumentType, graphql } from '#app/graphql';

export const LEGENDARY_EMOTE_SEASON_QUERY = graphql(`
  query LegendaryEmoteSeason($channelID: ID) {
    legendaryEmoteSeason(channelID: $channelID) {
      ...LegendarySeason
    }
  }
`);

export type LegendarySeason = NonNullable<
  DocumentType<typeof LEGENDARY_EMOTE_SEASON_QUERY>['legendaryEmoteSeason']
>;
