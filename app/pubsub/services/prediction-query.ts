import { type DocumentType, graphql } from '#app/graphql';

graphql(`
  fragment PredictionSnapshot on PredictionEvent {
    id title status createdAt endedAt lockedAt predictionWindowSeconds
    createdBy {
      ... on User { id displayName }
      ... on ExtensionClient { id }
    }
    outcomes {
      id title color totalPoints totalUsers
      badge { id setID imageURL(size: QUADRUPLE) }
      topPredictors { id points user { id displayName } }
    }
    winningOutcome { id }
  }
`);

graphql(`
  fragment RecentPrediction on Prediction {
    id
    event { id }
    outcome { id }
    points pointsWon isResultAcknowledged predictedAt result updatedAt
  }
`);

/** A channel's predictions and the viewer's stakes. The points image is here too: balance changes leave it alone. */
export const GET_ACTIVE_PREDICTION_QUERY = graphql(`
  query GetActivePrediction($channelID: ID!, $resolvedCount: Int = 1) {
    currentUser {
      id
      predictionsSettings { hasAcceptedTOS isTemporaryChatBadgeEnabled }
    }
    user(id: $channelID) {
      id
      channel {
        id
        predictionSettings { isEligibleForPredictions }
        communityPointsSettings { image { url url2x url4x } }
        activePredictionEvents { id ...PredictionSnapshot }
        lockedPredictionEvents { ...PredictionSnapshot }
        resolvedPredictionEvents(first: $resolvedCount) { edges { node { ...PredictionSnapshot } } }
        self {
          id
          recentPredictions { ...RecentPrediction }
        }
      }
    }
  }
`);

export type PredictionsAnswer = DocumentType<typeof GET_ACTIVE_PREDICTION_QUERY>;
export type MaybePredictionsAnswer = PredictionsAnswer | null | undefined;
export type PredictionsChannel = NonNullable<NonNullable<PredictionsAnswer['user']>['channel']>;
export type PredictionSnapshot = NonNullable<PredictionsChannel['activePredictionEvents']>[number];
export type RecentPrediction = NonNullable<
  NonNullable<PredictionsChannel['self']>['recentPredictions']
>[number];

export function getPredictionPointsImageURL(answer: MaybePredictionsAnswer): string | null {
  const image = answer?.user?.channel?.communityPointsSettings?.image;
  return image?.url2x ?? image?.url4x ?? image?.url ?? null;
}

export const toRecentPredictions = (
  list: readonly (RecentPrediction | null)[] | null | undefined,
): RecentPrediction[] => (list ?? []).filter((entry) => entry !== null);
