import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { AuthoredText, AuthorLabelPart, MessageBody, reconstructBody } from '#app/chat-lines';
import { CoreText, defineMessages } from '#app/components';
import { type DocumentType, graphql } from '#app/graphql';
import type { ViewerId } from '#app/platform';
import { QuoteBox } from './parts';

export const UNBAN_REQUEST_RECENT_MESSAGES_QUERY = graphql(`
  query UnbanRequestRecentMessages($channelID: ID!, $targetID: ID!) {
    viewerCardModLogs(channelID: $channelID, targetID: $targetID) {
      messages(first: 5, excludeModActions: true) {
        __typename
        ... on ViewerCardModLogsMessagesError {
          code
        }
        ... on ViewerCardModLogsMessagesConnection {
          edges {
            node {
              __typename
              ... on ViewerCardModLogsChatMessage {
                id
                sender {
                  id
                  login
                  displayName
                  chatColor
                }
                content {
                  text
                  fragments {
                    text
                    content {
                      __typename
                      ... on Emote {
                        emoteID: id
                      }
                    }
                  }
                }
              }
            }
          }
        }
      }
    }
  }
`);

const messages = defineMessages({
  label: { id: 'UnbanRequest.recentMessages', defaultMessage: 'Your recent messages' },
});

/** The viewer's last messages, the oldest first. */
export function selectRecentMessages(
  answer: DocumentType<typeof UNBAN_REQUEST_RECENT_MESSAGES_QUERY> | undefined,
) {
  const found = answer?.viewerCardModLogs?.messages;
  if (found?.__typename !== 'ViewerCardModLogsMessagesConnection') return [];
  return (found.edges ?? [])
    .flatMap(({ node }) => (node?.__typename === 'ViewerCardModLogsChatMessage' ? node : []))
    .map(({ id, sender, content }) => ({
      id,
      displayName: sender?.displayName ?? '',
      login: sender?.login ?? '',
      chatColor: sender?.chatColor ?? undefined,
      ...reconstructBody(content),
    }))
    .reverse();
}

interface RecentMessagesProps {
  channelID: string;
  currentUserID: ViewerId;
  testID: string;
}

export function UnbanRequestRecentMessages({ channelID, currentUserID, testID }: RecentMessagesProps) {
  const { formatMessage } = useIntl();
  const { data } = useQuery(UNBAN_REQUEST_RECENT_MESSAGES_QUERY, {
    variables: { channelID, targetID: currentUserID ?? '' },
    fetchPolicy: 'cache-first',
    skip: !channelID || !currentUserID,
  });
  const recent = selectRecentMessages(data);
  if (recent.length === 0) return null;
  return (
    <QuoteBox label={formatMessage(messages.label)} testID={`${testID}-recent-messages`}>
      {recent.map(({ id, displayName, login, chatColor, body, emotes }) => (
        <CoreText key={id} testID={`${testID}-recent-message-${id}`}>
          <AuthoredText
            author={<AuthorLabelPart displayName={displayName} login={login} color={chatColor} />}
          >
            <MessageBody body={body} emotes={emotes} />
          </AuthoredText>
        </CoreText>
      ))}
    </QuoteBox>
  );
}
