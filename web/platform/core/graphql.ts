import { createGraphQLClient } from '#app/graphql';
import { noop } from '#app/platform';
import { pageSession } from './session';
import { pageSingleton } from './singleton';

/**
 * The page's one GraphQL client, signed in as the viewer of the identity cookie. Once the service has refused that login,
 * the page goes on signed out: it then asks for a new one, where a retry would fail again.
 */
export const getGraphQLClient = pageSingleton(
  () => {
    let token = pageSession().authToken;
    const credentials = {
      getToken: () => token,
      onRefused() {
        token = null;
      },
    };
    return createGraphQLClient({ credentials, onTiming: noop });
  },
  (client) => client.stop(),
);
