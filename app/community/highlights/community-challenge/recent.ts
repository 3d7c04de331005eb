import { type DocumentType, graphql } from '#app/graphql';
import { clock, toPhoneTime } from '#app/platform';

const CHALLENGE_START_BUFFER_MINUTES = 5;

export const COMMUNITY_CHALLENGE_GOALS_QUERY = graphql(`
  query CommunityChallengeGoals($channelID: ID!) {
    channel(id: $channelID) {
      id
      communityPointsSettings {
        goals {
          id
          title
          description
          status
          type
          amountNeeded
          pointsContributed
          startedAt
        }
      }
    }
  }
`);

/** The challenges that are still news to a viewer who has just arrived. */
export const selectRecentlyStartedChallenges = (
  data: DocumentType<typeof COMMUNITY_CHALLENGE_GOALS_QUERY> | undefined,
  now = clock().now(),
) =>
  (data?.channel?.communityPointsSettings?.goals ?? []).flatMap((goal) => {
    const minutes = Math.ceil((now - toPhoneTime(Date.parse(goal?.startedAt ?? ''))) / 60_000);
    return goal?.status === 'STARTED' && minutes <= CHALLENGE_START_BUFFER_MINUTES ? [goal] : [];
  });
