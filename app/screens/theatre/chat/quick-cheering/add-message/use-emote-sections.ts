/*
 * Loads the channel's emote sets and flattens them into one list. The picker's sections and the
 * token map both come from that list, so an emote that can be picked can also be drawn in the
 * message.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { buildEmoteTokenMap } from '#app/chat';
import { defineMessages } from '#app/components';
import { buildEmoteSections, CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf, flattenEmoteSets } from '#app/emotes';
import { noop } from '#app/platform';
import { formatEmoteSectionTitles } from '../../input-data';

const messages = defineMessages({
  channelPoints: { id: 'QuickCheer.channelPointsEmotes', defaultMessage: 'Channel Points Emotes' },
});

/** The emotes that the viewer can put into a cheer's message. */
export function useQuickCheerEmoteSections(channelID: string) {
  const { formatMessage } = useIntl();
  const { data, loading, refetch } = useQuery(CHAT_EMOTE_SETS_QUERY, { variables: { channelID } });
  const emotes = useMemo(() => {
    const titles = {
      ...formatEmoteSectionTitles(formatMessage),
      channelPoints: formatMessage(messages.channelPoints),
    };
    const all = flattenEmoteSets(data, titles.global);
    return { sections: buildEmoteSections(all, titles, channelID), emoteTokenMap: buildEmoteTokenMap(all) };
  }, [data, channelID, formatMessage]);
  // Data is checked before `loading`, so sets that are already there stay `ready` during another
  // load. Having neither data nor a load under way means `failed`.
  return {
    ...emotes,
    status: chatEmoteSetsOf(data) ? 'ready' : loading ? 'loading' : 'failed',
    // Drops the rejection of a failed retry, which would otherwise go unhandled.
    retry: () => void refetch().catch(noop),
  } as const;
}
