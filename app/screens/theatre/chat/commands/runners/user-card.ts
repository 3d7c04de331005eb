import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { noSuchUser, resolveChatUserId } from './user-lookup';

export function useUserCardCommand({ openViewerCard }: { openViewerCard(login: string): void }) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  async function handleUserCard(login: string): Promise<string | null> {
    if (!(await resolveChatUserId(client, login))) return formatMessage(noSuchUser);
    openViewerCard(login);
    return null;
  }
  return { handleUserCard };
}
