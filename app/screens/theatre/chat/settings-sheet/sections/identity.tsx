import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  defineMessages,
  IconAccount,
  Layout,
  LoadingSpinner,
  loadFailureMessages,
  PageLoadFailure,
} from '#app/components';
import { useChannel } from '#app/theatre-session';
import { ChatIdentityPage, ChatIdentityPreview } from '../../identity';
import { useChatInputData } from '../../input-data';
import { useChatSettingsSheet } from '../context';
import { LinkRow, SettingsSection } from '../rows';

const messages = defineMessages({
  heading: { id: 'ChatIdentity.heading', defaultMessage: 'Profile' },
  title: { id: 'ChatIdentity.title', defaultMessage: 'Chat identity' },
});

const TEST_ID = 'chat-settings-identity';

function IdentityPage() {
  const { formatMessage } = useIntl();
  const { openNimboTray } = useChatSettingsSheet();
  const { identity, hasFailed, retry } = useChatInputData((data) => ({
    identity: data.chatIdentity,
    hasFailed: data.chatIdentityError,
    retry: data.refetchChatIdentity,
  }));
  if (identity) return <ChatIdentityPage identity={identity} onUnlockNimbo={openNimboTray} />;
  if (!hasFailed) return <LoadingSpinner />;
  return (
    <PageLoadFailure
      text={formatMessage(loadFailureMessages.page)}
      onRetry={retry}
      testID={`${TEST_ID}-failure`}
    />
  );
}

export function IdentitySection() {
  const { formatMessage } = useIntl();
  const { openPage } = useChatSettingsSheet();
  const { viewer } = useChannel();
  const { identity, refetch } = useChatInputData((data) => ({
    identity: data.chatIdentity,
    refetch: data.refetchChatIdentity,
  }));
  // The viewer's badges here also depend on what they do elsewhere: a global badge is chosen in any channel.
  useEffect(() => {
    if (viewer.isLoggedIn) refetch();
  }, [viewer.isLoggedIn, refetch]);
  if (!viewer.isLoggedIn) return null;
  return (
    <SettingsSection heading={formatMessage(messages.heading)}>
      <LinkRow
        icon={IconAccount}
        label={formatMessage(messages.title)}
        valueNode={
          identity && (
            <Layout maxWidth={160}>
              <ChatIdentityPreview {...identity} />
            </Layout>
          )
        }
        onPress={() => openPage({ title: messages.title, Body: IdentityPage })}
        testID={TEST_ID}
      />
    </SettingsSection>
  );
}
