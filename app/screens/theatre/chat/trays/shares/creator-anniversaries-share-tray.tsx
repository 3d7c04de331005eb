import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { CoreImage, defineMessages } from '#app/components';
import type { MessageTray } from '#app/theatre-session';
import { ShareTray } from './share-tray';

const messages = defineMessages({
  title: { id: 'CreatorAnniversaries.shareTrayTitle', defaultMessage: 'Share the love in Chat' },
});

const styles = StyleSheet.create({ icon: { width: 24, height: 24 } });

function CreatorAnniversariesShareTray({ iconUrl }: { iconUrl?: string }) {
  const title = useIntl().formatMessage(messages.title);
  const icon = iconUrl ? <CoreImage src={iconUrl} alt="" resizeMode="contain" style={styles.icon} /> : null;
  return <ShareTray title={title} icon={icon} testID="creator-anniversaries-share-tray" />;
}

interface CreatorAnniversariesShare {
  chatMessage: string;
  iconUrl?: string;
  onSent(text: string): void;
  onDismiss(): void;
}

/** The share of a creator's celebration: a prepared text that goes out as an ordinary chat message. */
export const createCreatorAnniversariesShare = (share: CreatorAnniversariesShare): MessageTray => ({
  kind: 'share',
  content: <CreatorAnniversariesShareTray iconUrl={share.iconUrl} />,
  preparedText: share.chatMessage,
  onDismiss: share.onDismiss,
  async onSend(text, sendToChat) {
    const isSent = await sendToChat(text.trim());
    if (isSent) share.onSent(text);
    return isSent;
  },
});
