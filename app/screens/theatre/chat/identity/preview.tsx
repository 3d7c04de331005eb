import { AuthorLabelPart } from '#app/chat-lines';
import { Layout } from '#app/components';
import { BadgeImage } from '#app/emotes/identity';
import type { ChatIdentityRecord } from './use-chat-identity';

interface ChatIdentityPreviewProps extends Omit<ChatIdentityRecord, 'login'> {
  testID?: string;
}

/** The viewer's badges and name, as a chat line shows them. */
export const ChatIdentityPreview = ({
  displayName,
  chatColor,
  badges,
  testID = 'chat-settings-identity-preview',
}: ChatIdentityPreviewProps) => (
  <Layout flexDirection="row" alignItems="center" gap="s0050" flexShrink={1} testID={testID}>
    {badges.map((badge) => (
      <BadgeImage key={badge.id} badge={badge} size={18} testID={`${testID}-badge-${badge.setID}`} />
    ))}
    <Layout flexShrink={1} minWidth={0}>
      <AuthorLabelPart
        displayName={displayName}
        color={chatColor || undefined}
        numberOfLines={1}
        testID={`${testID}-name`}
      />
    </Layout>
  </Layout>
);
