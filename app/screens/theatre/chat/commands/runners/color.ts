/*
 * Changes the viewer's chat colour. A typed name is first turned into its hex value, which
 * `saveLatest` then handles as the latest value of one subject: `show` puts it in the Apollo cache
 * and `send` asks the service. The outcome becomes a notice, along with the new colour if it was
 * accepted.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { HEX_COLOR } from '#app/chat';
import { defineMessages } from '#app/components';
import { graphql, showInCache } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { getViewerIdentity, isFailure, saveLatest } from '#app/platform';
import { CHAT_COLOR_TO_HEX } from '../grammar';

export const UPDATE_CHAT_COLOR_MUTATION = graphql(`
  mutation Chat_UpdateChatColorV2($input: UpdateChatColorV2Input!) {
    updateChatColorV2(input: $input) {
      user {
        id
        chatColor
      }
      error {
        code
      }
    }
  }
`);

const messages = defineMessages({
  changed: { id: 'ColorCommand.changed', defaultMessage: 'Your color has been changed.' },
  invalid: { id: 'ColorCommand.invalid', defaultMessage: 'Invalid color specified.' },
  nimboOnly: {
    id: 'ColorCommand.nimboOnly',
    defaultMessage: 'The color is only available to users with nimbo.',
  },
  failed: { id: 'ColorCommand.failed', defaultMessage: 'Unable to change your color.' },
});

const REFUSALS = {
  INVALID_COLOR: messages.invalid,
  NIMBO_ONLY_COLOR: messages.nimboOnly,
};

interface ColorOptions {
  /** Called with each colour that the service accepted. */
  syncChatColor?(hex: string): void;
}

export function useColorCommand({ syncChatColor }: ColorOptions = {}) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();

  /** `chatColor` is null unless the colour has changed, and `notice` if a later colour has replaced this one. */
  async function handleColor(typed: string): Promise<{ notice: string | null; chatColor: string | null }> {
    // "Red" becomes "#FF0000", whereas "#12ab34" isn't a name and passes through as typed.
    const color = CHAT_COLOR_TO_HEX.get(typed.toLowerCase()) ?? typed;
    const variables = { input: { color } };
    const outcome = await saveLatest({
      subject: 'chat-color',
      value: color,
      show: () =>
        showInCache(client, (cache) => {
          const id = cache.identify({ __typename: 'User', id: getViewerIdentity().userId });
          // The cached field is only ever given a hex value. Other text would still be sent, and
          // the service would decide on it.
          if (id && HEX_COLOR.test(color)) cache.modify({ id, fields: { chatColor: () => color } });
        }),
      async send() {
        const { data } = await client.mutate({ mutation: UPDATE_CHAT_COLOR_MUTATION, variables });
        const payload = data?.updateChatColorV2;
        // For each colour that the service accepts: this one stays if the next is refused.
        if (payload && !payload.error) syncChatColor?.(color);
        // Returned with its `error`, from which the outcome gets the code that is looked up in
        // `REFUSALS`.
        return payload;
      },
    });
    // Failures come first because they alone carry a code to word.
    if (isFailure(outcome)) {
      return { notice: formatMessage(ofCode(REFUSALS, outcome.code) ?? messages.failed), chatColor: null };
    }
    // What is left besides "done" isn't a failure, so it ends silently and reports no new colour.
    if (outcome.status !== 'done') return { notice: null, chatColor: null };
    // Hands back the hex value, not the name that was typed.
    return { notice: formatMessage(messages.changed), chatColor: color };
  }

  return { handleColor };
}
