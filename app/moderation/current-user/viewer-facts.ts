import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';

export { CURRENT_USER_QUERY, useCurrentUser } from '#app/graphql/viewer';

export const CURRENT_USER_CONTACT_QUERY = graphql(`
  query CurrentUserContact {
    currentUser {
      id
      email
    }
  }
`);

export const selectCurrentUserEmail = (
  answer: DocumentType<typeof CURRENT_USER_CONTACT_QUERY> | null | undefined,
): string | null => answer?.currentUser?.email || null;

export const CURRENT_USER_ACCOUNT_AGE_QUERY = graphql(`
  query CurrentUserAccountAge {
    currentUser {
      id
      createdAt
    }
  }
`);

/** When the viewer's account was created, as the service's timestamp. */
export function useCurrentUserCreatedAt(enabled = true): string | null {
  const { data } = useQuery(CURRENT_USER_ACCOUNT_AGE_QUERY, { skip: !enabled });
  return data?.currentUser?.createdAt ?? null;
}
