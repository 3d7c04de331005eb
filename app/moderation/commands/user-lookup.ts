import { CHAT_USER_ID_QUERY } from '../operations';
import type { ModerationContext } from './context';

interface Lookup {
  login: string;
  /** Names the caller in error reports. */
  label: string;
  /** The notice when there is no such user, or the lookup fails. */
  notFound: string;
}

/** Resolves a login for the mutations that take a user id. */
export function withUserID(
  context: ModerationContext,
  { login, label, notFound }: Lookup,
  onFound: (userID: string) => void,
): void {
  context.graphqlClient
    .query({ query: CHAT_USER_ID_QUERY, variables: { login } })
    .then(
      ({ data }) => (data?.user?.id ? onFound(data.user.id) : context.surfaceInfo(notFound)),
      (error) => {
        context.reportError(error, label);
        context.surfaceInfo(notFound);
      },
    )
    .catch((error) => context.reportError(error, label));
}
