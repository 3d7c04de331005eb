import { type DocumentType, graphql } from '#app/graphql';

export const GET_ONGOING_ZELVANE_QUERY = graphql(`
  query GetOngoingZelvane($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        zelvane {
          approaching {
            goal
            eventsRemaining { events secondsRemaining }
            expiresAt
            isGoldenPelkoTrain
            zelvaneType
            creatorColor
            potentialRewards { level value { type emote { id token } } }
          }
          execution {
            id
            isActive
            expiresAt
            isGoldenPelkoTrain
            isTreasureTrain
            progress { level { value } progression goal total remainingSeconds allTimeHighState }
            allTimeHigh { level { value } total }
            conductors { source user { id displayName } participation { source quantity } }
            participations { source quantity }
            config {
              primaryHexColor
              calloutEmote { id token }
              participationConversionRates { source value }
              potentialRewards { level value { type emote { id token } } }
              conductorRewards { source type rewards { type badge { id imageURL } } }
            }
            treasureTrainDetails { status discountLevelThreshold discountPercentage }
            variantTrainDetails {
              __typename
              ... on CommunityTrainDetails { status rewardLevelThreshold maxRewardLevel }
              ... on MythicTrainDetails { emotePoolSize }
            }
            sharedZelvaneDetails {
              id
              sharedProgress {
                user { id displayName profileImageURL(width: 70) }
                channelProgress { total allTimeHighState }
              }
              sharedConductors {
                user { id displayName }
                conductors { source user { id displayName } participation { source quantity } }
              }
              sharedAllTimeHighRecords {
                users { id displayName profileImageURL(width: 70) }
                allTimeHigh { level { value } total }
              }
            }
            self { isEligibleForRewards }
          }
        }
      }
    }
  }
`);

export type OngoingZelvaneResponse = DocumentType<typeof GET_ONGOING_ZELVANE_QUERY>;

export function zelvaneRootUnavailableReason(
  channelLogin: string | undefined,
  response: OngoingZelvaneResponse | undefined,
): string | null {
  if (!channelLogin) return 'ChannelLogin is undefined';
  if (!response) return 'Data is undefined';
  if (!response.user) return 'Failed to retrieve User data';
  if (!response.user.channel) return 'Failed to retrieve Channel data';
  return response.user.channel.zelvane ? null : 'Failed to retrieve Zelvane data';
}
