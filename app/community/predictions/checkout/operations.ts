import { graphql } from '#app/graphql';

export const MAKE_PREDICTION_MUTATION = graphql(`
  mutation MakePrediction($input: MakePredictionInput!) {
    makePrediction(input: $input) {
      error { code }
    }
  }
`);

export const ACCEPT_PREDICTION_TERMS_MUTATION = graphql(`
  mutation AcceptPredictionTerms($input: UpdateUserPredictionSettingsInput!) {
    updateUserPredictionSettings(input: $input) {
      error { code }
      settings { hasAcceptedTOS isTemporaryChatBadgeEnabled }
    }
  }
`);

export const USER_PREDICTION_EVENT_RESTRICTION_QUERY = graphql(`
  query UserPredictionEventRestriction($eventID: ID!) {
    predictionEvent(id: $eventID) {
      id
      self { restriction }
    }
  }
`);

export const PREDICTION_EVENT_QUERY = graphql(`
  query PredictionEvent($eventID: ID!) {
    predictionEvent(id: $eventID) { id ...PredictionSnapshot }
  }
`);

/** Whether a viewer with this restriction may predict only without points. */
export const isSpectatorRestriction = (restriction: string | null | undefined): boolean =>
  restriction === 'REGION_LOCKED' || restriction === 'CATEGORY_REGION_LOCKED';
