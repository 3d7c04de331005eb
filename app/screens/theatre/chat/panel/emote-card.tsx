import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import {
  ChatCardSheet,
  ChatDisplaySettingsProvider,
  EmoteCard,
  type EmoteCardData,
  emoteSheetAccessibleName,
} from '#app/chat-lines';
import {
  defineMessages,
  type HostedSheetProps,
  SNACKBAR_DURATION,
  useDeferUntilClosed,
  useSnackbar,
} from '#app/components';
import { changeFollow, followRefusal } from '#app/follow';
import { isFailure } from '#app/platform';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import { useChatDisplaySettingsValue, useOpenChatReport } from '../room';

const messages = defineMessages({
  failed: { id: 'EmoteCard.followFailed', defaultMessage: 'That did not work. Please try again.' },
});

export interface ChatEmoteCardProps extends HostedSheetProps {
  emoteID: string;
  token: string;
  messageID: string;
  authorID: string;
  openProfile(login: string): void;
}

/** The card that a tap on an emote opens. */
export function ChatEmoteCard(props: ChatEmoteCardProps) {
  const { visible, onClose: close, emoteID, token, openProfile } = props;
  const { id: channelId = '', login: channelLogin, viewer, requireLogin } = useChannel();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const client = useApolloClient();
  const { canSubscribe, canBuyNextTier, openSubscribePanelAtTier } = useTheatreSubscribe();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose: close });
  const openReport = useOpenChatReport();

  const fail = (message = intl.formatMessage(messages.failed)) =>
    addSnackbar({ message, type: 'error', fullWidth: true, duration: SNACKBAR_DURATION.long });
  const subscribe = ({ emoteChannelID, userLogin, subTierOfEmote }: EmoteCardData) =>
    deferUntilClosed(() => {
      // The panel sells only this channel's subscriptions; another channel's are on its profile.
      if (emoteChannelID === channelId) openSubscribePanelAtTier(subTierOfEmote || '1000');
      else openProfile(userLogin);
    });
  const handlers = {
    subscribe: canSubscribe ? subscribe : undefined,
    report_emote: ({ emoteChannelID, emoteChannel }: EmoteCardData) =>
      deferUntilClosed(() => {
        if (!viewer.isLoggedIn) return requireLogin();
        openReport({
          targetUserID: emoteChannelID,
          channelDisplayName: emoteChannel,
          contentType: 'EMOTE_REPORT',
          contentID: emoteID,
          channelID: channelId,
        });
      }),
    async follow({ emoteChannelID, emoteChannel }: EmoteCardData) {
      if (!viewer.isLoggedIn) return deferUntilClosed(requireLogin);
      const outcome = await changeFollow(client, emoteChannelID, true, { isOptimistic: false });
      if (isFailure(outcome)) fail(followRefusal(intl, outcome, emoteChannel));
    },
    async unfollow({ emoteChannelID }: EmoteCardData) {
      if (isFailure(await changeFollow(client, emoteChannelID, false, { isOptimistic: false }))) fail();
    },
    channel_name_click: ({ userLogin }: EmoteCardData) => deferUntilClosed(() => openProfile(userLogin)),
  };
  return (
    <ChatCardSheet
      visible={visible}
      onRequestClose={close}
      onDismissed={onClosed}
      accessibilityLabel={emoteSheetAccessibleName(intl, token)}
      testID="chat-emote-card"
    >
      <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
        <EmoteCard
          context={{
            emoteID,
            chatChannel: channelLogin,
            chatChannelID: channelId,
            referrerUserID: props.authorID,
            msgID: props.messageID,
          }}
          token={token}
          handlers={handlers}
          canBuyNextTier={canBuyNextTier}
        />
      </ChatDisplaySettingsProvider>
    </ChatCardSheet>
  );
}
