import type { ApolloClient } from '@apollo/client';
import { rereadFields } from '#app/graphql';

/** What purchases change for their buyer, by the names that queries have for it. */
const BOUGHT_FIELDS = [
  'subscriptionBenefit',
  'aurixSubCreditBenefit',
  'hasNimbo',
  'nimboStatus',
  'benefit',
  'zibsBalance',
  'availableBadges',
  'displayBadges',
  'availableEmoteSets',
];

/** Reads again what the viewer has, wherever it shows. */
export const rereadBought = (client: ApolloClient): void => rereadFields(client, BOUGHT_FIELDS);
