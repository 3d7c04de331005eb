import { useApolloClient } from '@apollo/client/react';
import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import {
  ChatCardSheet,
  type ChatLineProps,
  EmoteCard,
  type EmoteCardData,
  emoteSheetAccessibleName,
} from '#app/chat-lines';
import { defineMessages, SNACKBAR_DURATION, useDeferUntilClosed, useSnackbar } from '#app/components';
import { changeFollow, followRefusal } from '#app/follow';
import { isFailure } from '#app/platform';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import { useOpenChatReport } from '../room';

const messages = defineMessages({
  failed: { id: 'EmoteCard.followFailed', defaultMessage: 'That did not work. Please try again.' },
});

interface TappedEmote {
  emoteID: string;
  token: string;
  messageID: string;
  authorID: string;
}

/** The card that a tap on an emote opens. */
export function useEmoteCard() {
  const [emote, setEmote] = useState<TappedEmote | null>(null);
  const [visible, setVisible] = useState(false);
  const openEmoteCard = useCallback<NonNullable<ChatLineProps['onPressEmote']>>(
    (emoteID, token, messageID, authorID) => {
      setEmote({ emoteID, token, messageID, authorID });
      setVisible(true);
    },
    [],
  );
  const close = useCallback(() => setVisible(false), []);
  const onDismissed = useCallback(() => setEmote(null), []);
  return { openEmoteCard, emoteCard: { emote, visible, close, onDismissed } };
}

export interface ChatEmoteCardProps {
  openProfile(login: string): void;
}

export function ChatEmoteCard({
  emote,
  visible,
  close,
  onDismissed,
  openProfile,
}: ChatEmoteCardProps & ReturnType<typeof useEmoteCard>['emoteCard']) {
  const { id: channelId = '', login: channelLogin, viewer, requireLogin } = useChannel();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const client = useApolloClient();
  const { canSubscribe, openSubscribePanelAtTier } = useTheatreSubscribe();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose: close });
  const openReport = useOpenChatReport();
  if (!emote) return null;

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
          contentID: emote.emoteID,
          channelID: channelId,
        });
      }),
    async follow({ emoteChannelID, emoteChannel }: EmoteCardData) {
      if (!viewer.isLoggedIn) {
        close();
        return requireLogin();
      }
      const outcome = await changeFollow(client, emoteChannelID, true, { isOptimistic: false });
      if (isFailure(outcome)) fail(followRefusal(intl, outcome, emoteChannel));
    },
    async unfollow({ emoteChannelID }: EmoteCardData) {
      if (isFailure(await changeFollow(client, emoteChannelID, false, { isOptimistic: false }))) fail();
    },
    channel_name_click({ userLogin }: EmoteCardData) {
      close();
      openProfile(userLogin);
    },
  };
  return (
    <ChatCardSheet
      visible={visible}
      onRequestClose={close}
      onDismissed={() => {
        onDismissed();
        onClosed();
      }}
      accessibilityLabel={emoteSheetAccessibleName(intl, emote.token)}
      testID="chat-emote-card"
    >
      <EmoteCard
        context={{
          emoteID: emote.emoteID,
          chatChannel: channelLogin,
          chatChannelID: channelId,
          referrerUserID: emote.authorID,
          msgID: emote.messageID,
        }}
        token={emote.token}
        handlers={handlers}
      />
    </ChatCardSheet>
  );
}
