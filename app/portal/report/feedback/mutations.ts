import { graphql } from '#app/graphql';

export const MWEB_REPORT_FEED_INTERACTIONS_MUTATION = graphql(`
  mutation MwebVerticalFeed_ReportFeedInteractions($input: ReportFeedInteractionsInput!) {
    reportFeedInteractions(input: $input) {
      id
      session {
        id
      }
      interactions {
        id
      }
      isFetchNeeded
      error
    }
  }
`);

/** Tells the service that the viewer isn't interested in a channel or a category. */
export const ADD_RECOMMENDATION_FEEDBACK_MUTATION = graphql(`
  mutation AddRecommendationFeedback($input: AddRecommendationFeedbackInput!) {
    addRecommendationFeedback(input: $input) {
      recommendationFeedback {
        id
      }
    }
  }
`);
