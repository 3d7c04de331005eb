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
import { ChatIdentityPage, ChatIdentityPreview, useChatIdentity } from '../../identity';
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
  const { identity, hasFailed, retry } = useChatIdentity();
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
  const { identity } = useChatIdentity();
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
