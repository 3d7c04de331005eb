import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import type { VodeDerLine } from '#app/chat';
import type { ChatLineHost } from '#app/chat-lines';
import { defineMessages, useSnackbar } from '#app/components';
import {
  ALLOW_REJECTED_CHAT_MESSAGE_MUTATION,
  DENY_REJECTED_CHAT_MESSAGE_MUTATION,
  ModerationActionSource,
  moderationUserType,
} from '#app/moderation/operations';
import { useLatestRef, usePlatformOrNull } from '#app/platform';

const messages = defineMessages({
  allow: { id: 'HeldMessage.notAllowed', defaultMessage: 'Unable to allow this message.' },
  deny: { id: 'HeldMessage.notDenied', defaultMessage: 'Unable to deny this message.' },
});

interface HeldMessagesInput {
  channelLogin: string;
  channelId: string | null | undefined;
  viewerID: string | null | undefined;
}

/** A moderator's decisions on what VodeDer holds back. */
export function useHeldMessages(
  input: HeldMessagesInput,
): Required<Pick<ChatLineHost, 'allowHeldMessage' | 'denyHeldMessage'>> {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const analytics = usePlatformOrNull()?.analytics;
  const latest = useLatestRef({ ...input, analytics, addSnackbar, formatMessage });
  return useMemo(() => {
    function trackDecision(action: string, { caughtMessageId, user, senderUserId }: VodeDerLine): void {
      const { channelLogin, channelId, viewerID, analytics } = latest.current;
      analytics?.track('client_chat_moderation', {
        action,
        channel: channelLogin,
        channel_id: channelId ?? '',
        ...(senderUserId && { target_user_id: senderUserId }),
        target_login: user,
        user_type: moderationUserType(channelId, viewerID),
        mod_status: 'mod',
        type: 'login',
        source: ModerationActionSource.VodederCaughtMessage,
        msg_id: caughtMessageId,
      });
    }
    const decide =
      (action: 'allow' | 'deny', send: (id: string) => Promise<unknown>) =>
      async (line: VodeDerLine, done: (isTaken: boolean) => void) => {
        trackDecision(action, line);
        // A decision succeeded when the response contains the message.
        const isTaken = Boolean(await send(line.caughtMessageId).catch(() => null));
        const { addSnackbar, formatMessage } = latest.current;
        if (!isTaken) {
          addSnackbar({
            message: formatMessage(messages[action]),
            type: 'error',
            fullWidth: true,
            duration: 5000,
          });
        }
        done(isTaken);
      };
    return {
      allowHeldMessage: decide('allow', async (id) => {
        const variables = { input: { id } };
        const { data } = await client.mutate({ mutation: ALLOW_REJECTED_CHAT_MESSAGE_MUTATION, variables });
        return data?.allowRejectedChatMessage?.message;
      }),
      denyHeldMessage: decide('deny', async (id) => {
        const variables = { input: { id } };
        const { data } = await client.mutate({ mutation: DENY_REJECTED_CHAT_MESSAGE_MUTATION, variables });
        return data?.denyRejectedChatMessage?.message;
      }),
    };
  }, [client, latest]);
}
