import { graphql } from '#app/graphql';

/** Resolves a login. Finds banned and suspended users too. */
export const CHAT_USER_ID_QUERY = graphql(`
  query ChatUserID($login: String!) {
    user(login: $login, lookupType: ALL) {
      id
    }
  }
`);

/** Reads somebody's login, for the mutations that take one. */
export const CHAT_USER_LOGIN_QUERY = graphql(`
  query ChatUserLogin($id: ID!) {
    user(id: $id, lookupType: ALL) {
      id
      login
    }
  }
`);
