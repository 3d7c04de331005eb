import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { formatDisplayNameWithLogin } from '#web/platform';

const NAME_BY_LOGIN_QUERY = graphql(`
  query PortalDisplayNameByLogin($login: String!) {
    user(login: $login) {
      id
      displayName
    }
  }
`);

const NAME_BY_ID_QUERY = graphql(`
  query PortalDisplayNameByUserID($userID: ID!) {
    user(id: $userID) {
      id
      login
      displayName
    }
  }
`);

/** The name to show for a login; the login itself until the query has answered. */
export function useDisplayNameByLogin(login: string): string {
  const { data } = useQuery(NAME_BY_LOGIN_QUERY, { variables: { login } });
  return formatDisplayNameWithLogin(login, data?.user?.displayName, true);
}

/** The name to show for a user id; undefined until the query has answered. */
export function useDisplayNameByUserID(userID: string | null | undefined): string | undefined {
  const { data } = useQuery(NAME_BY_ID_QUERY, { variables: { userID: userID ?? '' }, skip: !userID });
  const user = userID ? data?.user : undefined;
  return user?.login ? formatDisplayNameWithLogin(user.login, user.displayName, true) : undefined;
}
