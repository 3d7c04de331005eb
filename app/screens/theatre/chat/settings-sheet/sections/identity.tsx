import { useIntl } from 'react-intl';
import { defineMessages, IconAccount, Layout } from '#app/components';
import { ChatIdentityPage, ChatIdentityPreview } from '../../identity';
import { useChatInputData } from '../../input-data';
import { useChatSettingsSheet } from '../context';
import { LinkRow, SettingsSection } from '../rows';

const messages = defineMessages({
  heading: { id: 'ChatIdentity.heading', defaultMessage: 'Profile' },
  title: { id: 'ChatIdentity.title', defaultMessage: 'Chat identity' },
});

const useIdentity = () => useChatInputData((data) => data.chatIdentity);

function IdentityPage() {
  const identity = useIdentity();
  const { openNimboTray } = useChatSettingsSheet();
  return identity && <ChatIdentityPage identity={identity} onUnlockNimbo={openNimboTray} />;
}

export function IdentitySection() {
  const { formatMessage } = useIntl();
  const { openPage } = useChatSettingsSheet();
  const identity = useIdentity();
  if (!identity) return null;
  return (
    <SettingsSection heading={formatMessage(messages.heading)}>
      <LinkRow
        icon={IconAccount}
        label={formatMessage(messages.title)}
        valueNode={
          <Layout maxWidth={160}>
            <ChatIdentityPreview {...identity} />
          </Layout>
        }
        onPress={() => openPage({ title: messages.title, Body: IdentityPage })}
        testID="chat-settings-identity"
      />
    </SettingsSection>
  );
}
