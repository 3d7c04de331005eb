/*
 * Draws a channel announcement as a system line: a title above the author's badges, name and
 * message, with a gradient accent along the edge. The line builds its press handlers once and
 * hands the same ones to the visible content and to the screen-reader group, so both lead to the
 * same actions. The accent's two colours come from `accentStops`. For "PRIMARY" they depend on the
 * creator's colour, which is taken from the host when it knows this channel and is otherwise
 * loaded by a query.
 */
import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { type AnnouncementColor, getAssignedUserColor } from '#app/chat';
import { CoreText, defineMessages, IconMegaphone } from '#app/components';
import { graphql } from '#app/graphql';
import { accessibility } from '#app/platform';
import type { LineOf, LineRenderers, LineSurface } from '../line-renderers';
import { AuthorLabelPart } from '../parts/author';
import { BadgePart } from '../parts/badges';
import { Box } from '../parts/elements';
import { MessageBody } from '../parts/message-body';
import { AuthoredText } from '../parts/sentence';
import { formatColorHex } from '../shells/colors';
import { EventLineGroup, eventLineAccessibilityProps } from '../shells/event-line-group';
import { GradientStrip } from '../shells/gradient-strip';
import { NoticeBodyText } from '../shells/notice-body-text';
import { SystemLine } from '../shells/system-line';
import { useChatLineMaxLines } from '../surroundings/row-settings';
import { useNoticeSource } from './notice-source';

const messages = defineMessages({
  title: { id: 'AnnouncementLine.title', defaultMessage: 'Announcement' },
});

export const ANNOUNCEMENT_CREATOR_COLOR_QUERY = graphql(`
  query AnnouncementCreatorColor($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      primaryColorHex
    }
  }
`);

type Stops = readonly [top: string, bottom: string];

/**
 * "PRIMARY" is left out because it has no fixed stops; `accentStops` derives them from the
 * creator's colour.
 */
const STOPS: Readonly<Record<Exclude<AnnouncementColor, 'PRIMARY'>, Stops>> = {
  BLUE: ['#00d6d6', '#9147ff'],
  GREEN: ['#00db84', '#57bee6'],
  ORANGE: ['#ffb31a', '#e0e000'],
  PURPLE: ['#9147ff', '#ff75e6'],
};

/** The accent's gradient for an announcement colour. "PRIMARY" is the creator's own colour. */
export function accentStops(color: AnnouncementColor, creatorColorHex: string | null | undefined): Stops {
  // The fallback covers a value that the type rules out but the data could still hold at run time:
  // it gets the purple stops instead of undefined.
  if (color !== 'PRIMARY') return STOPS[color] ?? STOPS.PURPLE;
  // A null, undefined or blank colour ends up falsy here and gives the purple stops.
  const own = creatorColorHex?.trim();
  // Both stops are the same, so the strip shows one flat colour.
  return own ? [formatColorHex(own), formatColorHex(own)] : STOPS.PURPLE;
}

const styles = StyleSheet.create({
  edge: { start: 0 },
  header: { flexDirection: 'row', alignItems: 'center', marginBottom: 2 },
});

export const AccentEdge = ({ stops }: { stops: Stops }) => (
  <GradientStrip
    stops={stops}
    name="announcement-accent"
    style={styles.edge}
    testID="chat-announcement-edge-left"
  />
);

/** Loads the creator's colour for the accent, on surfaces that don't know it. */
function CreatorAccentEdge({ channelLogin }: { channelLogin: string }) {
  // An empty login skips the request. While there is no data, `accentStops` gets undefined, so the
  // accent is purple until the colour arrives.
  const { data } = useQuery(ANNOUNCEMENT_CREATOR_COLOR_QUERY, {
    variables: { channelLogin },
    skip: !channelLogin,
  });
  return <AccentEdge stops={accentStops('PRIMARY', data?.user?.primaryColorHex)} />;
}

export interface AnnouncementLineProps {
  event: LineOf<'announcement'>;
  surface: LineSurface;
}

export function AnnouncementLine({ event, surface }: AnnouncementLineProps) {
  const { badgeRegistry, onPressUsername, onPressEmote, host } = surface;
  const { id, user, displayName, badges, body, emotes, channel } = event;
  const intl = useIntl();
  const maxLines = useChatLineMaxLines();
  const megaphone = <IconMegaphone size={16} fillColor="textAlt2" />;
  const source = useNoticeSource(event.sourceRoomID, megaphone);
  // Undefined means that the host doesn't know the colour. Null counts as known: the channel has
  // no colour, so the purple stops are used without a query. The login must match too, or the
  // announcement would take the colour of another channel.
  const isOwnColorKnown = host.channelPrimaryColorHex !== undefined && host.channelLogin === channel;
  // Needs both a handler and a login; an author without a login gets no viewer card.
  const openCard = onPressUsername && user ? () => onPressUsername(user, id, body) : undefined;
  const pressEmote =
    onPressEmote && ((emoteId: string, token: string) => onPressEmote(emoteId, token, id, ''));
  const title = intl.formatMessage(messages.title);
  const speech =
    accessibility().get().isScreenReaderOn &&
    eventLineAccessibilityProps(intl, {
      parts: [title, source.spoken],
      message: { displayName, body, badges, emotes },
      badgeRegistry,
      openURL: host.openURL,
      onPressEmote: pressEmote,
      onOpenViewerCard: openCard,
    });
  // The name's colour is keyed by the login, or by the lowercased display name when the login is
  // empty.
  const content = (
    <>
      <Box style={styles.header}>
        <NoticeBodyText color="alt-2">{title}</NoticeBodyText>
      </Box>
      <CoreText numberOfLines={maxLines}>
        <BadgePart badges={badges} registry={badgeRegistry} />
        <AuthoredText
          author={
            <AuthorLabelPart
              displayName={displayName}
              login={user}
              color={getAssignedUserColor(user || displayName.toLowerCase())}
              onPress={openCard}
            />
          }
        >
          <MessageBody body={body} emotes={emotes} onPressEmote={pressEmote} source={event} />
        </AuthoredText>
      </CoreText>
    </>
  );
  // The query sits in a component of its own because a hook can't be called conditionally.
  // Choosing the element here means that no query hook runs when the colour is known or fixed.
  return (
    <SystemLine
      edge={
        event.color === 'PRIMARY' && !isOwnColorKnown ? (
          <CreatorAccentEdge channelLogin={channel} />
        ) : (
          <AccentEdge stops={accentStops(event.color, host.channelPrimaryColorHex)} />
        )
      }
      icon={source.icon ?? megaphone}
      testID="chat-announcement-line"
    >
      {speech ? <EventLineGroup {...speech}>{content}</EventLineGroup> : content}
    </SystemLine>
  );
}

/**
 * `satisfies` checks the renderers against `LineRenderers` but keeps the exact keys in the
 * object's type.
 */
export const announcementLines = {
  announcement: (event, surface) => <AnnouncementLine event={event} surface={surface} />,
} satisfies LineRenderers;
