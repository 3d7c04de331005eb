/*
 * Shows the chat server's notices to the viewer, such as the reason a message was refused.
 * NoticeLine sorts each notice by its id: some are hidden because another line already tells the
 * same, two kinds get a sentence with a link, and the rest become plain text, translated where a
 * translation is known. All visible notices share NoticeRow for their padding and text style. The
 * sets of ids and the upsell query are exported for use elsewhere.
 */
import { useQuery } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { notSentMessages } from '#app/chat';
import { CoreText, defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { endpoints } from '#app/platform';
import type { LineOf, LineRenderers } from '../line-renderers';
import { LinkPart } from '../parts/link';
import { useChatNoticeCorvaleAppearance } from '../shells/system-line';
import { useChatRowHorizontalPaddingStyle } from '../surroundings/row-settings';

/**
 * The subscribe and connect tags must each be matched by a function of the same name in the
 * values, which turns the words between them into a link.
 */
const messages = defineMessages({
  banned: { id: 'NoticeLine.banned', defaultMessage: 'You are banned from this chat.' },
  followersOnly: {
    id: 'NoticeLine.followersOnly',
    defaultMessage: 'This room is in followers-only mode. Follow the channel to chat.',
  },
  emoteOnly: {
    id: 'NoticeLine.emoteOnly',
    defaultMessage: 'This room is in emote-only mode. Only emotes can be sent.',
  },
  uniqueChat: {
    id: 'NoticeLine.uniqueChat',
    defaultMessage: 'This room is in unique-chat mode, and that has been said already.',
  },
  signIn: { id: 'NoticeLine.signIn', defaultMessage: 'Log in to chat.' },
  subsOnly: {
    id: 'NoticeLine.subsOnly',
    defaultMessage: 'This room is in subscriber-only mode. <subscribe>Subscribe</subscribe> to chat.',
  },
  blizzardConnect: {
    id: 'NoticeLine.blizzardConnect',
    defaultMessage: 'Connect your Blizzard account to chat here. <connect>Connect</connect>',
  },
  blizzardReconnect: {
    id: 'NoticeLine.blizzardReconnect',
    defaultMessage: 'Connect your Blizzard account again to chat here. <connect>Connect</connect>',
  },
});

/** Notices that only echo the viewer's own raid command. */
export const RAID_COMMAND_ECHO_NOTICE_IDS: ReadonlySet<string> = new Set([
  'raid_success',
  'unraid_success',
  'usage_raid',
]);

/** Success notices that duplicate the moderator-action line. */
export const MOD_SUCCESS_NOTICE_IDS: ReadonlySet<string> = new Set(
  ['ban', 'unban', 'timeout', 'untimeout', 'delete_message', 'mod', 'unmod', 'vip', 'unvip'].map(
    (command) => `${command}_success`,
  ),
);

/**
 * Named because it is used twice: as a member of the set below, and to choose between the
 * "connect" and "connect again" wording.
 */
const BLIZZARD_RECONNECT = 'msg_blizzard_relink';
export const BLIZZARD_CONNECT_NOTICE_IDS: ReadonlySet<string> = new Set([
  'msg_blizzard_link',
  BLIZZARD_RECONNECT,
]);

const SUBS_ONLY = 'msg_subsonly';

/**
 * Holds notices that need text alone. The subscriber-only and Blizzard ids are missing on purpose,
 * as their sentences carry links and NoticeLine sends them to their own components first.
 */
const TRANSLATED = new Map([
  ['msg_banned', messages.banned],
  ['msg_followersonly', messages.followersOnly],
  ['msg_emoteonly', messages.emoteOnly],
  ['msg_r9k', messages.uniqueChat],
  ['msg_guest', messages.signIn],
]);

/** A notice's translated text if we have one, else the server's. */
export function getTranslatedNoticeMessage(intl: IntlShape, noticeId: string, body: string): string {
  // Tries the id first, then compares the server's text with the English default of each known
  // refusal. That comparison is exact, so a changed full stop is enough to miss, and it needs
  // defaultMessage to be present at run time.
  const known =
    TRANSLATED.get(noticeId) ??
    Object.values(notSentMessages).find(({ defaultMessage }) => defaultMessage === body);
  return known ? intl.formatMessage(known) : body;
}

/**
 * Asks for all of the channel's subscription products, as the link may come from any of them.
 */
export const CHAT_SUBS_ONLY_UPSELL_QUERY = graphql(`
  query ChatLineSubsOnlyUpsellUserSubscriptionProducts($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      subscriptionProducts {
        id
        url
      }
    }
  }
`);

const styles = StyleSheet.create({ row: { width: '100%', paddingVertical: 6, paddingHorizontal: 12 } });

/**
 * The Corvale appearance swaps the muted colour for the default one and adds bold text and a
 * shadow. Both hooks run on each render, whichever look applies.
 */
function NoticeRow({ children }: { children: ReactNode }) {
  const style = useChatRowHorizontalPaddingStyle(styles.row);
  const isCorvale = useChatNoticeCorvaleAppearance();
  return (
    <View style={style} testID="chat-notice-line">
      <CoreText color={isCorvale ? undefined : 'alt-2'} bold={isCorvale} overMediaShadow={isCorvale}>
        {children}
      </CoreText>
    </View>
  );
}

/** Renders a message chunk as a link, or as plain text without a URL. */
const linkTo = (url: string | null | undefined) =>
  function link(chunks: ReactNode) {
    // The chunks are the single word between the tags, so String gives its text. An element nested
    // in the tag would turn into "[object Object]", so translations should keep plain text there.
    return url ? <LinkPart text={String(chunks)} url={url} /> : chunks;
  };

interface UpsellProps {
  channelLogin: string;
}

export function SubsOnlyUpsellLine({ channelLogin }: UpsellProps) {
  const intl = useIntl();
  // Without a login there is no channel to ask about, so the query is skipped and the sentence
  // appears without a link.
  const { data } = useQuery(CHAT_SUBS_ONLY_UPSELL_QUERY, {
    variables: { channelLogin },
    skip: !channelLogin,
  });
  // Takes the first product that has a URL. While the query loads, fails or finds no user, this is
  // undefined and "Subscribe" is shown as plain text, so the notice never waits for the network.
  const url = data?.user?.subscriptionProducts?.find((product) => product?.url)?.url;
  return <NoticeRow>{intl.formatMessage(messages.subsOnly, { subscribe: linkTo(url) })}</NoticeRow>;
}

export function BlizzardConnectNoticeLine({ noticeId }: { noticeId: string }) {
  const text = noticeId === BLIZZARD_RECONNECT ? messages.blizzardReconnect : messages.blizzardConnect;
  // The site address is read at render time rather than when the module loads.
  const connect = linkTo(`${endpoints().site}/settings/connections`);
  return <NoticeRow>{useIntl().formatMessage(text, { connect })}</NoticeRow>;
}

export interface NoticeLineProps extends UpsellProps {
  event: LineOf<'notice'>;
  isCurrentUserModerator: boolean;
}

/** A notice from the chat server to this viewer: a command's response, or why a message was refused. */
export function NoticeLine({ event, isCurrentUserModerator, channelLogin }: NoticeLineProps) {
  // Called before the early returns below, because React needs the same hooks in the same order on
  // each render.
  const intl = useIntl();
  const { noticeId, body } = event;
  // Hidden for everybody, unlike the next group.
  if (RAID_COMMAND_ECHO_NOTICE_IDS.has(noticeId)) return null;
  // Moderators read the same fact in the moderator-action line. Other viewers don't match this
  // test, so they still get the text.
  if (isCurrentUserModerator && MOD_SUCCESS_NOTICE_IDS.has(noticeId)) return null;
  // This and the Blizzard check must come before the general case, which would show their bare
  // server text without a link.
  if (noticeId === SUBS_ONLY) return <SubsOnlyUpsellLine channelLogin={channelLogin} />;
  if (BLIZZARD_CONNECT_NOTICE_IDS.has(noticeId)) return <BlizzardConnectNoticeLine noticeId={noticeId} />;
  return <NoticeRow>{getTranslatedNoticeMessage(intl, noticeId, body)}</NoticeRow>;
}

/**
 * The moderator flag and the channel login come from the host, not from the event.
 */
export const noticeLines = {
  notice: (event, { host }) => (
    <NoticeLine
      event={event}
      isCurrentUserModerator={host.isCurrentUserModerator}
      channelLogin={host.channelLogin}
    />
  ),
} satisfies LineRenderers;
