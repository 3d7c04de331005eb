import type { ApolloClient } from '@apollo/client';
import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';

export const CHAT_COMMAND_USER_QUERY = graphql(`
  query ChatCommand_UserByLogin($login: String!) {
    user(login: $login) {
      id
      login
      displayName
    }
  }
`);

export const { noSuchUser } = defineMessages({
  noSuchUser: { id: 'ChatCommand.noSuchUser', defaultMessage: 'No user matching that login.' },
});

/** Null when there is no such user, or the request fails. */
export const resolveChatUser = (client: ApolloClient, login: string) =>
  client.query({ query: CHAT_COMMAND_USER_QUERY, variables: { login } }).then(
    ({ data }) => data?.user ?? null,
    () => null,
  );

export const resolveChatUserId = async (client: ApolloClient, login: string): Promise<string | null> =>
  (await resolveChatUser(client, login))?.id ?? null;
