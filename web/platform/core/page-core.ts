import type { ApolloClient } from '@apollo/client';
import { setTracingTransactionName } from './crash-reports';
import { getGraphQLClient } from './graphql';
import { pageLogger } from './logger';
import { pageStore } from './store';
import { pageTracking } from './tracking';

/** The page's services in one object, for code outside components. */
export const pageCore = {
  tracking: pageTracking,
  logger: pageLogger,
  get graphql(): ApolloClient {
    return getGraphQLClient();
  },
  intl: { getLanguageCode: (): string => pageStore.getState().languageCode },
  sentry: { setTracingTransactionName },
  store: { getState: pageStore.getState },
};
