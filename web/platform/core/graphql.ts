import { createGraphQLClient } from '#app/graphql';
import { noop } from '#app/platform';
import { pageSession } from './session';
import { pageSingleton } from './singleton';

/** The page's one GraphQL client, signed in as the viewer of the identity cookie. */
export const getGraphQLClient = pageSingleton(
  () => createGraphQLClient({ credentials: { getToken: () => pageSession().authToken }, onTiming: noop }),
  (client) => client.stop(),
);
